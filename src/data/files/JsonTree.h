#pragma once

#include <cjson/cJSON.h>

#include <memory>
#include <string>

struct CJsonDeleter {
    void operator()(cJSON* node) const { cJSON_Delete(node); }
};
using JsonTree = std::unique_ptr<cJSON, CJsonDeleter>;

// Parses a text whose top level is a JSON object; returns null for any other text. cJSON reads numbers as
// doubles. The node of a number with more digits than a double can hold also has them as text, in
// `valuestring`.
JsonTree parseJson(const std::string& text);

// The number without its decimals, exact to 64 bits.
int64_t integerOf(const cJSON* number);
