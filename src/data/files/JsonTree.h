#pragma once

#include <cjson/cJSON.h>

#include <memory>
#include <string>

struct CJsonDeleter {
    void operator()(cJSON* node) const { cJSON_Delete(node); }
};
using JsonTree = std::unique_ptr<cJSON, CJsonDeleter>;

// Parses a text whose top level is an object; null when it isn't one. cJSON reads numbers as doubles: where
// one can't hold all digits, its node holds them as text (valuestring) besides.
JsonTree parseJson(const std::string& text);

// The digits before the point, with their sign.
int64_t integerOf(const cJSON* number);
