#pragma once

#include <string>

#include "data/Prelude.h"

struct cJSON;

// JSON text to dictionaries and back. Every scalar becomes a text: numbers the digits before their point (all
// 64 bits of them), true "1", false "0"; null leaves its key out.
class JsonUtil {
public:
    static Ref<Dictionary> parse(const std::string& text);  // null unless it is an object
    static Ref<Dictionary> parse(const cJSON* object);
    static Ref<Dictionary> makeDictionary(const cJSON* firstMember);
    static Ref<Array> makeArray(const cJSON* firstElement);

    static std::string makeString(const Dictionary* dictionary);  // without any blanks; "" for null
    static std::string makeSubString(const std::string& key, const Object* value);  // "key":value
    static std::string makeSubString(const Object* value);
};
