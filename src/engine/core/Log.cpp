#include "engine/core/Log.h"

#include <cstdio>

namespace engine {

void logLine(const std::string& line) { std::fprintf(stderr, "%s\n", line.c_str()); }

void reportNotBuilt(const char* function) { log("not built yet: %s", function); }

}  // namespace engine
