#include "engine/core/Log.h"

#include <cstdio>

namespace engine {

void logLine(const std::string& line) { std::fprintf(stderr, "%s\n", line.c_str()); }

}  // namespace engine
