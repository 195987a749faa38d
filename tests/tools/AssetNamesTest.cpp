// Checks that the app contains all pictures, sounds, lists and texts that the code names.

#include <fnmatch.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <set>

#include "engine/io/Files.h"
#include "kit/Folders.h"
#include "tools/AppPackage.h"

namespace fs = std::filesystem;

namespace {

// These files are written or downloaded while the game runs.
const std::set<std::string> kMadeByTheGame = {"RscVersionList.plist"};
// Frames of a sheet, whose names look like files.
const std::set<std::string> kFramesOfSheets = {"villagerFee_bad_%02d.png"};

// A string literal in the code, with the function whose first argument it is.
struct Literal {
    // The function is empty when the literal isn't a first argument. The place is the file and
    // line, such as "src/a.cpp:12", and is also used to pick out literals by folder.
    std::string text, function, place;
};

// The cast is needed because isalnum() is undefined for negative values, which the bytes of
// non-English letters can have.
bool isWordSign(char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '_'; }

// Looks at one line by itself and keeps nothing from the line before.
void findLiterals(const std::string& line, const std::string& place, std::vector<Literal>& found)
{
    for (size_t at = 0; at < line.size(); ++at) {
        // The scan jumps over literals, so slashes inside a text don't end the line here.
        if (line.compare(at, 2, "//") == 0) return;
        // Jumps to the closing quote of a character, 2 further for 'x' and 3 for '\n'. Otherwise a
        // double quote written as a character would begin a text.
        if (line[at] == '\'' && at + 2 < line.size()) at += line[at + 1] == '\\' ? 3 : 2;
        if (line[at] != '"') continue;
        Literal literal{{}, {}, place};
        size_t begin = at;
        // In playSound("click") the quote follows the bracket, so the loop walks back over the
        // word and finds "playSound". A second argument follows a comma or space and gets no
        // function.
        if (at > 0 && line[at - 1] == '(')
            for (begin = at - 1; begin > 0 && isWordSign(line[begin - 1]);) --begin;
        if (begin < at) literal.function = line.substr(begin, at - 1 - begin);
        for (++at; at < line.size() && line[at] != '"'; ++at) {
            // Drops the backslash and keeps the next sign, so an escaped quote doesn't end the
            // text. A "\n" becomes a plain "n".
            if (line[at] == '\\') ++at;
            literal.text += line[at];
        }
        found.push_back(literal);
    }
}

class AssetNames : public testing::Test {
protected:
    // Gathers everything once per test: the English texts in one long string to search for keys,
    // and all literals of the source folder.
    void SetUp() override
    {
        // A file that can't be read adds nothing and doesn't fail here; the test of the texts
        // checks that something was found.
        texts_ = engine::Files::shared().read("en_definestring.thd").value_or("");
        texts_ += engine::Files::shared().read("en_ServerTable.json").value_or("");
        for (const auto& name : package_.files())
            if (fnmatch("en_*.strings", name.c_str(), 0) == 0) texts_ += package_.read(name);

        for (const auto& entry : fs::recursive_directory_iterator(testkit::sourceFolder() + "/src")) {
            if (!entry.is_regular_file()) continue;
            std::ifstream in(entry.path());
            const std::string file = fs::relative(entry.path(), testkit::sourceFolder()).string();
            int number = 0;
            for (std::string line; std::getline(in, line);)
                findLiterals(line, file + ":" + std::to_string(++number), literals_);
        }
        // Without literals every test would pass without having checked anything.
        ASSERT_FALSE(literals_.empty());
    }

    // Whether the app has this file. A name with a placeholder ("%d_Ani.png") needs one file that matches.
    // For files in several languages the English one is enough.
    bool has(const std::string& name) const
    {
        // The exact name comes first, then the English variant: "a.png" is also satisfied by
        // "en_a.png".
        if (package_.has(name) || package_.has("en_" + name) || kMadeByTheGame.count(name)) return true;
        if (kFramesOfSheets.count(name)) return true;
        std::string pattern;
        for (size_t i = 0; i < name.size(); ++i) {
            if (name[i] == '%') {
                while (i + 1 < name.size() && !std::isalpha(static_cast<unsigned char>(name[i + 1]))) ++i;
                while (i + 2 < name.size() && name[i + 1] == 'l') ++i;
                // The loops above have skipped flags, width and "l", so this steps onto the final
                // letter: "%02d_Ani.png" becomes "*_Ani.png".
                pattern += '*', ++i;
            } else {
                // Copied as it is, so a "?", "*" or "[" in a name acts as a wildcard too.
                pattern += name[i];
            }
        }
        return std::any_of(package_.files().begin(), package_.files().end(), [&](const std::string& file) {
            return fnmatch(pattern.c_str(), file.c_str(), 0) == 0;
        });
    }

    // The names in the code that the app has no file or text for, one a line.
    template <class Wanted, class Has>
    std::string missing(Wanted wanted, Has has) const
    {
        // Collects all missing names instead of stopping at the first. The tests compare the
        // result with "", so a failure prints the whole list with places.
        std::string all;
        for (const Literal& literal : literals_)
            if (wanted(literal) && !has(literal.text)) all += literal.place + ": " + literal.text + "\n";
        return all;
    }

    AppPackage package_;
    std::string texts_;
    std::vector<Literal> literals_;
};

TEST_F(AssetNames, FilesAreInTheApp)
{
    static const std::set<std::string> kKinds = {".png",     ".plist", ".tmx", ".ogg",
                                                 ".strings", ".otf",   ".ttf"};
    // Only the last part of a path is looked up, because the package is a flat list of names. A
    // bare ".png" has no extension for fs::path and is left out.
    EXPECT_EQ(missing([](const Literal& l) { return kKinds.count(fs::path(l.text).extension()) > 0; },
                      [&](const std::string& name) { return has(fs::path(name).filename()); }),
              "");
}

TEST_F(AssetNames, ButtonsHaveTheirPictures)
{
    // Only plain names count; one with a dot or "@2x" is a file name and belongs to the test
    // above. Either the "_D" picture or the plain one is enough.
    const auto isButton = [](const Literal& l) {
        return l.text.find("_btn") != std::string::npos &&
               std::all_of(l.text.begin(), l.text.end(), isWordSign);
    };
    EXPECT_EQ(
        missing(isButton,
                [&](const std::string& name) { return has(name + "_D@2x.png") || has(name + "@2x.png"); }),
        "");
}

TEST_F(AssetNames, SoundsAreInTheApp)
{
    // The code names sounds without ".ogg". Only a literal written directly as the first argument
    // is seen, not one passed in a variable.
    static const std::set<std::string> kPlayers = {"playSound", "playEffect", "playBGM", "preLoad"};
    EXPECT_EQ(missing([](const Literal& l) { return kPlayers.count(l.function) > 0; },
                      [&](const std::string& name) { return has(name + ".ogg"); }),
              "");
}

TEST_F(AssetNames, TextsAreInTheApp)
{
    ASSERT_FALSE(texts_.empty()) << "the package holds no texts";
    static const std::set<std::string> kReaders = {"getLocaleString", "localeString", "localeText",
                                                   "getDefineString", "localText"};
    // Literals in the folder of text codes are keys wherever they stand; elsewhere only those
    // given to a function that reads texts.
    const auto isKey = [](const Literal& l) {
        return l.place.starts_with("src/data/codes/texts/") || kReaders.count(l.function) > 0;
    };
    EXPECT_EQ(
        missing(isKey,
                [&](const std::string& key) { return texts_.find('"' + key + '"') != std::string::npos; }),
        "");
}

}  // namespace
