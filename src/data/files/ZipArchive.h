#pragma once

#include "data/Prelude.h"
#include "engine/io/Files.h"

// Unpacks archives of game files entry by entry, so that the scene can be drawn in between. All files are
// written to "assets/" of the player's folder; folders inside the archive are ignored.
class ZipArchive {
public:
    static ZipArchive* shareInstance();

    // Unpacks one entry to the player's folder and keeps the entry's path.
    bool UnzipSelFileTo(const std::string& archive, const std::string& entry, bool unused = true);

    bool UnzipOpenFile(const std::string& path);
    bool first();  // goes to the first entry; false when there is none
    // Writes the current entry and goes to the next.
    bool UnzipFileTo(const std::string& unused = {}, bool overwrite = true);
    bool UnzipCloseFile();
    bool OverWrite(const std::string&) const { return true; }

    // An entry is left to write.
    bool hasEntry() const { return archive_ && step_ == ZipReader::Step::Entry; }
    // The archive is damaged, or a file couldn't be written.
    bool failed() const { return step_ == ZipReader::Step::Error; }
    int getWritten() const { return written_; }
    float getPercent() const;  // 0 to 1

private:
    std::unique_ptr<ZipReader> archive_;
    ZipReader::Step step_ = ZipReader::Step::End;
    int total_ = 0;
    int written_ = 0;
    uint64_t bytes_ = 0;  // unpacked so far
};
