/*
 * Checks how texts are measured, broken into lines, aligned, drawn and outlined in several
 * scripts. `breakLines` yields lines of glyphs with their widths, `measureText` the size of the
 * whole text, and `inkOf` the area that the glyphs really cover. Tests often use one of them to
 * set up or check another, for example by making a box slightly wider than a measured line.
 * Several expected numbers depend on the fonts named here, so another font may need other numbers.
 * Small tolerances allow for glyphs that reach a little beyond their line.
 */
#include "engine/scene/Label.h"

#include <gtest/gtest.h>

#include "Pictures.h"
#include "engine/graphics/Font.h"
#include "kit/Game.h"

using namespace engine;

namespace {

class LabelTest : public testing::Test {
protected:
    testkit::World world;
};

const char* const kThai = "NotoSansThai-Bold.ttf";

// A width of 0 means no box: the text then breaks only at its own line ends.
TextStyle sized(float size, float width = 0)
{
    TextStyle style;
    style.size = size;
    style.box.width = width;
    return style;
}

// The first and the last column of an image with visible pixels.
std::pair<int, int> seen(const Ref<Image>& image)
{
    // An image without visible pixels gives {width, -1}, so `first` is then greater than `last`.
    int first = image->width(), last = -1;
    for (int y = 0; y < image->height(); ++y) {
        for (int x = 0; x < image->width(); ++x) {
            if (image->pixel(x, y)[3] == 0) continue;
            first = std::min(first, x);
            last = std::max(last, x);
        }
    }
    return {first, last};
}

}  // namespace

TEST_F(LabelTest, ALabelIsAsHighAsItsLines)
{
    // An empty text still takes one line, and "\r\n", "\r" and "\n" each count as one line end.
    // Signs that the font lacks and invalid bytes must not change the height.
    const std::pair<const char*, int> cases[] = {
        {"one", 1},
        {"", 1},
        {" ", 1},
        {"a\nb", 2},
        {"a\r\nb\rc", 3},
        {"a\n\nb", 3},
        {"no sign for this: \xF0\x9F\x90\xA3 \xFF", 1},
    };
    for (auto& [text, lines] : cases) {
        for (float size : {12.0f, 24.0f, 26.0f, 56.0f})
            EXPECT_EQ(measureText(text, sized(size)).height, size * float(lines)) << text;
    }
    EXPECT_EQ(measureText("").width, 0);
    EXPECT_GT(measureText("wider").width, measureText("wide").width);
    EXPECT_EQ(measureText("a\tb").width, measureText("a b").width);
    // The literal is split because "\x7fa" would be read as one longer hexadecimal number. The
    // control characters and the empty first line add no width.
    EXPECT_EQ(measureText("\r\n\x01\x7f"
                          "a")
                  .width,
              measureText("a").width);

    auto label = make<Label>("short", sized(24));
    const float width = label->getContentSize().width;
    label->setString("much longer");
    EXPECT_GT(label->getContentSize().width, width);
    TextStyle boxed = sized(20, 300);
    boxed.box.height = 90;
    label->setStyle(boxed);
    // With both box sides set, the box alone decides the label's size, whatever the text.
    EXPECT_EQ(label->getContentSize(), (Size{300, 90}));
}

TEST_F(LabelTest, LinesBreakOnlyWhereTheScriptAllowsIt)
{
    struct Case {
        const char* text;
        float width;
        int lines;
        const char* font = "SourceHanSansK-Bold.otf";
    };
    const Case cases[] = {
        {"Seeds grow by night", 150, 2},
        {"Seeds grow by night", 1000, 1},
        {"Incomprehensibilities", 100, 3},  // a word longer than the box is cut anywhere
        {"마을에 오신 것을 환영합니다", 150, 2},
        {"欢迎来到你的新村庄请收获小麦", 24 * 0.9f * 5 + 1, 3},  // five characters fit on a line
        {"ようこそ、あたらしい村へ。", 24 * 0.9f * 4 + 1, 4},
        {"ยินดีต้อนรับสู่หมู่บ้านของคุณ", 90, 4, kThai},
        {"", 100, 1},
    };
    for (const Case& c : cases) {
        TextStyle style = sized(24, c.width);
        style.font = c.font;
        const auto lines = breakLines(c.text, style);
        EXPECT_EQ(int(lines.size()), c.lines) << c.text;
        for (const TextLine& line : lines) EXPECT_LE(line.width, c.width + 2) << c.text;
        // Comparing pointers is enough because the Thai case stores `kThai` itself. Its four lines
        // measure 24 + 3 * 27.6 = 106.8.
        const float between = c.font == kThai ? 24 * 1.15f : 24;  // room for tone marks
        EXPECT_EQ(measureText(c.text, style), (Size{c.width, 24 + between * float(c.lines - 1)}));
    }
}

