#pragma once

#include <atomic>
#include <mutex>
#include <optional>
#include <string>
#include <thread>

#include "data/Prelude.h"

// A dictionary that outlives the program in a file, as JSON. Values are texts. The file is written on a
// thread of its own: a disk may take longer than a frame. The file before the last save is kept as
// "….previous".
class SavedDocument {
public:
    static constexpr int kFormat = 1;  // of the file; one with a higher number belongs to a newer game

    // isWhole says whether what was read can be used. A damaged file is kept. Instead of it, or of a
    // missing one, the one before it is used.
    explicit SavedDocument(std::string file, bool (*isWhole)(const Dictionary& root) = nullptr);
    ~SavedDocument();  // writes what has changed, and waits for it

    Dictionary* root() const { return root_; }
    bool isNew() const { return new_; }  // nothing could be read
    void change() { changed_ = true; }   // after every change, so that it is written
    void save();
    void revert();  // to what was saved last
    void replace(Ref<Dictionary> root);

    const std::string& file() const { return file_; }
    // The file is there but can't be read, or a newer game wrote it; it is never written.
    bool isUnreadable() const { return unreadable_; }
    bool isNewer() const { return newer_; }
    // What the damaged file is called now, until the player has been told, also over a restart; "": none.
    std::string damagedCopy() const { return root_->text("damagedCopy"); }
    bool wasRestored() const { return root_->boolean("restored"); }  // from the file before it
    void forgetDamage();
    bool hasFailed() const { return failed_; }  // the last write; the next save repeats it

private:
    using IsWhole = bool (*)(const Dictionary& root);
    void replaceDamaged();
    std::string previous() const { return file_ + ".previous"; }
    void write(std::string text);
    void writeWaiting();

    std::string file_;
    Ref<Dictionary> root_;
    std::string saved_;
    bool changed_ = false, unreadable_ = false, newer_ = false, new_ = false;
    std::atomic<bool> failed_ = false;

    std::thread writer_;
    std::mutex lock_;  // of what follows
    std::optional<std::string> waiting_;
    bool writing_ = false;
};
