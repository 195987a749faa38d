#pragma once

#include <string>

#include "engine/core/Containers.h"

// Puts the files in their place: `own` lies beside the program, `game` goes into the package.
class Writer {
public:
    explicit Writer(std::string folder) : folder_(std::move(folder)) {}
    void table(int number, const engine::Ref<engine::Object>& content,
               const std::string& prefix = {}) const;  // encrypted
    void game(const std::string& name, const std::string& bytes) const { write("game/" + name, bytes); }
    void own(const std::string& name, const std::string& bytes) const { write("own/" + name, bytes); }
    void write(const std::string& name, const std::string& bytes) const;  // goes into neither

private:
    std::string folder_;
};
