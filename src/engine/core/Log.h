#pragma once

#include <string>
#include <string_view>

#include "engine/core/Text.h"

namespace engine {

// Writes one line to the platform's log.
void logLine(const std::string& line);
void logOnce(const std::string& line);  // not again while the program runs

template <class... Args>
void log(std::string_view text, const Args&... args)
{
    logLine(format(text, args...));
}

}  // namespace engine
