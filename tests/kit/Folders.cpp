/*
 * Gives the paths of this build's folders, and quotes a path for shell commands.
 */
#include "kit/Folders.h"

#include "FolderPaths.h"
#include "engine/core/Text.h"

namespace testkit {

std::string appFolder() { return kAppFolder; }
std::string sourceFolder() { return kSourceFolder; }
std::string programFolder() { return kProgramFolder; }

// A quote inside closes the word, adds an escaped quote and reopens it: it's becomes 'it'\''s'.
std::string quoted(const std::string& path) { return "'" + engine::replaceAll(path, "'", "'\\''") + "'"; }

}  // namespace testkit
