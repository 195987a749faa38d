// pack_app TO own FOLDER… game FOLDER…: builds the app. The files of the "own" folders are copied into TO
// without subfolders. Those of the "game" folders that aren't among them go into an archive in the app
// package, which the game unpacks on its first run.

#include <minizip/zip.h>

#include <filesystem>
#include <fstream>
#include <iostream>
#include <iterator>
#include <map>
#include <stdexcept>
#include <string>

namespace fs = std::filesystem;

namespace {

using FileList = std::map<std::string, fs::path>;  // by file name without the folder; names must be unique

std::string read(const fs::path& file)
{
    std::ifstream in(file, std::ios::binary);
    if (!in) throw std::runtime_error("can't read " + file.string());
    return {std::istreambuf_iterator<char>(in), {}};
}

void collect(const fs::path& folder, FileList& files)
{
    if (!fs::exists(folder)) return;
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
        if (!entry.is_regular_file()) continue;
        const auto [place, isNew] = files.emplace(entry.path().filename().string(), entry.path());
        if (!isNew)
            throw std::runtime_error("two files of one name: " + place->second.string() + ", " +
                                     entry.path().string());
    }
}

class ZipWriter {
public:
    explicit ZipWriter(const fs::path& file) : path_(file), zip_(zipOpen(file.c_str(), APPEND_STATUS_CREATE))
    {
        if (!zip_) throw std::runtime_error("can't write " + file.string());
    }
    // All entries have the same date, so that the same files always give the same archive.
    void add(const std::string& name, const std::string& bytes, bool packed)
    {
        zip_fileinfo info = {};
        info.tmz_date = {0, 0, 0, 1, 0, 2020};
        const int method = packed ? Z_DEFLATED : 0;
        if (zipOpenNewFileInZip(zip_, name.c_str(), &info, nullptr, 0, nullptr, 0, nullptr, method, 6) !=
                ZIP_OK ||
            zipWriteInFileInZip(zip_, bytes.data(), unsigned(bytes.size())) != ZIP_OK ||
            zipCloseFileInZip(zip_) != ZIP_OK)
            throw std::runtime_error("can't write " + name + " into " + path_.string());
    }
    void close()
    {
        if (zipClose(zip_, nullptr) != ZIP_OK) throw std::runtime_error("can't write " + path_.string());
    }

private:
    fs::path path_;
    zipFile zip_;
};

}  // namespace

int main(int count, char** arguments)
try {
    FileList own, game;
    FileList* current = nullptr;
    for (int i = 2; i < count; ++i) {
        const std::string word = arguments[i];
        if (word == "own" || word == "game")
            current = word == "own" ? &own : &game;
        else if (current)
            collect(word, *current);
        else
            break;
    }
    // Without files to pack it would empty the folder TO.
    if (own.empty() && game.empty()) throw std::runtime_error("use: pack_app TO own FOLDER… game FOLDER…");
    const fs::path to = arguments[1], inner = to / "defaultassets.zip.part",
                   outer = to / "tillhaven.pkg.part";
    fs::create_directories(to);

    for (const auto& [name, path] : own) {
        const fs::path target = to / name;
        if (!fs::exists(target) || fs::file_size(target) != fs::file_size(path) || read(target) != read(path))
            fs::copy_file(path, target, fs::copy_options::overwrite_existing);
    }
    for (const auto& entry : fs::directory_iterator(to)) {
        const std::string name = entry.path().filename().string();
        if (!own.contains(name) && name != "tillhaven.pkg") fs::remove_all(entry.path());
    }

    std::erase_if(game, [&](const auto& file) { return own.contains(file.first); });
    ZipWriter archive(inner);
    for (const auto& [name, path] : game) archive.add(name, read(path), path.extension() != ".png");
    archive.close();
    ZipWriter package(outer);
    package.add("assets/defaultassets.zip", read(inner), false);
    package.close();
    fs::remove(inner);
    fs::rename(outer, to / "tillhaven.pkg");
    std::cout << "app: " << own.size() << " files of its own, " << game.size() << " in the package\n";
    return 0;
} catch (const std::exception& error) {
    std::cerr << "pack_app: " << error.what() << '\n';
    return 1;
}
