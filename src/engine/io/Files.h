#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Containers.h"

namespace engine {

// Files of the app and of the player. A full path is taken as it is; a bare name is searched among the app's
// own files.
class Files {
public:
    static Files& shared();

    void setAppFolder(const std::string& folder);  // where the app's own files lie
    void setWritableFolder(const std::string& folder);
    const std::string& writablePath() const { return writable_; }  // ends in a separator
    std::string packagePath() const;                               // the app package, a zip file

    std::string fullPath(const std::string& name) const;  // "" when there is no such file
    bool exists(const std::string& name) const;
    uint64_t stamp(const std::string& name) const;  // changes whenever the file does; 0: no file
    std::optional<std::string> read(const std::string& name) const;
    std::string readLine(const std::string& name) const;  // up to the first line end; "" when missing
    // Writes a new file beside the old one, flushes it and puts it in its place: an interrupted write leaves
    // the old file whole. Makes the folder first. `secret`: readable by its owner only.
    bool write(const std::string& path, const std::string& bytes, bool secret = false) const;
    // The same without waiting for the disk, for what can be fetched again after a power cut.
    bool writeUnflushed(const std::string& path, const std::string& bytes) const;
    // Why a write failed since the last call, in the system's words; "" when none did. From any thread.
    std::string takeWriteFailure();
    void noteWriteFailure(int errorNumber) const;
    // The path, or the first free one of "path-2", "path-3" …
    static std::string unusedName(const std::string& path);
    bool remove(const std::string& path) const;      // a missing file is no error
    bool makeFolder(const std::string& path) const;  // with its parents, mode 0775

private:
    bool replace(const std::string& path, const std::string& bytes, int mode, bool flushed) const;

    std::string app_, writable_;
    mutable std::atomic<int> writeError_ = 0;
};

// The values of a property list: texts for strings, numbers and booleans ("1" and "0"), Data, arrays,
// dictionaries. From bytes, a path or a bare name; null when it doesn't parse.
Ref<Object> parsePropertyList(const std::string& xml);
// The result is shared until the file changes: don't alter it.
Ref<Dictionary> readDictionary(const std::string& file);
std::string writePropertyList(const Object* value);

// Entries of a zip file, one after another.
class ZipReader {
public:
    enum class Step { Entry, End, Error };
    ZipReader();
    ~ZipReader();
    ZipReader(const ZipReader&) = delete;
    ZipReader& operator=(const ZipReader&) = delete;
    bool open(const std::string& path);
    int count() const;  // entries, folders included
    Step first();
    Step next();
    Step find(const std::string& name);
    std::string name() const;
    uint64_t size() const;  // unpacked, as the archive says; no more than this is ever read
    bool isFolder() const;
    // Reads the entry piece by piece; false when the archive is damaged or `take` returns false.
    bool readEntry(const std::function<bool(const char*, size_t)>& take);
    std::optional<std::string> readEntry();

private:
    struct Impl;
    std::unique_ptr<Impl> impl_;
};

}  // namespace engine
