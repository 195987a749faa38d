/*
 * Holds a dictionary beside the text it was last saved as. The constructor reads the file,
 * change() marks an edit, and save() compares texts before it writes.
 */
#include "host/SavedDocument.h"

#include "data/JsonUtil.h"
#include "engine/Files.h"

SavedDocument::SavedDocument(std::string file) : file_(std::move(file))
{
    auto& files = Files::shared();
    auto text = files.read(file_);
    if (text) root_ = JsonUtil::parse(*text);
    if (text && !root_) {
        log("%s is damaged: it is kept beside a new one", file_);
        files.write(file_ + ".damaged", *text);
    }
    if (!root_) root_ = make<Dictionary>();
    // Made anew from the dictionary, so a file that differs only in its layout doesn't count as
    // changed.
    saved_ = JsonUtil::makeString(root_);
}

SavedDocument::~SavedDocument() { save(); }

void SavedDocument::save()
{
    if (!changed_) return;
    std::string text = JsonUtil::makeString(root_);
    changed_ = text != saved_ && !Files::shared().write(file_, text, true);
    if (changed_) log("can't write %s", file_);
    saved_ = std::move(text);
}

void SavedDocument::revert() { root_ = JsonUtil::parse(saved_); }

void SavedDocument::replace(Ref<Dictionary> root)
{
    root_ = std::move(root);
    change();
}
