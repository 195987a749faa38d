#pragma once

#include <atomic>
#include <mutex>
#include <optional>
#include <string>
#include <thread>

#include "data/Prelude.h"

// A dictionary of texts that is saved as a JSON file. The file is written on a thread of its own, as a disk
// may take longer than a frame. The previous save is kept as "….previous".
class SavedDocument {
public:
    // The version of the file format; a file with a higher number was written by a newer game.
    static constexpr int kFormat = 1;

    // isWhole returns whether the content of a file can be used. When the file is damaged or missing, the
    // previous save is used; a damaged file is kept.
    explicit SavedDocument(std::string file, bool (*isWhole)(const Dictionary& root) = nullptr);
    ~SavedDocument();  // writes unsaved changes, and waits until they are written

    Dictionary* root() const { return root_; }
    bool isNew() const { return new_; }  // no file could be read
    void change() { changed_ = true; }   // call this after every change, so that the change is written
    void save();
    void finish();  // saves, and waits until the file is written
    void revert();  // returns to the last saved state
    void replace(Ref<Dictionary> root);

    const std::string& file() const { return file_; }
    // The file exists but can't be read, or a newer game wrote it. Such a file is never overwritten.
    bool isUnreadable() const { return unreadable_; }
    bool isNewer() const { return newer_; }
    const std::string& problem() const { return problem_; }  // the system's reason why the file can't be read
    // The new name of the damaged file, until the player has been told about it, also after a restart; "": no
    // file was damaged.
    std::string damagedCopy() const { return root_->text("damagedCopy"); }
    bool wasRestored() const { return root_->boolean("restored"); }  // whether the previous save was used
    void forgetDamage();
    bool hasFailed() const { return failed_; }  // the last write failed; the next save tries again

private:
    using IsWhole = bool (*)(const Dictionary& root);
    void replaceDamaged();
    std::string previous() const { return file_ + ".previous"; }
    void write(std::string text);
    void writeWaiting();

    std::string file_, problem_;
    Ref<Dictionary> root_;
    std::string saved_;
    bool changed_ = false, unreadable_ = false, newer_ = false, new_ = false;
    std::atomic<bool> failed_ = false;

    std::thread writer_;
    std::mutex lock_;  // protects the members below
    std::optional<std::string> waiting_;
    bool writing_ = false;
};
