/*
 * Runs the pack_app tool on a folder that was given nothing but a stray file, with and without two
 * extra words, and expects a failing exit code and an untouched file.
 */
#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "kit/Folders.h"
#include "kit/Game.h"

TEST(PackApp, WithoutFilesToPackItRemovesNothing)
{
    testkit::World world;
    const std::string file = world.folder() + "notes.txt";
    std::ofstream(file) << "kept";
    for (const char* words : {"", " own game"}) {
        const std::string command = testkit::quoted(testkit::programFolder() + "/pack_app") + " " +
                                    testkit::quoted(world.folder()) + words + " 2>&1";
        EXPECT_NE(std::system(command.c_str()), 0);
        EXPECT_TRUE(std::filesystem::exists(file));
    }
}
