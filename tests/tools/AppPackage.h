#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <set>
#include <string>

#include "engine/io/Files.h"
#include "kit/Game.h"

// The files of the app package, and the files that the game unpacks from it on its first run.
class AppPackage {
public:
    AppPackage()
    {
        const std::string package = engine::Files::shared().packagePath();
        for (const auto& entry :
             std::filesystem::directory_iterator(std::filesystem::path(package).parent_path()))
            files_.insert(entry.path().filename().string());
        engine::ZipReader outer;
        if (outer.open(package) && outer.find("assets/defaultassets.zip") == engine::ZipReader::Step::Entry)
            archive_.open(world_.writeFile("archive.zip", outer.readEntry().value_or("")));
        for (auto step = archive_.first(); step == engine::ZipReader::Step::Entry; step = archive_.next())
            files_.insert(archive_.name());
    }

    const std::set<std::string>& files() const { return files_; }
    bool has(const std::string& name) const { return files_.count(name) > 0; }
    // Returns one of the files that the game unpacks; "" when it is missing.
    std::string read(const std::string& name)
    {
        return archive_.find(name) == engine::ZipReader::Step::Entry ? archive_.readEntry().value_or("") : "";
    }
    // Returns the path of the unpacked file.
    std::string unpack(const std::string& name) { return world_.writeFile(name, read(name)); }

private:
    testkit::World world_;
    engine::ZipReader archive_;
    std::set<std::string> files_;
};
