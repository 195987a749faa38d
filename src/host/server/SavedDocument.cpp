#include "host/server/SavedDocument.h"

#include <sys/stat.h>
#include <cstdio>
#include <utility>

#include "data/files/JsonUtil.h"
#include "engine/io/Files.h"

SavedDocument::SavedDocument(std::string file, bool (*isWhole)(const Dictionary& root))
    : file_(std::move(file))
{
    auto& files = Files::shared();
    auto text = files.read(file_);
    struct stat info {};
    unreadable_ = !text && (::lstat(file_.c_str(), &info) == 0 || (errno != ENOENT && errno != ENOTDIR));
    if (text) root_ = JsonUtil::parse(*text);
    if (root_ && isWhole && !isWhole(*root_)) root_.reset();
    if (text && !root_) {
        damagedCopy_ = Files::unusedName(file_ + ".damaged");
        unreadable_ = std::rename(file_.c_str(), damagedCopy_.c_str()) != 0;
        log("%s is damaged: it is kept as %s", file_, damagedCopy_);
    }
    if (!root_) root_ = make<Dictionary>();
    saved_ = JsonUtil::makeString(root_);
}

SavedDocument::~SavedDocument()
{
    save();
    if (writer_.joinable()) writer_.join();
    if (hasFailed()) log("the last changes of %s are lost", file_);
}

void SavedDocument::save()
{
    if (unreadable_) return;
    bool again = hasFailed();
    if (!changed_ && !again) return;
    changed_ = false;
    std::string text = JsonUtil::makeString(root_);
    if (text == saved_ && !again) return;
    saved_ = text;
    write(std::move(text));
}

// Only the newest text counts: one that still waits is replaced.
void SavedDocument::write(std::string text)
{
    std::lock_guard guard(lock_);
    waiting_ = std::move(text);
    if (std::exchange(writing_, true)) return;
    if (writer_.joinable()) writer_.join();  // it has nothing left to do
    writer_ = std::thread([this] { writeWaiting(); });
}

void SavedDocument::writeWaiting()
{
    for (;;) {
        std::unique_lock guard(lock_);
        if (!waiting_) {
            writing_ = false;
            return;
        }
        std::string text = *std::exchange(waiting_, std::nullopt);
        guard.unlock();
        const bool failed = !Files::shared().write(file_, text, true);
        if (failed != failed_.exchange(failed) && failed) log("can't write %s", file_);
    }
}

void SavedDocument::revert() { root_ = JsonUtil::parse(saved_); }

void SavedDocument::replace(Ref<Dictionary> root)
{
    root_ = std::move(root);
    change();
}
