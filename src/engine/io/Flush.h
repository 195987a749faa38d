#pragma once

#include <string>

namespace engine {

// Waits until all written data is on the disk that holds this folder. One call is enough for any number of
// files.
bool flushToDisk(const std::string& folder);

}  // namespace engine
