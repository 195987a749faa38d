#pragma once

#include <string>

namespace engine {

// Waits until all that was written is on the disk that holds this folder: one call, however many files.
bool flushToDisk(const std::string& folder);

}  // namespace engine
