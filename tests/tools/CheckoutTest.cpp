// Builds small checkouts with the scripts that build the game.

#include <gtest/gtest.h>

#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "engine/core/Text.h"
#include "kit/Folders.h"
#include "kit/Game.h"

namespace fs = std::filesystem;
using testkit::quoted;

namespace {

class Checkout : public testing::Test {
protected:
    // Skipping in SetUp() also keeps the test body from running.
    void SetUp() override
    {
        if (std::system("command -v ccache >/dev/null") != 0) GTEST_SKIP() << "ccache isn't installed";
    }
    // Writes the smallest project that uses the real compile wrapper and setup script. The result
    // lives in a header, so a change there shows whether dependencies are followed.
    void make(const fs::path& folder)
    {
        const fs::path source = testkit::sourceFolder();
        fs::create_directories(folder / "cmake");
        fs::copy(source / "cmake/cached-compile", folder / "cmake");
        fs::copy(source / "tools/setup.sh", folder);
        std::ofstream(folder / "CMakeLists.txt")
            << "cmake_minimum_required(VERSION 3.25)\nproject(Small CXX)\nset(CMAKE_CXX_COMPILER_LAUNCHER "
               "${PROJECT_SOURCE_DIR}/cmake/cached-compile ${PROJECT_SOURCE_DIR})\nadd_executable(small "
               "small.cpp)\n";
        std::ofstream(folder / "small.cpp") << "#include \"small.h\"\nint main() { return kResult; }\n";
        std::ofstream(folder / "small.h") << "constexpr int kResult = 0;\n";
    }
    // Returns whether anything was compiled.
    bool build(const fs::path& folder)
    {
        // The cache lies beside the checkout, so "old" and "new" share one. Under -eu a failing
        // command or an unset variable ends the script with an error.
        const std::string command = engine::formatText(
            "cd %s && export CCACHE_DIR=%s && bash -euc '. ./setup.sh; build_tree build small' 2>&1",
            quoted(folder), quoted(folder.parent_path() / "cache"));
        std::string said;
        std::FILE* out = popen(command.c_str(), "r");
        for (char part[256]; out && std::fgets(part, sizeof part, out);) said += part;
        // pclose() gives the exit status and is only reached if the pipe was opened. The output is
        // printed when the build fails.
        EXPECT_TRUE(out && pclose(out) == 0) << said;
        // The build tool prints "Building" for each file it compiles, and nothing of the kind when
        // all is up to date.
        return said.find("Building") != std::string::npos;
    }

    testkit::World world_;
    const std::string folder_ = world_.folder();
};

TEST_F(Checkout, OnlyWhatChangedIsCompiledWhateverTheFolderIsCalled)
{
    // The space, the apostrophe and the "&" would each break a command that doesn't quote its
    // paths.
    for (const char* name : {"my games", "Anna's & Co"}) {
        SCOPED_TRACE(name);
        const fs::path games = fs::path(folder_) / name;
        for (const char* copy : {"old", "new"}) {
            make(games / copy);
            build(games / copy);
        }
        EXPECT_FALSE(build(games / "new"));
        // Only the header changes, yet small.cpp has to be compiled again.
        std::ofstream(games / "new/small.h") << "constexpr int kResult = 1;\n";
        EXPECT_TRUE(build(games / "new"));
    }
}

TEST_F(Checkout, AMovedOneIsBuiltAgain)
{
    make(folder_ + "here");
    build(folder_ + "here");
    // The build folder moves along, and CMake's cache in it still names the old place. build()
    // itself fails the test if that stops the second build.
    fs::rename(folder_ + "here", folder_ + "there");
    build(folder_ + "there");
}

}  // namespace
