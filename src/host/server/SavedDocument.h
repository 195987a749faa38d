#pragma once

#include <atomic>
#include <mutex>
#include <optional>
#include <string>
#include <thread>

#include "data/Prelude.h"

// A dictionary that outlives the program in a file, as JSON. Values are texts. The file is written on a
// thread of its own: a disk may take longer than a frame.
class SavedDocument {
public:
    // isWhole says whether what was read can be used. A damaged file is kept beside the new one.
    explicit SavedDocument(std::string file, bool (*isWhole)(const Dictionary& root) = nullptr);
    ~SavedDocument();  // writes what has changed, and waits for it

    Dictionary* root() const { return root_; }
    void change() { changed_ = true; }  // after every change, so that it is written
    void save();
    void revert();  // to what was saved last
    void replace(Ref<Dictionary> root);

    const std::string& file() const { return file_; }
    // The file is there but can't be read; it is never written.
    bool isUnreadable() const { return unreadable_; }
    const std::string& damagedCopy() const { return damagedCopy_; }  // "" when the file was whole
    bool hasFailed() const { return failed_; }  // the last write; the next save repeats it

private:
    void write(std::string text);
    void writeWaiting();

    std::string file_;
    Ref<Dictionary> root_;
    std::string saved_;
    std::string damagedCopy_;
    bool changed_ = false, unreadable_ = false;
    std::atomic<bool> failed_ = false;

    std::thread writer_;
    std::mutex lock_;  // of what follows
    std::optional<std::string> waiting_;
    bool writing_ = false;
};
