// Tests the tool that draws the picture book, with small books.

#include <gtest/gtest.h>

#include <cstdio>
#include <filesystem>
#include <fstream>
#include <set>

#include "engine/core/Text.h"
#include "engine/io/Files.h"
#include "kit/Folders.h"
#include "kit/Game.h"

namespace fs = std::filesystem;
using engine::as;
using engine::Dictionary;

namespace {

// Each test writes a book of picture lines as a.txt and calls run(), which starts the real
// draw_pictures program. The program leaves its pictures and lists in the folder "made", where
// made() and list() look at them, and good_ tells whether the last run ended without an error.
class PictureBook : public testing::Test {
protected:
    void SetUp() override
    {
        fs::create_directories(folder_ + "book/drawings");
        fs::create_directories(folder_ + "book/captions");
        // Two drawings for the tests to use, each with a default that a picture line can override,
        // such as c=blue for the dot. ErrorsNameTheFileAndTheLine relies on the house standing in
        // the fourth line.
        write("drawings/small.txt",
              "dot c=red\n  disc 50,50 40 $c\n"
              "hut m=planks\n  house 0.3,0.3,0 1.4,1.4,30 20 wood of=$m roof=red x\n");
    }
    // Replaces the whole file, so a second call with the same name changes the book. The folder
    // must exist already, because the stream doesn't create it.
    void write(const std::string& name, const std::string& text)
    {
        std::ofstream(folder_ + "book/" + name) << text;
    }
    // Draws the book and returns the tool's output.
    std::string run() { return run(folder_ + "book " + folder_ + "made"); }
    // The error output is joined to the normal output, so a test can search the returned text for
    // complaints as well as for counts.
    std::string run(const std::string& arguments)
    {
        const std::string command =
            testkit::quoted(testkit::programFolder() + "/draw_pictures") + " " + arguments + " 2>&1";
        std::string said;
        if (std::FILE* out = popen(command.c_str(), "r")) {
            for (char part[256]; std::fgets(part, sizeof part, out);) said += part;
            // pclose() returns the exit status of the program, and only 0 counts as success.
            good_ = pclose(out) == 0;
        }
        return said;
    }
    // Lists and other files beside the pictures are left out, so a test can compare the whole set
    // of names.
    std::set<std::string> made(const char* kind) const
    {
        std::set<std::string> names;
        for (const auto& entry : fs::directory_iterator(folder_ + "made/" + kind))
            if (entry.path().extension() == ".png") names.insert(entry.path().filename());
        return names;
    }
    engine::Ref<Dictionary> list(const char* name) const
    {
        return engine::readDictionary(folder_ + "made/game/" + name);
    }

