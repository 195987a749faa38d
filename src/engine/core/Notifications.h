#pragma once

#include <string>

#include "engine/core/Call.h"

namespace engine {

// Posts by name, with an optional object, to whoever subscribed.
class Notifications {
public:
    static void subscribe(const std::string& name, Call<Object*> call);  // until its object dies
    static void unsubscribe(const std::string& name, Object* target);
    static void post(const std::string& name, Object* object = nullptr);
    static void clear();
};

}  // namespace engine
