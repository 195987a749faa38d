#pragma once

#include <string>

#include "engine/core/Containers.h"

// Writes files for the app: `own` is the folder for files beside the program, `game` the folder for the
// package.
class Writer {
public:
    explicit Writer(std::string folder) : folder_(std::move(folder)) {}
    // Writes an encrypted file.
    void table(int number, const engine::Ref<engine::Object>& content, const std::string& prefix = {}) const;
    void game(const std::string& name, const std::string& bytes) const { write("game/" + name, bytes); }
    void own(const std::string& name, const std::string& bytes) const { write("own/" + name, bytes); }
    // Writes to a file in neither folder.
    void write(const std::string& name, const std::string& bytes) const;

private:
    std::string folder_;
};
