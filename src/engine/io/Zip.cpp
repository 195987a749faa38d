/*
 * Walks a zip archive with minizip, which keeps one current entry per open archive. first(),
 * next() and find() move to an entry, and here() turns the result into a Step and stores the name
 * and size. readEntry() then unpacks that same entry, so the step taken last decides what is read.
 */
#include <minizip/unzip.h>

#include "engine/io/Files.h"

namespace engine {

struct ZipReader::Impl {
    unzFile zip = nullptr;
    std::string name;
    uint64_t size = 0;
    ~Impl()
    {
        if (zip) unzClose(zip);
    }

    Step here(int result)
    {
        name.clear();
        if (result == UNZ_END_OF_LIST_OF_FILE) return Step::End;
        unz_file_info64 info{};
        if (result != UNZ_OK ||
            unzGetCurrentFileInfo64(zip, &info, nullptr, 0, nullptr, 0, nullptr, 0) != UNZ_OK) {
            return Step::Error;
        }
        size = info.uncompressed_size;
        // The first query only tells the length of the name; the second fills the buffer sized
        // from it.
        name.resize(info.size_filename);
        if (unzGetCurrentFileInfo64(zip, nullptr, name.data(), name.size(), nullptr, 0, nullptr, 0) !=
            UNZ_OK) {
            return Step::Error;
        }
        return Step::Entry;
    }
};

ZipReader::ZipReader() : impl_(std::make_unique<Impl>()) {}
ZipReader::~ZipReader() = default;

bool ZipReader::open(const std::string& path)
{
    // Dropping the old Impl closes its archive and clears the stored name and size.
    impl_ = std::make_unique<Impl>();
    impl_->zip = unzOpen64(path.c_str());
    return impl_->zip != nullptr;
}

int ZipReader::count() const
{
    unz_global_info64 info{};
    return impl_->zip && unzGetGlobalInfo64(impl_->zip, &info) == UNZ_OK ? static_cast<int>(info.number_entry)
                                                                         : 0;
}

ZipReader::Step ZipReader::first()
{
    return impl_->zip ? impl_->here(unzGoToFirstFile(impl_->zip)) : Step::Error;
}

ZipReader::Step ZipReader::next()
{
    return impl_->zip ? impl_->here(unzGoToNextFile(impl_->zip)) : Step::Error;
}

ZipReader::Step ZipReader::find(const std::string& name)
{
    // The 1 makes the comparison case-sensitive. A name that isn't in the archive gives End, not
    // Error.
    return impl_->zip ? impl_->here(unzLocateFile(impl_->zip, name.c_str(), 1)) : Step::Error;
}

std::string ZipReader::name() const { return impl_->name; }

uint64_t ZipReader::size() const { return impl_->size; }

bool ZipReader::isFolder() const { return !impl_->name.empty() && impl_->name.back() == '/'; }

bool ZipReader::readEntry(const std::function<bool(const char*, size_t)>& take)
{
    if (!impl_->zip || unzOpenCurrentFile(impl_->zip) != UNZ_OK) return false;
    char piece[4096];
    int length;
    bool taken = true;
    // Stops at 0 for the end of the entry, at a negative length for damaged data, or when `take`
    // refuses a piece; only the first counts as success.
    while (taken && (length = unzReadCurrentFile(impl_->zip, piece, sizeof piece)) > 0) {
        taken = take(piece, static_cast<size_t>(length));
    }
    // Closing an entry that was read completely also checks its checksum.
    return unzCloseCurrentFile(impl_->zip) == UNZ_OK && taken && length == 0;
}

std::optional<std::string> ZipReader::readEntry()
{
    std::string bytes;
    bool whole = readEntry([&](const char* piece, size_t length) {
        bytes.append(piece, length);
        return true;
    });
    if (!whole) return {};
    return bytes;
}

}  // namespace engine
