/*
 * Loads a JSON document, falls back to the previous save when needed, and writes later changes on
 * a second thread. Changes go from root_ through change() and save() into waiting_, from where
 * writeWaiting() brings the newest text to the disk. The lock guards only this handover; root_ and
 * saved_ belong to the calling thread, and failed_ is atomic because both threads use it.
 */
#include "host/server/SavedDocument.h"

#include <sys/stat.h>

#include <cerrno>
#include <cstring>
#include <filesystem>
#include <utility>

#include "data/files/JsonUtil.h"
#include "engine/io/Files.h"

namespace {

// Gives the file a second name and keeps the first, so that the file never goes missing.
bool keepAs(const std::string& name, const std::string& file)
{
    std::error_code error;
    // A link shares the file's content, so it preserves the old save only if the next write puts a
    // new file in place instead of changing this one.
    std::filesystem::create_hard_link(Files::behindLinks(file), name, error);
    if (error) std::filesystem::copy_file(file, name, error);  // not every file system supports links
    return !error;
}

}  // namespace

SavedDocument::SavedDocument(std::string file, IsWhole isWhole) : file_(std::move(file))
{
    errno = 0;
    const auto text = Files::shared().read(file_);
    if (!text) problem_ = std::strerror(errno);
    struct stat info {};
    // lstat also finds a symbolic link whose target is gone, so that counts as an existing file.
    // Only a path that is truly absent leads to a fresh document.
    unreadable_ = !text && (::lstat(file_.c_str(), &info) == 0 || (errno != ENOENT && errno != ENOTDIR));
    if (text) root_ = JsonUtil::parse(*text);
    newer_ = root_ && root_->integer("format") > kFormat;
    if (newer_) unreadable_ = true;
    if (newer_ || (root_ && isWhole && !isWhole(*root_))) root_.reset();
    // Must be determined before the next line, which may fill root_ from the previous save and so
    // hide the damage.
    const bool isDamaged = text && !root_ && !newer_;
    if (!root_ && !unreadable_) root_ = JsonUtil::parse(Files::shared().read(previous()).value_or(""));
    if (root_ && isWhole && !isWhole(*root_)) root_.reset();
    new_ = !root_;
    if (new_) root_ = make<Dictionary>();
    if (isDamaged) replaceDamaged();
    saved_ = JsonUtil::makeString(root_);
}

// Saves the replacement at once. If the game is stopped now, the next start finds the new file, with the
// message for the player.
void SavedDocument::replaceDamaged()
{
    const std::string kept = Files::unusedName(file_ + ".damaged");
    // If the damaged file can't be kept under another name, the document counts as unreadable, and
    // save() then leaves the original alone.
    unreadable_ = !keepAs(kept, file_);
    logLine("%s is damaged: it is kept as %s", file_, kept);
    root_->set("restored", new_ ? "0" : "1");
    root_->set("damagedCopy", kept.substr(kept.rfind('/') + 1));
    if (!unreadable_) failed_ = !Files::shared().write(file_, JsonUtil::makeString(root_), true);
}

void SavedDocument::forgetDamage()
{
    for (const char* key : {"restored", "damagedCopy"}) root_->remove(key);
    change();
    save();
}

SavedDocument::~SavedDocument()
{
    finish();
    if (hasFailed()) logLine("the last changes of %s are lost", file_);
}

void SavedDocument::finish()
{
    save();
    if (writer_.joinable()) writer_.join();
}

void SavedDocument::save()
{
    if (unreadable_) return;
    bool again = hasFailed();
    if (!changed_ && !again) return;
    changed_ = false;
    root_->set("format", std::to_string(kFormat));
    std::string text = JsonUtil::makeString(root_);
    if (text == saved_ && !again) return;
    // Noted before the write has succeeded. After a failure hasFailed() makes the next save()
    // write again, even when the text is the same.
    saved_ = text;
    write(std::move(text));
}

// Replaces a text that still waits to be written, as only the newest one matters.
void SavedDocument::write(std::string text)
{
    std::lock_guard guard(lock_);
    waiting_ = std::move(text);
    if (std::exchange(writing_, true)) return;
    // Joining under the lock can't block for long: writing_ was false, so the thread has already
    // passed its last use of the lock.
    if (writer_.joinable()) writer_.join();  // the thread has finished its work
    writer_ = std::thread([this] { writeWaiting(); });
}

void SavedDocument::writeWaiting()
{
    for (;;) {
        std::unique_lock guard(lock_);
        if (!waiting_) {
            // Cleared under the same lock that found nothing waiting, so write() either sees a
            // running thread that will take its text or starts a new one.
            writing_ = false;
            return;
        }
        std::string text = *std::exchange(waiting_, std::nullopt);
        guard.unlock();
        if (std::error_code none; std::filesystem::exists(file_, none)) {
            // The old name must be free first, as a hard link can't replace an existing file.
            Files::shared().remove(previous());
            keepAs(previous(), file_);
        }
        const bool failed = !Files::shared().write(file_, text, true);
        if (failed != failed_.exchange(failed) && failed) logLine("can't write %s", file_);
    }
}

// Creates a new dictionary, so pointers taken from root() earlier must not be used afterwards.
void SavedDocument::revert() { root_ = JsonUtil::parse(saved_); }

void SavedDocument::replace(Ref<Dictionary> root)
{
    root_ = std::move(root);
    change();
}