// Each text is joined from two parts, and the break is expected exactly between them.
TEST_F(LabelTest, ThaiLinesBreakBetweenWords)
{
    TextStyle style = sized(24);
    style.font = kThai;
    const std::pair<std::string, std::string> cases[] = {
        {"แตะแปลงที่สุกแล้ว", "เพื่อเก็บเกี่ยว"}, {"เลือก", "จำนวน"}, {"คุณมีทอง", " 1,200 เหรียญ"},
        {"ยินดีต้อนรับสู่", "Tillhaven"},      {"ซื้อ", "ต่าง ๆ"},   {"เปิด", "(สวนผลไม้)"}};
    for (auto& [first, rest] : cases) {
        const auto whole = breakLines(first, style).front();
        // The box has some room beyond the first part. The characters that would fit there must
        // still move to the next line, because they belong to an unfinished word.
        for (float further : {2.0f, 10.0f, 30.0f}) {
            TextStyle boxed = style;
            boxed.box.width = whole.width + further;
            EXPECT_EQ(breakLines(first + rest, boxed).front().glyphs.size(), whole.glyphs.size())
                << first + rest;
        }
    }
    style.box.width = 1;
    // A box of width 1 forces a break wherever one is possible. The eight characters form five
    // groups, each of which stays whole.
    EXPECT_EQ(breakLines("จำนวนที่", style).size(), 5u) << "vowels and tone marks stay with their consonant";
}

TEST_F(LabelTest, JapaneseLinesBeginWithAPhraseIfThatNeedsNoFurtherLine)
{
    const std::tuple<const char*, int, size_t> cases[] = {
        {"テーマパークは時間短縮できません。", 13, 7},
        {"毎日来るとプレゼントがもらえます。", 12, 5},
        {"その人のお手伝いで増えます。", 10, 9},
        {"これはひらがなだけのながいぶんしょうです。", 11, 12}};
    // A box for 11 is 266 wide and holds twelve characters of 21.6. The last text is all hiragana
    // and fills its line with these twelve, while the others break earlier, where the next phrase
    // begins with kanji or katakana.
    for (auto& [text, room, first] : cases) {
        const auto lines = breakLines(text, sized(24, 24 * float(room) + 2));
        EXPECT_EQ(lines.size(), 2u) << text;
        EXPECT_EQ(lines.front().glyphs.size(), first) << text;
    }
}

TEST_F(LabelTest, TextsOfEveryScriptFitTheirLine)
{
    const std::pair<const char*, const char*> texts[] = {{"Tiger (gjpqy) 0123", ""},
                                                         {"마을 농장 획득", ""},
                                                         {"简体中文繁體國語", ""},
                                                         {"日本語テキスト", ""},
                                                         {"ภาษาไทย น้ำ ที่ ปู่", kThai}};
    for (auto& [text, font] : texts) {
        for (float size = 12; size <= 56; size += 4) {
            TextStyle style = sized(size);
            if (*font) style.font = font;
            const auto lines = breakLines(text, style);
            const Ink ink = inkOf(lines, style, lines[0].width);
            // Thai vowels and tone marks may reach further out, by 7 pixels at size 56.
            const float marks = *font ? size / 8 : 0;
            EXPECT_GE(ink.top, -2 - marks) << text << size;
            EXPECT_LE(ink.top + ink.height, size + 2 + size / 25 + marks) << text << size;
        }
    }
}

TEST_F(LabelTest, EveryEuropeanLetterIsOneGlyph)
{
    for (const char* text : {"ąćęłńóśźż", "čďěňřšťůž", "őű", "ğışİ", "ășțâî", "ģķļņ", "ŵŷ"}) {
        const auto glyphs = breakLines(text, sized(24)).front().glyphs;
        // An accented letter must not fall apart into a base letter and a separate accent.
        EXPECT_EQ(int(glyphs.size()), characterCount(text)) << text;
        // Glyph 0 is the sign a font shows for characters it doesn't have.
        for (auto& glyph : glyphs) EXPECT_NE(glyph.index, 0u) << text;
    }
}

