#pragma once

#include <string>

#include "data/Prelude.h"

// A dictionary that outlives the program in a file, as JSON. Values are texts.
class SavedDocument {
public:
    explicit SavedDocument(std::string file);
    ~SavedDocument();  // writes what has changed

    Dictionary* root() const { return root_; }
    void change() { changed_ = true; }  // after every change, so that it is written
    void save();
    void revert();  // to what was saved last
    void replace(Ref<Dictionary> root);

private:
    std::string file_;
    Ref<Dictionary> root_;
    std::string saved_;
    bool changed_ = false;
};
