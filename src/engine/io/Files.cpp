/*
 * Finds and reads files by name, taking relative names from the app's folder, and replaces files
 * so that a reader meets either the old content or the new. Both ways of writing go through
 * replace, which writes a neighbouring file and renames it over the target; the flushed way also
 * forces the bytes and the folder entry to the disk. A failure leaves its error number behind
 * until takeWriteFailure fetches it.
 */
#include "engine/io/Files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

namespace engine {

namespace fs = std::filesystem;

namespace {

constexpr int kOwnerOnly = 0600, kReadableByAll = 0644;

// Makes the path absolute, because relative names are looked up in the app's folder.
std::string asFolder(const std::string& path)
{
    // An empty path stays empty. With /home as the current folder, data becomes /home/data/.
    std::error_code error;
    std::string whole = path.empty() ? path : fs::absolute(path, error).string();
    return whole.empty() || whole.back() == '/' ? whole : whole + "/";
}

bool isFile(const std::string& path)
{
    std::error_code error;
    return fs::is_regular_file(path, error);
}

bool writeWhole(int file, const std::string& bytes)
{
    // One call may write only a part: if 600 of 1000 bytes go through, the next round starts at
    // byte 600.
    size_t done = 0;
    while (done < bytes.size()) {
        ssize_t written = ::write(file, bytes.data() + done, bytes.size() - done);
        if (written <= 0) return false;
        done += static_cast<size_t>(written);
    }
    return true;
}

// Flushes a folder. A new file name survives a power cut only once its folder is on the disk too.
void syncFolder(const std::string& path)
{
    int folder = ::open(path.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (folder < 0) return;
    ::fsync(folder);
    ::close(folder);
}

}  // namespace

Files& Files::shared()
{
    static Files files;
    return files;
}

void Files::setAppFolder(const std::string& folder) { app_ = asFolder(folder); }

void Files::setWritableFolder(const std::string& folder)
{
    writable_ = asFolder(folder);
    makeFolder(writable_);
}

std::string Files::packagePath() const { return app_ + "tillhaven.pkg"; }

std::string Files::fullPath(const std::string& name) const
{
    if (name.empty()) return {};
    std::string path = name.front() == '/' ? name : app_ + name;
    return isFile(path) ? path : std::string();
}

bool Files::exists(const std::string& name) const { return !fullPath(name).empty(); }

// Returns 0 if there is no regular file; the final "| 1" keeps every other result different from
// 0. Time, size and inode all count, so a replaced file normally gets another stamp even at equal
// length.
uint64_t Files::stamp(const std::string& name) const
{
    struct stat info {};
    const bool isPlaced = name.empty() || name.front() == '/';
    if (::stat(isPlaced ? name.c_str() : (app_ + name).c_str(), &info) != 0 || !S_ISREG(info.st_mode))
        return 0;
    uint64_t mixed = 1;
    for (int64_t part :
         {info.st_mtim.tv_sec, info.st_mtim.tv_nsec, info.st_size, static_cast<int64_t>(info.st_ino)}) {
        mixed = (mixed ^ static_cast<uint64_t>(part)) * 0x9E3779B97F4A7C15u;
        mixed ^= mixed >> 32;
    }
    return mixed | 1;
}

std::optional<std::string> Files::read(const std::string& name) const
{
    // Opened at its end, so that tellg gives the size. A missing file fails to open and gives no
    // value, while an empty one gives an empty string.
    std::ifstream file(fullPath(name), std::ios::binary | std::ios::ate);
    if (!file) return {};
    std::string bytes(static_cast<size_t>(file.tellg()), '\0');
    file.seekg(0);
    file.read(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    if (!file) return {};
    return bytes;
}

std::string Files::readLine(const std::string& name) const
{
    std::ifstream file(fullPath(name), std::ios::binary);
    std::string line;
    std::getline(file, line);
    if (!line.empty() && line.back() == '\r') line.pop_back();
    return line;
}

bool Files::write(const std::string& path, const std::string& bytes, bool secret) const
{
    return replace(path, bytes, secret ? kOwnerOnly : kReadableByAll, true);
}

bool Files::writeUnflushed(const std::string& path, const std::string& bytes) const
{
    return replace(path, bytes, kReadableByAll, false);
}

// Finds the file behind a link, so that replace leaves the link itself in place. A relative target
// counts from the link's folder: /a/x pointing to b/y gives /a/b/y. The limit ends circles of
// links.
std::string Files::behindLinks(const std::string& path)
{
    constexpr int kMostLinks = 40;
    fs::path file = path;
    std::error_code error;
    for (int links = 0; links < kMostLinks; ++links) {
        const fs::path target = fs::read_symlink(file, error);
        if (error) break;
        file = file.parent_path() / target;
    }
    return file;
}

bool Files::replace(const std::string& name, const std::string& bytes, int mode, bool flushed) const
{
    const std::string path = behindLinks(name), folder = fs::path(path).parent_path(), beside = path + ".new";
    int file = -1;
    if (makeFolder(folder)) {
        ::unlink(beside.c_str());
        // O_EXCL demands a new file, hence the unlink before it. The mode takes effect only when a
        // file is created, so a leftover would keep its old one.
        file = ::open(beside.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, mode);
    }
    bool whole = file >= 0 && writeWhole(file, bytes) && (!flushed || ::fsync(file) == 0);
    whole = file >= 0 && ::close(file) == 0 && whole;
    if (whole && ::rename(beside.c_str(), path.c_str()) == 0) {
        if (flushed) syncFolder(folder);
        return true;
    }
    // Noted before the unlink, which may overwrite errno.
    noteWriteFailure(errno);
    ::unlink(beside.c_str());
    return false;
}

// To takeWriteFailure 0 means that nothing failed, so an error without a number becomes EIO.
void Files::noteWriteFailure(int errorNumber) const { writeError_ = errorNumber ? errorNumber : EIO; }

std::string Files::takeWriteFailure()
{
    const int error = writeError_.exchange(0);
    return error ? std::generic_category().message(error) : std::string();
}

std::string Files::unusedName(const std::string& path)
{
    std::string name = path;
    std::error_code error;
    // Looks at a link itself, so one that leads nowhere also counts as taken. If save and save-2
    // exist, the result is save-3.
    for (int number = 2; fs::exists(fs::symlink_status(name, error)); ++number)
        name = path + "-" + std::to_string(number);
    return name;
}

bool Files::remove(const std::string& path) const
{
    std::error_code error;
    fs::remove(path, error);
    return !error;
}

bool Files::makeFolder(const std::string& path) const
{
    if (path.empty()) return true;
    std::error_code error;
    if (fs::is_directory(path, error)) return true;
    // asFolder ends the path in a slash and parent_path takes it off, so a/b and a/b/ are treated
    // alike. Missing parents are made first, by recursion.
    fs::path folder = fs::path(asFolder(path)).parent_path();
    const fs::path parent = folder.parent_path();
    if (folder.has_parent_path() && folder != parent && !makeFolder(parent)) return false;
    // EEXIST is no failure if the folder was made by someone else since the check above.
    if (::mkdir(folder.c_str(), 0775) != 0) return errno == EEXIST && fs::is_directory(path, error);
    syncFolder(parent);
    return true;
}

}  // namespace engine
