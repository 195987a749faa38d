#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "data/files/AssetManager.h"
#include "engine/core/Log.h"
#include "engine/io/Files.h"
#include "kit/Game.h"

namespace testkit {

using namespace engine;
namespace fs = std::filesystem;

namespace {

// The app's files, unpacked once for all tests of a build, and again when the package has changed. Each test
// gets links to the files. To change a file, a test must replace the link with a new file, or it changes the
// file for all tests.
class Unpacked {
public:
    Unpacked()
    {
        const std::string package = Files::shared().packagePath();
        const fs::path versions =
            fs::temp_directory_path() / ("tillhaven-assets-" + std::to_string(std::hash<std::string>()(
                                                                   package + std::to_string(getuid()))));
        std::error_code ignored;
        const std::string version = std::to_string(std::hash<std::string>()(AssetManager::packageId()));
        folder_ = versions / version;
        if (fs::exists(folder_)) return;
        for (auto& other : fs::directory_iterator(versions, ignored)) {
            if (!other.path().filename().string().starts_with(version)) fs::remove_all(other, ignored);
        }
        // Tests start in parallel, so each unpacks into a folder of its own. The first one to finish renames
        // its folder to the shared name.
        const fs::path own = versions / (version + "." + std::to_string(getpid()));
        unpack(package, own);
        fs::rename(own, folder_, ignored);
        fs::remove_all(own, ignored);
    }
    const fs::path& folder() const { return folder_; }

private:
    static void unpack(const std::string& file, const fs::path& to)
    {
        const std::string inner = to / "defaultassets.zip";
        ZipReader package, archive;
        if (package.open(file) && package.find("assets/defaultassets.zip") == ZipReader::Step::Entry)
            write(inner, package.readEntry().value_or(""));
        if (!archive.open(inner)) logLine("the app package can't be read: %s", file);
        for (auto step = archive.first(); step == ZipReader::Step::Entry; step = archive.next()) {
            if (!archive.isFolder())
                write(to / fs::path(archive.name()).filename(), archive.readEntry().value_or(""));
        }
        fs::remove(inner);
        write(to / "unpacked", AssetManager::packageId());
    }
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
