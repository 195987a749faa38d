/*
 * Unpacks a game archive in small steps. UnzipOpenFile only opens it; first() must then select an
 * entry and reset the counters before UnzipFileTo is called repeatedly while hasEntry() holds. A
 * failed step sets step_ to Error, which ends the loop and tells it apart from a normal end.
 * UnzipSelFileTo uses a reader of its own and leaves a running loop undisturbed.
 */
#include "data/files/ZipArchive.h"

#include <cstdio>
#include <fstream>

ZipArchive* ZipArchive::shareInstance() { return single<ZipArchive>(); }

namespace {

// Limits far above any real archive, as a small damaged file can claim to hold gigabytes.
constexpr uint64_t kLargestEntry = 64 << 20, kLargestArchive = 1024 << 20;

// Without a slash, rfind gives npos, and npos + 1 wraps to 0, so the whole name is returned.
// "a/b.png" gives "b.png", and "a/" gives "".
std::string lastPart(const std::string& name) { return name.substr(name.rfind('/') + 1); }

// An archive must not overwrite the player's settings, nor the file that names the unpacked package.
bool mayBeWritten(const std::string& file)
{
    // The empty name and the dots don't name a file. A NUL is refused as well, because the path
    // would end there when passed on as a C string.
    constexpr const char* kNever[] = {"", ".", "..", "setting", "unpacked"};
    return std::ranges::find(kNever, file) == std::end(kNever) && file.find('\0') == file.npos;
}

// Writes a temporary file first, so that a damaged entry doesn't replace a good file.
bool unpack(ZipReader& archive, const std::string& path)
{
    std::string temporary = path + ".new";
    std::ofstream file(temporary, std::ios::binary | std::ios::trunc);
    bool complete = file && archive.readEntry([&](const char* piece, size_t length) {
        return static_cast<bool>(file.write(piece, static_cast<std::streamsize>(length)));
    });
    // Buffered bytes may fail to reach the disk only on closing, so the stream is tested again
    // afterwards.
    file.close();
    if (complete && file && std::rename(temporary.c_str(), path.c_str()) == 0) return true;
    // A write failure is noted if the stream or the rename failed. An entry that merely couldn't
    // be read leaves the stream good and isn't noted.
    if (!file || complete) Files::shared().noteWriteFailure(errno);
    Files::shared().remove(temporary);
    return false;
}

}  // namespace

bool ZipArchive::UnzipSelFileTo(const std::string& archive, const std::string& entry, bool)
{
    ZipReader package;
    if (!package.open(archive) || package.find(entry) != ZipReader::Step::Entry) return false;
    std::string path = Files::shared().writablePath() + entry;
    Files::shared().makeFolder(path.substr(0, path.rfind('/')));
    return unpack(package, path);
}

bool ZipArchive::UnzipOpenFile(const std::string& path)
{
    // Closing comes first, so a failed open leaves no archive rather than the previous one.
    UnzipCloseFile();
    auto archive = std::make_unique<ZipReader>();
    if (!archive->open(path)) return false;
    archive_ = std::move(archive);
    total_ = archive_->count();
    return true;
}

bool ZipArchive::first()
{
    written_ = 0;
    bytes_ = 0;
    // Without an open archive the state is Error, so failed() reports it too.
    step_ = archive_ ? archive_->first() : ZipReader::Step::Error;
    return hasEntry();
}

bool ZipArchive::UnzipFileTo(const std::string&, bool)
{
    if (!hasEntry()) return false;
    std::string folder = Files::shared().writablePath() + "assets/";
    // Only the last part of the name counts, so entries of the same name from different folders
    // replace each other.
    std::string file = lastPart(archive_->name());
    if (!archive_->isFolder() && mayBeWritten(file)) {
        Files::shared().makeFolder(folder);
        bytes_ += archive_->size();
        // The claimed size is checked before anything is written, both for this entry and for the
        // sum so far.
        if (archive_->size() > kLargestEntry || bytes_ > kLargestArchive ||
            !unpack(*archive_, folder + file)) {
            logLine("Can't unpack %s", file);
            step_ = ZipReader::Step::Error;
            return false;
        }
        ++written_;
    }
    // Skipped entries also advance and return true, but don't raise written_.
    step_ = archive_->next();
    return true;
}

bool ZipArchive::UnzipCloseFile()
{
    // step_ keeps its value, so failed() still tells how the loop ended; hasEntry() is false
    // because the reader is gone.
    archive_.reset();
    total_ = 0;
    return true;
}

float ZipArchive::getPercent() const
{
    return total_ ? static_cast<float>(written_) / static_cast<float>(total_) : 0;
}
