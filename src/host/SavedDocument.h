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
    void replace(Ref<Dictionary> root);

private:
    std::string file_;
    Ref<Dictionary> root_;
    bool changed_ = false;
};