    testkit::World world_;
    // Must stay below world_, as members are initialised in the order of their declaration and
    // this one asks world_ for its folder.
    const std::string folder_ = world_.folder();
    bool good_ = false;
};

// The lists in braces advance together: flag_a is drawn with red and flag_b with blue. A name
// without an ending becomes "@2x.png", and the lines after "@app" also put their pictures into the
// folder "own".
TEST_F(PictureBook, OneLineCanDescribeManyPictures)
{
    write("a.txt",
          "ok_{D,P}          20x10  icon dot\n"
          "@app\n"
          "flag_{a,b}.png    20x10  icon dot c={red,blue}\n");
    run();
    ASSERT_TRUE(good_);
    EXPECT_EQ(made("game"),
              (std::set<std::string>{"ok_D@2x.png", "ok_P@2x.png", "flag_a.png", "flag_b.png"}));
    EXPECT_EQ(made("own"), (std::set<std::string>{"flag_a.png", "flag_b.png"}));
    EXPECT_NE(engine::Files::shared().read(folder_ + "made/game/flag_a.png"),
              engine::Files::shared().read(folder_ + "made/game/flag_b.png"));
}

// With two lists in the name and two colours, the colour could follow either list. It must follow
// the first: both Off pictures are red and both On pictures blue, whatever the second list says.
TEST_F(PictureBook, ASwitchLooksDifferentInEachPosition)
{
    write("a.txt", "eye{Off,On}_{D,P}.png  20x10  icon dot c={red,blue}\n");
    run();
    ASSERT_TRUE(good_);
    auto picture = [this](const char* name) {
        return engine::Files::shared().read(folder_ + "made/game/" + name);
    };
    EXPECT_EQ(picture("eyeOff_D.png"), picture("eyeOff_P.png"));
    EXPECT_NE(picture("eyeOff_D.png"), picture("eyeOn_D.png"));
}

// The second number of the output shows how much work was done. Changing the size of "two" redraws
// that one alone, and removing the line of "one" draws nothing but deletes its old picture.
TEST_F(PictureBook, OnlyChangedLinesAreDrawnAgain)
{
    write("a.txt", "one 10x10 icon dot\ntwo 10x10 icon dot\n");
    EXPECT_EQ(run(), "pictures: 2, drawn now: 2\n");
    EXPECT_EQ(run(), "pictures: 2, drawn now: 0\n");
    write("a.txt", "one 10x10 icon dot\ntwo 12x10 icon dot\n");
    EXPECT_EQ(run(), "pictures: 2, drawn now: 1\n");
    write("a.txt", "two 12x10 icon dot\n");
    EXPECT_EQ(run(), "pictures: 1, drawn now: 0\n");
    EXPECT_EQ(made("game"), std::set<std::string>{"two@2x.png"});
}

// The percent sign stands for the part of the sheet's name in braces, so Crowd_8 gets the frames
// 8_W_01 and 8_W_02. The second starts at 32, after the 30 pixels of the first and a gap of 2. A
// dotted key such as totalFrame.W ends up in a dictionary of its own.
TEST_F(PictureBook, ASheetListsItsFrames)
{
    write("a.txt",
          "@sheet Crowd_{7,8} framerate=5 totalFrame.W=2\n"
          "%_W_{01-02}  30x20  icon dot\n");
    run();
    ASSERT_TRUE(good_);
    auto sheet = list("Crowd_8.plist");
    ASSERT_TRUE(sheet);
    EXPECT_EQ(sheet->text("framerate"), "5");
    EXPECT_EQ(sheet->dictionary("totalFrame")->text("W"), "2");
    ASSERT_EQ(sheet->dictionary("frames")->count(), 2);
    EXPECT_EQ(sheet->dictionary("frames")->dictionary("8_W_02")->text("frame"), "{{32,0},{30,20}}");
}

// An object must stand on its tiles: the lower corner of its picture lies 22 below the top corner of its
// lowest tile.
TEST_F(PictureBook, ObjectsInTheTownStandOnTheirTiles)
{
    write("a.txt", "7.png 3x1^40 object dot noshade\n");
    run();
    ASSERT_TRUE(good_);
    auto offsets = list("Object_OffsetLoc.plist");
    ASSERT_TRUE(offsets && offsets->dictionary("7"));
    // The four half tiles are 3 + 1 for a footprint of 3x1. The height is then 44 + 40 + 8 = 92,
    // and the expected y is 46 - 4 - 22 = 20.
    const int height = 4 * 11 + 40 + 2 * 4;  // four half tiles, the object above them, and the margins
    EXPECT_EQ(offsets->dictionary("7")->text("x"), "-22");
    EXPECT_EQ(offsets->dictionary("7")->text("y"), std::to_string(height / 2 - 4 - 22));
}

TEST_F(PictureBook, PicturesWithACaptionAlsoGetAJapaneseVersion)
{
    // An entry with nothing after the equals sign says that the caption stays the same in
    // Japanese, so "ok" gets no JP_ picture. "wanted" is drawn with the Japanese text directly and
    // serves as the pattern for JP_take_D.
    write("captions/table.txt", "\"Take it\" 受け取る\nOK =\n");
    write("a.txt",
          "take_{D,P}  90x40  button text=\"Take it\"\n"
          "title       90x40  heading \"Take it\"\n"
          "ok          90x40  button text=OK\n"
          "wanted      90x40  button text=受け取る\n");
    run();
    ASSERT_TRUE(good_);
    EXPECT_EQ(made("game"), (std::set<std::string>{"take_D@2x.png", "take_P@2x.png", "title@2x.png",
                                                   "ok@2x.png", "wanted@2x.png", "JP_take_D@2x.png",
                                                   "JP_take_P@2x.png", "JP_title@2x.png"}));
    EXPECT_EQ(engine::Files::shared().read(folder_ + "made/game/JP_take_D@2x.png"),
              engine::Files::shared().read(folder_ + "made/game/wanted@2x.png"));
}

TEST_F(PictureBook, ACaptionWithoutAJapaneseTextIsReported)
{
    write("captions/table.txt", "OK =\n");
    write("a.txt", "ok 90x40 button text=OK\nseven 90x40 button text=7\nsell_{D,P} 90x40 button text=Sell\n");
    // A caption that is just a number needs no entry, and "Sell" is reported once although its
    // line makes two pictures. The whole output is compared, so any further complaint fails the
    // test.
    EXPECT_EQ(run("--captions " + folder_ + "book"), "draw_pictures: captions/table.txt is not complete:\n" +
                                                         folder_ +
                                                         "book/a.txt:3: no Japanese for \"Sell\"\n\n");
    EXPECT_FALSE(good_);
}

// Checks the app's real book instead of the small one from SetUp().
TEST_F(PictureBook, EveryCaptionOfTheAppHasAJapaneseText)
{
    EXPECT_EQ(run("--captions " + testkit::quoted(testkit::sourceFolder() + "/assets/pictures")), "");
    EXPECT_TRUE(good_);
}

TEST_F(PictureBook, AnObjectThatDoesntFitItsPictureIsRefused)
{
    // The flag says whether the object fits. Both the message and the exit status must agree with
    // it, so a warning without a failure isn't enough.
    const std::pair<const char*, bool> kCases[] = {
        {"7.png 2x2^50 object hut\n", true},
        {"7.png 2x2^20 object hut\n", false},        // too tall
        {"7.png 1x1^90 object hut\n", false},        // too wide
        {"7.png 1x1^90 tree dot size=70\n", false},  // a flat drawing can't be that large
    };
    for (const auto& [book, fits] : kCases) {
        write("a.txt", book);
        EXPECT_EQ(run().find("a.txt:1: 7.png: runs into the edge") == std::string::npos, fits) << book;
        EXPECT_EQ(good_, fits) << book;
    }
}

// A mistake in a value is reported where the value is used: cheese is given in a.txt, but the
// complaint names the line of small.txt that builds the house with $m.
TEST_F(PictureBook, ErrorsNameTheFileAndTheLine)
{
    const std::pair<const char*, const char*> kCases[] = {
        {"good 10x10 icon dot\nbad 10 icon dot\n", "a.txt:2: no size: 10"},
        {"bad 10x10 iron dot\n", "a.txt:1: no such recipe: iron"},
        {"bad 10x10 icon spot\n", "a.txt:1: bad@2x.png: no such drawing: spot"},
        {"bad 10x10 icon dot\nbad 10x10 icon dot\n", "a.txt:2: drawn twice: bad@2x.png"},
        {"bad 10x10 icon dot c=rouge\n", "no such colour: rouge"},
        {"7.png 2x2^60 object hut m=cheese\n", "small.txt:4: no such material: cheese"},
    };
    for (const auto& [book, complaint] : kCases) {
        write("a.txt", book);
        EXPECT_NE(run().find(complaint), std::string::npos) << book;
        EXPECT_FALSE(good_) << book;
    }
}

}  // namespace
