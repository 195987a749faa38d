/*
 * Syncs the whole file system that holds the folder, and notes a failure's errno before close
 * could overwrite it.
 */
#include "engine/io/Flush.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>

#include "engine/io/Files.h"

namespace engine {

bool flushToDisk(const std::string& folder)
{
    const int place = ::open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    const bool flushed = place >= 0 && ::syncfs(place) == 0;
    if (!flushed) Files::shared().noteWriteFailure(errno);
    if (place >= 0) ::close(place);
    return flushed;
}

}  // namespace engine