TEST_F(LabelTest, ThaiToneMarksStayClearOfTheLineAbove)
{
    for (float size = 12; size <= 56; size += 4) {
        TextStyle style = sized(size);
        style.font = kThai;
        const auto lines = breakLines("ปู่ปู่\nที่ที่", style);
        // If the marks of the two lines overlapped, the ink of both together would be lower than
        // the sum of the single heights. Two pixels of overlap are tolerated.
        const Ink both = inkOf(lines, style, lines[0].width),
                  above = inkOf({lines[0]}, style, lines[0].width),
                  below = inkOf({lines[1]}, style, lines[0].width);
        EXPECT_GE(both.height, above.height + below.height - 2) << size;
    }
}

TEST_F(LabelTest, ATextIsAlignedWithinItsBox)
{
    // The numbers are the columns of the 200 wide box between which the visible pixels must lie.
    const std::tuple<Align, int, int> cases[] = {
        {Align::Left, 0, 60}, {Align::Centre, 70, 130}, {Align::Right, 140, 200}};
    for (auto [align, from, to] : cases) {
        TextStyle style = sized(24, 200);
        style.align = align;
        style.box.height = 100;
        auto label = make<Label>("mm", style);
        label->setAnchorPoint({0, 0});
        label->setColor({255, 0, 0});
        auto shot = drawNode(label, {200, 100});
        auto [first, last] = seen(shot);
        EXPECT_GE(first, from);
        EXPECT_LE(last, to);
        EXPECT_GT(last, first + 20);
        int reds = 0;
        for (int y = 0; y < 24; ++y) reds += at(shot, (first + last) / 2 - 9, y) == kRed;
        for (int y = 30; y < 100; ++y)
            EXPECT_EQ(at(shot, (first + last) / 2, y), kNone);  // at the top of the box
    }
}

TEST_F(LabelTest, OutlinedTextsHaveTheirExactSize)
{
    const char* const texts[] = {"1", "12", "Harvest", "획득", "ที่", "", "two\nlines"};
    for (const char* text : texts) {
        for (float size : {22.0f, 25.0f}) {
            for (int outline : {2, 3, 4}) {
                const Size plain = measureText(text, sized(size));
                const auto image = outlinedText(text, sized(size), kWhite, kBlack, float(outline));
                ASSERT_TRUE(image);
                // The length is cut to a whole number, the outline is added on both sides, and an
                // odd length gets 2 more. With an outline of 3, a length of 37.6 gives 37 + 6 + 2
                // = 45, but 38 gives 44. Sizes 22 and 25 cover even and odd heights.
                auto side = [&](float length) {
                    return int(length) + 2 * outline + (int(length) % 2 == 1 ? 2 : 0);
                };
                EXPECT_EQ(image->width(), side(plain.width)) << text;
                EXPECT_EQ(image->height(), side(plain.height)) << text;
            }
        }
    }
}

TEST_F(LabelTest, OutlinesLieAroundTheLetters)
{
    const auto image = outlinedText("I", sized(40), {255, 0, 0}, {0, 0, 255}, 3);
    const int middle = image->height() / 2;
    std::string row;
    // Walks along the middle row and notes each change of colour once. Blended edge pixels are
    // left out, so the result doesn't depend on the thickness of the strokes.
    for (int x = 0; x < image->width(); ++x) {
        const Pixel p = at(image, x, middle);
        const char sign = p == kRed ? 'r' : p == kBlue ? 'b' : p.a == 0 ? '.' : '+';
        if (sign != '+' && (row.empty() || row.back() != sign)) row += sign;
    }
    EXPECT_EQ(row, ".brb.");
    // The same input must give the same picture, byte for byte.
    EXPECT_EQ(image->pixels(), outlinedText("I", sized(40), {255, 0, 0}, {0, 0, 255}, 3)->pixels());
}

TEST_F(LabelTest, AMissingFontIsReplacedByTheDefaultFont)
{
    TextStyle style = sized(24);
    style.font = "nowhere.ttf";
    EXPECT_GT(measureText("text", style).width, 20);
    EXPECT_TRUE(outlinedText("text", style, kWhite, kBlack, 2));
    // This file exists but holds no font, so the replacement must also work when loading fails,
    // not only when the file is missing.
    style.font = world.writeFile("broken.ttf", "no font at all");
    EXPECT_GT(measureText("text", style).width, 20);
}
