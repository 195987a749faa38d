// Checks that every text for players exists in all ten languages.

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/core/Text.h"
#include "engine/io/Files.h"
#include "kit/Folders.h"
#include "kit/Game.h"

namespace fs = std::filesystem;

namespace {

// Runs the write_tables program on a folder of assets and hands back the list of faults that it
// writes beside the tables.
class Translations : public testing::Test {
protected:
    // Builds the tables and returns the faults that the tool finds in the translations, one a line.
    std::string faultsOf(const std::string& assets)
    {
        const std::string made = world_.folder() + "made";
        const std::string command = testkit::quoted(testkit::programFolder() + "/write_tables") + " " +
                                    testkit::quoted(assets) + " " + testkit::quoted(made);
        // Faults in the translations don't make the program fail, so its exit status says only
        // that the tables were built. If the list itself is absent, the text returned instead
        // keeps AreComplete from passing by mistake.
        EXPECT_EQ(std::system(command.c_str()), 0);
        return engine::Files::shared().read(made + "/translation-faults.txt").value_or("no list of faults");
    }

    testkit::World world_;
    const std::string assets_ = testkit::sourceFolder() + "/assets";
};

TEST_F(Translations, AreComplete) { EXPECT_EQ(faultsOf(assets_), "") << "see \"Texts\" in assets/README.md"; }

TEST_F(Translations, EachKindOfFaultIsReported)
{
    // Works on a copy, since the test plants faults in the texts and tables.
    const std::string copy = world_.folder() + "sources";
    fs::copy(assets_, copy, fs::copy_options::recursive);
    // German swaps %s and %d in T1, which is a fault, while Japanese keeps their order and may
    // drop the choice between egg and eggs. German also has a T3 that English lacks, and Japanese
    // has no T2.
    std::ofstream(copy + "/texts/en/StringTable-test.txt") << "T1 %s has %d %{egg|eggs}\nT2 Hello\n";
    std::ofstream(copy + "/texts/de/StringTable-test.txt") << "T1 %d Eier hat %s\nT2 Hallo\nT3 Tschüs\n";
    std::ofstream(copy + "/texts/jp/StringTable-test.txt") << "T1 %sのタマゴは%d個\n";
    std::ofstream(copy + "/tables/objects/test.txt") << "columns id type name\n699 6 Sundial\n";
    // Gives only the first translation, the German one, so the new object's name is missing in
    // Thai but not in German.
    std::ofstream(copy + "/texts/names.txt", std::ios::app) << "Sundial | Sonnenuhr\n";

    const std::string faults = faultsOf(copy);
    const std::pair<const char*, bool> kCases[] = {
        {"de/StringTable: other placeholders: T1\n", true},
        {"de/StringTable: not used: T3\n", true},
        {"jp/StringTable: missing: T2\n", true},
        {"th/Phrases: missing: Sundial\n", true},
        {"de/StringTable: missing: T2\n", false},
        {"de/Phrases: missing: Sundial\n", false},
        {"jp/StringTable: other placeholders: T1\n", false},
    };
    for (auto& [fault, named] : kCases) EXPECT_EQ(engine::contains(faults, fault), named) << fault;
}

}  // namespace
