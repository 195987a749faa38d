#pragma once

#include <string>
#include <string_view>

#include "engine/core/Text.h"

namespace engine {

// One line in the platform's log.
void logLine(const std::string& line);

template <class... Args>
void log(std::string_view text, const Args&... args)
{
    logLine(format(text, args...));
}

void reportNotBuilt(const char* function);

}  // namespace engine

// Stands for a body that is still to be written: says its own name once when it runs.
#define NOT_BUILT()                                             \
    do {                                                        \
        static const bool reported = [](const char* function) { \
            engine::reportNotBuilt(function);                   \
            return true;                                        \
        }(__PRETTY_FUNCTION__);                                 \
        (void)reported;                                         \
    } while (false)
