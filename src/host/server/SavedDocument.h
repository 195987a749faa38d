#pragma once

#include <mutex>
#include <optional>
#include <string>
#include <thread>

#include "data/Prelude.h"

// A dictionary that outlives the program in a file, as JSON. Values are texts. The file is written on a
// thread of its own: a disk may take longer than a frame.
class SavedDocument {
public:
    // isWhole tells whether what was read can be used. A damaged file is kept beside the new one.
    explicit SavedDocument(std::string file, bool (*isWhole)(const Dictionary& root) = nullptr);
    ~SavedDocument();  // writes what has changed, and waits for it

    Dictionary* root() const { return root_; }
    void change() { changed_ = true; }  // after every change, so that it is written
    void save();
    void revert();  // to what was saved last
    void replace(Ref<Dictionary> root);

private:
    void write(std::string text);
    void writeWaiting();

    std::string file_;
    Ref<Dictionary> root_;
    std::string saved_;
    bool changed_ = false;

    std::thread writer_;
    std::mutex lock_;  // of what follows
    std::optional<std::string> waiting_;
    bool writing_ = false, failed_ = false;
};
