#pragma once

#include <string>

#include "data/Prelude.h"

struct cJSON;

// Converts JSON text to dictionaries and back. Every scalar becomes a text: a number without its decimals
// (exact to 64 bits), true "1", false "0". A key whose value is null is left out.
class JsonUtil {
public:
    static Ref<Dictionary> parse(const std::string& text);  // null unless the text is a JSON object
    static Ref<Dictionary> parse(const cJSON* object);
    static Ref<Dictionary> makeDictionary(const cJSON* firstMember);
    static Ref<Array> makeArray(const cJSON* firstElement);

    static std::string makeString(const Dictionary* dictionary);  // without any blanks; "" for null
    static std::string makeSubString(const std::string& key, const Object* value);  // "key":value
    static std::string makeSubString(const Object* value);
};
