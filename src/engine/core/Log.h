#pragma once

#include <string>
#include <string_view>

#include "engine/core/Text.h"

namespace engine {

// Writes one line to the platform's log, as it is.
void writeToLog(const std::string& line);
void logOnce(const std::string& line);  // not again while the program runs

template <class... Args>
void logLine(std::string_view text, const Args&... args)
{
    writeToLog(formatText(text, args...));
}

}  // namespace engine
