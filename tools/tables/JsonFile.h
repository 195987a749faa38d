#pragma once

#include <filesystem>
#include <string>

#include "engine/core/Containers.h"

// A JSON source file that contains an object or a list.
class JsonFile {
public:
    explicit JsonFile(std::filesystem::path path);
    const engine::Ref<engine::Object>& content() const { return content_; }
    const engine::Dictionary* object() const { return engine::as<engine::Dictionary>(content_.get()); }
    const engine::Array* list() const { return engine::as<engine::Array>(content_.get()); }
    // Stops with an error that names the first line with this text.
    [[noreturn]] void refuse(const std::string& text, const std::string& why) const;

private:
    std::filesystem::path path_;
    engine::Ref<engine::Object> content_;
};
