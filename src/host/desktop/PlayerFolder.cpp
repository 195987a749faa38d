#include "host/desktop/PlayerFolder.h"

#include <fcntl.h>
#include <pwd.h>
#include <sys/file.h>
#include <sys/socket.h>
#include <sys/stat.h>
#include <sys/un.h>
#include <unistd.h>

#include <cstdlib>
#include <cstring>
#include <filesystem>

#include "data/codes/texts/Start.h"
#include "data/store/DataManager.h"
#include "engine/core/Text.h"
#include "engine/io/Files.h"

using namespace engine;
namespace fs = std::filesystem;

PlayerFolder::~PlayerFolder()
{
    if (lock_ >= 0) ::close(lock_);
    if (name_ >= 0) ::close(name_);
}

// By the rules for desktop programs, a relative XDG_DATA_HOME doesn't count.
std::string PlayerFolder::usual()
{
    auto isAbsolute = [](const char* path) { return path && *path == '/'; };
    const char* data = std::getenv("XDG_DATA_HOME");
    if (isAbsolute(data)) return fs::path(data) / "tillhaven/";
    const char* home = std::getenv("HOME");
    if (const passwd* user = isAbsolute(home) ? nullptr : ::getpwuid(::getuid())) home = user->pw_dir;
    return fs::path(isAbsolute(home) ? home : "/") / ".local/share/tillhaven/";
}

std::string PlayerFolder::cannotUse(const std::string& path, const std::string& reason)
{
    return formatText(dataManager()->getDefineString(StartText::kCannotUse), path, reason);
}

// Locks the folder itself, not a file in it: this also works in a read-only folder, and the lock ends with
// the process.
std::string PlayerFolder::claim(const std::string& path)
{
    path_ = path;
    std::error_code error;
    fs::create_directories(path, error);
    lock_ = ::open(path.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (lock_ < 0) return cannotUse(path, error ? error.message() : std::strerror(errno));
    if ((::flock(lock_, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) || !claimName())
        return dataManager()->getDefineString(StartText::kAlreadyRunning);
    for (const char* part : {"", "assets", "server"}) {
        const fs::path folder = fs::path(path) / part;
        if (::access(folder.c_str(), W_OK) != 0 && errno != ENOENT)
            return cannotUse(folder, std::strerror(errno));
    }
    return {};
}

// Somebody may delete the folder while the game is open. The game makes it anew when it saves, so another
// game must not use a new folder of the same name either. The name is that of a socket, which leaves no file
// and ends with the process.
bool PlayerFolder::claimName()
{
    std::error_code error;
    const fs::path folder = fs::canonical(path_, error);
    struct stat parent {};
    ::stat(folder.parent_path().c_str(), &parent);
    const std::string name =
        formatText("tillhaven %d %d %s", parent.st_dev, parent.st_ino, folder.filename().string());
    sockaddr_un address{AF_UNIX, {}};
    name.copy(address.sun_path + 1, sizeof address.sun_path - 1);  // after a 0, it is no file's name
    name_ = ::socket(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0);
    return ::bind(name_, reinterpret_cast<sockaddr*>(&address), sizeof address) == 0 || errno != EADDRINUSE;
}

std::string PlayerFolder::retirePlayer()
{
    const fs::path folder = path_, old = Files::unusedName(folder / "old");
    for (const char* name : {"server", "phone.json", "phone.json.previous", "login", "pictures", "assets"}) {
        std::error_code error;
        if (!fs::exists(fs::symlink_status(folder / name, error))) continue;
        fs::create_directory(old, error);
        if (!error) fs::rename(folder / name, old / name, error);
        if (error) return cannotUse(old, error.message());
        retiredTo_ = old;
    }
    return {};
}
