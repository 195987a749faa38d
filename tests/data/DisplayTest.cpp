/*
 * Checks the helpers that turn data into what the player sees and hears: remaining times,
 * versions, fitted sizes, grouped digits, labels, icons and sounds. Every test gets a new fixture,
 * whose Player sets up the surroundings, and then calls the helpers directly. The test of
 * remaining times installs a string table first, and the sound test reads back the record that
 * Audio keeps.
 */
#include <gtest/gtest.h>

#include "data/util/SoundUtil.h"
#include "data/util/Util.h"
#include "engine/io/Audio.h"
#include "engine/io/Files.h"
#include "engine/scene/Sprite.h"
#include "kit/Player.h"

namespace {

class Display : public testing::Test {
protected:
    void texts(const std::string& lines)
    {
        // The table has to be written before the installation is completed, so that the new texts
        // are there when it finishes.
        player.writeFile("assets/en_StringTable.strings", lines);
        dataManager()->completeInstallAssets();
    }
    testkit::Player player;
};

TEST_F(Display, TheTimeLeftIsShownInItsLargestUnit)
{
    texts("\"0310\" = \"%dd\";\n\"0311\" = \"%dh\";\n\"0312\" = \"%dm\";\n\"0313\" = \"%ds\";\n");
    // Each row holds the seconds left, the expected unit number and the expected text. The values
    // lie around the changes of unit: 59 is still seconds, 60 is one minute. Smaller units are cut
    // off, so 90061, a day, an hour, a minute and a second, shows 1d. The last row needs 64 bits:
    // 2^40 / 86400 gives 12725829 whole days.
    struct {
        int64_t left;
        int unit;
        const char* text;
    } cases[] = {{-1, 0, ""},       {0, 0, ""},       {59, 1, "59s"},
                 {60, 2, "1m"},     {3599, 2, "59m"}, {3600, 3, "1h"},
                 {86399, 3, "23h"}, {90061, 4, "1d"}, {int64_t(1) << 40, 4, "12725829d"}};
    for (auto& [left, unit, text] : cases) {
        EXPECT_EQ(Util::remainTime(1000, 1000 + left), unit) << left;
        EXPECT_EQ(Util::remainTimeString(1000, 1000 + left), text);
    }
}

TEST_F(Display, VersionsAreParsed)
{
    std::pair<const char*, Version> cases[] = {
        {"1.2.3.4", {1, 2, 3, 4}}, {"1.2", {1, 2, 2, 2}}, {"", {}}, {"1.2.3.4.5", {1, 2, 3, 4}}};
    for (auto& [text, version] : cases) EXPECT_TRUE(getVersion(text) == version) << text;
    // Parts are compared as numbers; as texts, 1.10 would come before 1.9.9.
    EXPECT_TRUE(getVersion("1.10") > getVersion("1.9.9"));
}

TEST_F(Display, SizesAreScaledToFit)
{
    EXPECT_EQ(getModifySize({200, 100}, {100, 100}), (Size{100, 50}));
    EXPECT_EQ(getModifySize({200, 400}, {100, 100}), (Size{50, 100}));
    // getModifySize() only shrinks, while getModifySizeRatio() enlarges too: 20x10 grows by the
    // smaller of 100/20 and 100/10, so by 5, to 100x50.
    EXPECT_EQ(getModifySize({20, 10}, {100, 100}), (Size{20, 10}));
    EXPECT_EQ(getModifySizeRatio({20, 10}, {100, 100}), (Size{100, 50}));
    EXPECT_EQ(getModifySizeRatio({10, 20}, {100, 100}), (Size{50, 100}));
}

TEST_F(Display, SmallAmountsAreFormattedWithoutThePlatform)
{
    EXPECT_EQ(getCurrencyFormat(-999), "-999");
    EXPECT_EQ(getCurrencyFormat(0), "0");
}

TEST_F(Display, DigitsAreGroupedByThree)
{
    for (auto [digits, grouped] :
         {std::pair{"", ""}, {"1", "1"}, {"123", "123"}, {"1234", "1,234"}, {"1234567", "1,234,567"}})
        EXPECT_EQ(comma_to_num(digits), grouped);
}

TEST_F(Display, TheFileHoldsAllPartsOfADownloadInOrder)
{
    const std::string path = player.folder() + "part";
    FILE* file = std::fopen(path.c_str(), "wb");
    // The arguments follow fwrite(): 3 items of 2 bytes write six characters, and the result
    // counts items, not bytes.
    EXPECT_EQ(write_file_data("abcdef", 2, 3, file), 3u);
    EXPECT_EQ(write_file_data("gh", 1, 2, file), 2u);
    // Closing flushes the buffered bytes, without which the read below could miss them.
    std::fclose(file);
    EXPECT_EQ(Files::shared().read(path), "abcdefgh");
    EXPECT_EQ(write_file_data("ab", 1, 2, nullptr), 0u);
}

TEST_F(Display, LabelsArePlacedFromTheTopLeft)
{
    // The given y counts down from the top, so 20 becomes 620, and anchor (0, 1) pins the label's
    // top left corner there. The height of 5 is too small for the text and is raised to 24.
    auto label = createLabel({10, 20, 200, 5}, kBlack, Align::Centre, "text", 24);
    EXPECT_EQ(label->getPosition(), (Point{10, 620}));
    EXPECT_EQ(label->getAnchorPoint(), (Point{0, 1}));
    EXPECT_EQ(label->getContentSize(), (Size{200, 24}));
    // This variant takes the position over as it is, without turning y round.
    EXPECT_EQ(_createLabel({10, 20, 200, 50}, kBlack, Align::Left, "text", 24)->getPosition(),
              (Point{10, 20}));
    Size measured = createLabelA({0, 0, 500, 50}, kBlack, Align::Left, "text", 24)->getContentSize();
    EXPECT_LT(measured.width, 100);
    EXPECT_EQ(measured.height, 24);
}

TEST_F(Display, OutlinedTextsAreCachedUntilRefreshed)
{
    auto label = [](Color color, bool refresh) {
        return Util::createOutLineLabel("12", "", 24, color, 2, kBlack, Align::Left, Size{40, 30}, refresh);
    };
    auto white = label(kWhite, false);
    // The outline of 2 is added on both sides: 40 + 2 * 2 = 44 and 30 + 2 * 2 = 34.
    EXPECT_EQ(white->getContentSize(), (Size{44, 34}));
    // The colour doesn't tell cached texts apart: asking for red without a refresh returns the
    // texture made for white. As white is still held, a new texture can't turn up at the same
    // address.
    EXPECT_EQ(label({255, 0, 0}, false)->getTexture(), white->getTexture());
    EXPECT_NE(label({255, 0, 0}, true)->getTexture(), white->getTexture());
}

TEST_F(Display, AMissingPictureGivesNull)
{
    EXPECT_FALSE(createIcon(17, {}));
    EXPECT_FALSE(Util::DoConvertToGrayscale("missing.png", 0, "key"));
    // Unlike the two calls above, this one returns an empty list rather than null.
    EXPECT_EQ(Util::getSpriteFrameList("missing_%02d.png")->count(), 0);
}

// --- Sounds

TEST_F(Display, SoundsFollowTheirSwitches)
{
    auto* data = dataManager();
    SoundUtil::playSound("UI_click");
    SoundUtil::playBGM("BGM");
    EXPECT_EQ(Audio::shared().takeRecord(),
              (std::vector<std::string>{"effect UI_click.ogg", "music BGM.ogg"}));
    Audio::shared().endFrame();  // a repeat within one frame would be ignored
    data->setEffMode(false);
    data->setBGMMode(false);
    SoundUtil::playSound("UI_click");
    SoundUtil::playEffect("UI_click");
    // Switching the music off doesn't end what is already playing. It takes stopBGM(), after which
    // playBGM() starts nothing.
    EXPECT_TRUE(Audio::shared().isMusicPlaying());
    SoundUtil::stopBGM();
    SoundUtil::playBGM("BGM");
    EXPECT_FALSE(Audio::shared().isMusicPlaying());
    EXPECT_EQ(Audio::shared().takeRecord(), (std::vector<std::string>{"effect UI_click.ogg"}));
}

}  // namespace
