/*
 * Runs the settings, the feature limits and the game's texts against real files in the folder of a
 * test world. The settings write their defaults when they are created without a usable file, and a
 * later instance reads back what an earlier one stored. The tests compare both the getters and the
 * raw file, as some getters write to it. The text tests load a file per language and check how its
 * escapes are converted.
 */
#include <gtest/gtest.h>
#include <sys/stat.h>

#include "data/codes/texts/Start.h"
#include "data/files/AESUtil.h"
#include "data/store/FuncLimit.h"
#include "data/store/KDSettings.h"
#include "data/text/DefineStrings.h"
#include "data/text/StringTable.h"
#include "engine/io/Files.h"
#include "kit/Game.h"

namespace {

using namespace engine;

class Settings : public testing::Test {
protected:
    // Reads the file afresh on each call; it must exist, as the result is dereferenced unchecked.
    std::string file() const { return *Files::shared().read(world.folder() + "assets/setting"); }
    testkit::World world;
};

TEST_F(Settings, NewSettingsHaveDefaultValues)
{
    KDSettings settings;
    EXPECT_EQ(
        file(),
        R"({"init":"0","tut_step":"0","daily_date":"0","npc_update":"0","notice_date":"0","bgm":"1",)"
        R"("effect":"1","agreement":"0","version":"1.0.0.0","gift_order_id":"0","gift_fuid":"0","guest_id":"",)"
        R"("guestmode":"0","auto_login":"0","language":"0","gamedataVersion":"1.0.0.0"})");
    struct stat info;
    ASSERT_EQ(stat((world.folder() + "assets/setting").c_str(), &info), 0);
    EXPECT_EQ(info.st_mode & 0777, 0600u);  // the file holds the guest's id, which is enough to log in
}

TEST_F(Settings, SettingsOutliveTheRun)
{
    {
        // The block ends the first instance, so the values below can only come from the file.
        KDSettings settings;
        settings.setInit();
        settings.setTutorialStep(7);
        // The quote and the line break must be escaped in the file, of which only the first line
        // is read.
        settings.setGuestId("gu\"est\n");
        settings.setBGMMode(false);
        settings.setNPCTownVisit(false);
        // For this order 7 is out of range and reads back as 1, while the favourites' order below
        // keeps its 5.
        settings.setSortAllStatus(7);
        settings.setSortFavoriteStatus(5);
    }
    KDSettings settings;
    // isInit() is true while the file holds "init":"0", so setInit() turns it to false.
    EXPECT_FALSE(settings.isInit());
    EXPECT_EQ(settings.getTutorialStep(), 7);
    EXPECT_EQ(settings.getGuestId(), "gu\"est\n");
    EXPECT_FALSE(settings.getBGMMode());
    EXPECT_TRUE(settings.isNPCUpdated());  // setNPCTownVisit ignores its argument
    EXPECT_EQ(settings.getSortAllStatus(), 1);
    EXPECT_EQ(settings.getSortFavoriteStatus(), 5);
}

TEST_F(Settings, ValuesMissingInOlderFilesGetDefaults)
{
    world.writeFile("assets/setting", "{\"init\":1}\n{\"init\":0}\n");  // only the first line counts
    KDSettings settings;
    EXPECT_FALSE(settings.isInit());
    EXPECT_TRUE(settings.getBGMMode() && settings.getEffMode() && settings.getGlobalNoticeAlways());
    EXPECT_TRUE(settings.isNewAccount());
    EXPECT_FALSE(settings.getInitLanguage() || settings.isGuestMode() || settings.getAutoLogin());
    EXPECT_EQ(settings.getVersion(), "1.0.0.0");
    EXPECT_EQ(settings.getDailyDate(), 0);  // without the key, the date isn't set
    // Reading values that have defaults has left the file alone so far.
    EXPECT_EQ(file(), "{\"init\":1}\n{\"init\":0}\n");
    // These two getters store the default they return, which rewrites the whole file: the second
    // line goes and the number 1 becomes the text "1".
    EXPECT_TRUE(settings.getAlaramStatus());
    EXPECT_EQ(settings.getSortFavoriteStatus(), 1);
    EXPECT_EQ(file(), R"({"init":"1","alarm":"1","SortFavorite":"1"})");
}

TEST_F(Settings, TheDailyDateIsSetWhenItIsFirstRead)
{
    KDSettings settings;
    world.setClock(1'700'000'000);
    // New settings hold a date of "0", which the first read replaces with the present time; later
    // reads keep it.
    EXPECT_EQ(settings.getDailyDate(), 1'700'000'000);
    world.setClock(1'700'000'100);
    EXPECT_EQ(settings.getDailyDate(), 1'700'000'000);
    EXPECT_EQ(settings.getTapJoyDailyDate(), 0);
}

TEST_F(Settings, AnUnreadableSettingsFileIsReplaced)
{
    // An empty file, JSON that is cut off, and an empty first line before a valid second one.
    for (const char* damaged : {"", "{\"init\":", "\n{\"init\":\"1\"}"}) {
        world.writeFile("assets/setting", damaged);
        EXPECT_TRUE(KDSettings().isInit());
        // The 11 characters reach just past the value of init.
        EXPECT_EQ(file().substr(0, 11), "{\"init\":\"0\"");
    }
}

TEST_F(Settings, UnfinishedPurchasesAreKept)
{
    KDSettings settings;
    EXPECT_EQ(settings.getConsumeUnfinished(), "");
    // The order b is made ready twice, yet finishing it once is enough to get to c.
    for (const char* order : {"a", "b", "b", "c"}) settings.setConsumeReady(order);
    EXPECT_EQ(KDSettings().getConsumeUnfinished(), "a");
    settings.setConsumeFinished("a");
    settings.setConsumeFinished("b");
    EXPECT_EQ(settings.getConsumeUnfinished(), "c");
    settings.setConsumeFinished("c");
    EXPECT_EQ(settings.getConsumeUnfinished(), "");
    settings.setConsumeReady("");
    settings.setConsumeReady("d");
    // The empty order comes first and gives "". That read also takes it off the list, so the next
    // one gives d.
    EXPECT_EQ(settings.getConsumeUnfinished(), "");
    EXPECT_EQ(settings.getConsumeUnfinished(), "d");
}

TEST_F(Settings, FeatureLimitsAreStoredEncrypted)
{
    std::string path = world.folder() + "assets/imxnvssflw";
    auto content = [&] { return AESUtil().getDecryptWithRandomKey(*Files::shared().read(path)); };
    FuncLimit first;
    // Creating the limits has already written the encrypted defaults.
    EXPECT_EQ(content(), R"({"cook_system":"0"})");
    // The limit is a number here and is read as text; the line after the encrypted one does no
    // harm.
    world.writeFile("assets/imxnvssflw",
                    AESUtil().getEncryptWithRandomKey(R"({"cook_system": 1, "x": "y"})") + "\nrest");
    EXPECT_EQ(FuncLimit().getLimits()->text("cook_system"), "1");
    world.writeFile("assets/imxnvssflw", "damaged");
    EXPECT_EQ(FuncLimit().getLimits()->text("cook_system"), "0");
    EXPECT_EQ(content(), R"({"cook_system":"0"})");
}

// --- Texts

TEST_F(Settings, MessagesAreReadInTheGamesLanguage)
{
    Files::shared().setAppFolder(world.folder());
    // Comments and blank lines are skipped. A value runs to the last quote of its line, so the
    // inner quotes in D012 stay and its semicolon may be left out.
    world.writeFile("en_definestring.thd",
                    "// a comment\r\n\r\n\"D011\" = \"Hello %@\\nWorld\\!\";\r\n\"D012\" = \"a=b \"c\"\"");
    // When a key is repeated, the later text wins.
    world.writeFile("kr_definestring.thd", "\"D011\" = \"안녕\";\n\"D011\" = \"안녕하세요\";");
    DefineStrings messages(11);
    EXPECT_EQ(messages.getDefineString(StartText::kLoggedOut), "a=b \"c\"");
    EXPECT_EQ(messages.getDefineString(StartText::kNoConnection), "Hello %s\r\nWorld!");
    EXPECT_EQ(messages.getDefineString(StartText::kLogInAgain), "");
    messages.setLanguageString(5);
    EXPECT_EQ(messages.getDefineString(StartText::kNoConnection), "안녕하세요");
    // Changing the language drops the earlier texts; D012 doesn't fall back to English.
    EXPECT_EQ(messages.getDefineString(StartText::kLoggedOut), "");
    messages.setLanguageString(3);
    // Language 3 has no file here, so no text is left.
    EXPECT_EQ(messages.getDefineString(StartText::kNoConnection), "");
}

TEST_F(Settings, BackslashesInTextsAreConverted)
{
    // "%@" becomes "%s", a backslash with n becomes a carriage return and line feed, and other
    // backslashes are dropped.
    EXPECT_EQ(shownText("Hello %@\\nWorld\\!"), "Hello %s\r\nWorld!");
}

}  // namespace
