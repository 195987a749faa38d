#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "engine/Files.h"
#include "engine/Log.h"
#include "kit/Game.h"

namespace testkit {

using namespace engine;
namespace fs = std::filesystem;

namespace {

// Unpacked once for all tests of the process. Each gets links to the files: whoever changes one puts a new
// file in its place and leaves the others theirs.
class Unpacked {
public:
    Unpacked() : folder_(fs::temp_directory_path() / ("tillhaven-assets-" + std::to_string(getpid())))
    {
        const std::string inner = folder_ / "defaultassets.zip";
        ZipReader package, archive;
        if (package.open(Files::shared().packagePath()) &&
            package.find("assets/defaultassets.zip") == ZipReader::Step::Entry) {
            write(inner, package.readEntry().value_or(""));
        }
        if (!archive.open(inner)) log("the app package can't be read: %s", Files::shared().packagePath());
        for (auto step = archive.first(); step == ZipReader::Step::Entry; step = archive.next()) {
            if (!archive.isFolder())
                write(folder_ / fs::path(archive.name()).filename(), archive.readEntry().value_or(""));
        }
        fs::remove(inner);
    }
    ~Unpacked()
    {
        std::error_code ignored;
        fs::remove_all(folder_, ignored);
    }
    const fs::path& folder() const { return folder_; }

private:
    static void write(const fs::path& path, const std::string& bytes)
    {
        fs::create_directories(path.parent_path());
        std::ofstream(path, std::ios::binary).write(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    }
    fs::path folder_;
};

}  // namespace

void World::installAssets() const
{
    static const Unpacked unpacked;
    fs::path assets = folder_ + "assets";
    fs::create_directories(assets);
    std::error_code error;
    for (auto& file : fs::directory_iterator(unpacked.folder())) {
        fs::create_hard_link(file, assets / file.path().filename(), error);
    }
}

}  // namespace testkit
