#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Containers.h"

namespace engine {

// Reads the app's files and writes the player's. A full path is used as it is; a bare name is looked up among
// the app's own files.
class Files {
public:
    static Files& shared();

    void setAppFolder(const std::string& folder);  // the folder with the app's own files
    void setWritableFolder(const std::string& folder);
    const std::string& writablePath() const { return writable_; }  // ends in a separator
    std::string packagePath() const;                               // the app package, a zip file

    std::string fullPath(const std::string& name) const;  // "" if there is no such file
    bool exists(const std::string& name) const;
    // A number that changes whenever the file changes; 0 if there is no file.
    uint64_t stamp(const std::string& name) const;
    std::optional<std::string> read(const std::string& name) const;
    std::string readLine(const std::string& name) const;  // the first line of a file; "" if it is missing
    // Writes a new file beside the old one, flushes it to the disk and renames it over the old one: an
    // interrupted write leaves the old file whole. A link stays, and its target is replaced. Makes the folder
    // if needed. With `secret`, only the file's
    // owner can read it.
    bool write(const std::string& path, const std::string& bytes, bool secret = false) const;
    // Like write(), but doesn't wait for the disk. For files that can be downloaded again after a power cut.
    bool writeUnflushed(const std::string& path, const std::string& bytes) const;
    // The file that a link leads to, also over several links; any other path as it is.
    static std::string behindLinks(const std::string& path);
    // The system's message for a write that failed since the last call; "" if none failed. Can be called from
    // any thread.
    std::string takeWriteFailure();
    void noteWriteFailure(int errorNumber) const;
    // Returns the path, or the first of "path-2", "path-3" … that doesn't exist yet.
    static std::string unusedName(const std::string& path);
    bool remove(const std::string& path) const;      // true if the file is missing anyway
    bool makeFolder(const std::string& path) const;  // also makes its parents; mode 0775

private:
    bool replace(const std::string& path, const std::string& bytes, int mode, bool flushed) const;

    std::string app_, writable_;
    mutable std::atomic<int> writeError_ = 0;
};

// Parses a property list from its text. Strings, numbers and booleans ("1" and "0") become String; data,
// arrays and dictionaries become Data, Array and Dictionary. Null if it can't be parsed.
Ref<Object> parsePropertyList(const std::string& xml);
// Callers share the result until the file changes, so they must not change it.
Ref<Dictionary> readDictionary(const std::string& file);
std::string writePropertyList(const Object* value);

// Reads the entries of a zip file, one after another.
class ZipReader {
public:
    enum class Step { Entry, End, Error };
    ZipReader();
    ~ZipReader();
    ZipReader(const ZipReader&) = delete;
    ZipReader& operator=(const ZipReader&) = delete;
    bool open(const std::string& path);
    int count() const;  // the number of entries, including folders
    Step first();
    Step next();
    Step find(const std::string& name);
    std::string name() const;
    uint64_t size() const;  // unpacked size according to the archive; readEntry never reads more
    bool isFolder() const;
    // Passes the entry to `take` piece by piece. False if the archive is damaged or `take` returns false.
    bool readEntry(const std::function<bool(const char*, size_t)>& take);
    std::optional<std::string> readEntry();

private:
    struct Impl;
    std::unique_ptr<Impl> impl_;
};

}  // namespace engine
