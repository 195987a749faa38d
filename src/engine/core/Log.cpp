/*
 * Writes lines to stderr; logOnce remembers each line in a set guarded by a mutex, so an equal
 * line is dropped.
 */
#include "engine/core/Log.h"

#include <cstdio>
#include <mutex>
#include <set>

namespace engine {

void writeToLog(const std::string& line) { std::fprintf(stderr, "%s\n", line.c_str()); }

void logOnce(const std::string& line)
{
    static std::mutex mutex;
    static std::set<std::string> logged;
    std::scoped_lock lock(mutex);
    if (logged.insert(line).second) writeToLog(line);
}

}  // namespace engine
