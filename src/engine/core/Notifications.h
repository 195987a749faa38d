#pragma once

#include <string>

#include "engine/core/Call.h"

namespace engine {

// Sends named notifications, with an optional object, to all subscribers.
class Notifications {
public:
    // The subscription ends when the object of `call` dies.
    static void subscribe(const std::string& name, Call<Object*> call);
    static void unsubscribe(const std::string& name, Object* target);
    static void post(const std::string& name, Object* object = nullptr);
    static void clear();
};

}  // namespace engine
