/*
 * Checks the texts shown to the player: reading the language tables, names by id, changing the
 * language and times in words. A Texts world writes tables into the assets folder, load() then
 * makes the data manager read them, and the tests look texts up by key. Tables must therefore be
 * written before load(). An unknown text is an empty string rather than an error.
 */
#include <gtest/gtest.h>

#include "data/codes/texts/Players.h"
#include "data/store/DataManager.h"
#include "data/text/LocaleLanguageManager.h"
#include "kit/Game.h"

namespace {

// A test world with text tables, whose lines are given as "key=value".
class Texts : public testkit::World {
public:
    explicit Texts(const std::string& language = "en_") : language_(language) { dataManager()->setInit(); }
    // With the default language, StringTable.strings becomes assets/en_StringTable.strings.
    void table(const std::string& name, const std::string& lines) const
    {
        writeFile("assets/" + language_ + name, lines);
    }
    // Static, so that a world without any tables can be loaded as well.
    static DataManager* load()
    {
        dataManager()->completeInstallAssets();
        return dataManager();
    }

private:
    std::string language_;
};

TEST(LocaleTexts, TextsAreReadFromLinesOfKeyAndValue)
{
    Texts texts;
    texts.table(
        "StringTable.strings",
        "// no quotes here\n\n\"0423\" = \"Hello %@\\nWorld\";\r\n\"0001\"=\"Say \"hi\" = now\"\n\"0002\" = "
        "\"old\";\n\"0002\" = \"new\"");
    texts.table("LoadingTipTable.strings", "\"1\" = \"one\";\n\"2\" = \"two\";");
    auto* data = texts.load();
    // Looked up twice, since %@ and the line break must give the same result each time.
    for (int look = 0; look < 2; ++look)
        EXPECT_EQ(data->getLocaleString(Text::kProposalsReceived), "Hello %s\r\nWorld");
    EXPECT_EQ(data->getLocaleString("0001"), "Say \"hi\" = now");
    EXPECT_EQ(data->getLocaleString("0002"), "new");
    EXPECT_EQ(data->getLocaleString("9999"), "");
    EXPECT_EQ(data->getLocaleTip("2"), "two");
    // Random numbers wrap at the two tips: 5 % 2 is 1, the second tip, and 2 % 2 is 0, the first.
    texts.setRandom({5, 2});
    EXPECT_EQ(data->getRandomLocaleTip(), "two");
    EXPECT_EQ(data->getRandomLocaleTip(), "one");
}

TEST(LocaleTexts, NamesComeFromSeveralTables)
{
    Texts texts;
    texts.table("CropNameTable.strings", "\"r14\" = \"Wheat\";\n\"r15\" = \"Corn\";");
    // Number 14 stands in both tables, and the shed name wins.
    texts.table("ShedNameTable.strings", "\"r14\" = \"Mill\";");
    texts.writeFile("assets/CashProductIDTable.strings", "\"r41007\" = \"Seeds\";");
    texts.table("VillagerStringTable.plist",
                "<plist><dict><key>7</key><dict><key>name</key><string>Ada</string></dict></dict></plist>");
    auto* data = texts.load();
    EXPECT_EQ(data->getLocaleItemName(14), "Mill");
    EXPECT_EQ(data->getLocaleItemName(15), "Corn");
    EXPECT_EQ(data->getLocaleItemName(41007), "Seeds");
    EXPECT_EQ(data->getLocaleItemName(1), "");
    ASSERT_TRUE(data->getVillagerString("7"));
    EXPECT_EQ(data->getVillagerString("7")->text("name"), "Ada");
    // Once the table is loaded, an unknown villager gives null; before loading there is an empty
    // dictionary, as the next test shows.
    EXPECT_FALSE(data->getVillagerString("8"));
}

TEST(LocaleTexts, AMissingTextIsEmpty)
{
    testkit::World world;
    auto* data = dataManager();
    EXPECT_EQ(data->getLocaleString(Text::kProposalsReceived), "");  // the texts aren't loaded yet
    EXPECT_TRUE(data->getVillagerString("7")->empty());
    Texts::load();
    EXPECT_EQ(data->getLocaleString(Text::kProposalsReceived), "");
    EXPECT_EQ(data->getRandomLocaleTip(), "");
}

TEST(LocaleTexts, ANewLanguageAppliesAfterTheNextLogin)
{
    Texts korean("kr_");
    korean.table("StringTable.strings", "\"0001\" = \"안녕\";");
    // table() would add kr_ here, so the English file is written directly. It applies until
    // initGameData() switches to the new language.
    korean.writeFile("assets/en_StringTable.strings", "\"0001\" = \"Hello\";");
    auto* data = korean.load();
    EXPECT_EQ(data->getLocaleString("0001"), "Hello");
    data->setLanguage(5);
    EXPECT_EQ(data->getLocaleString("0001"), "Hello");
    data->initGameData();
    EXPECT_EQ(data->getLocaleString("0001"), "안녕");
    data->reset();
    EXPECT_EQ(data->getLocaleString("0001"), "");
}

TEST(LocaleTexts, TimesAreWrittenInWords)
{
    Texts texts;
    texts.table(
        "StringTable.strings",
        "\"4021\"=\"%ds\"\n\"4022\"=\"%dm\"\n\"4023\"=\"%dh\"\n\"4024\"=\"%dm %ds\"\n\"4025\"=\"%dh %dm\"\n"
        "\"4026\"=\"%dh %dm %ds\"\n\"0306\"=\"%dd %dh %dm\"");
    auto* data = texts.load();
    const struct {
        int seconds;
        const char *plain, *withDays;
    } kTimes[] = {{0, "0s", "0s"},
                  {59, "59s", "59s"},
                  {60, "1m", "1m"},
                  {61, "1m 1s", "1m 1s"},
                  {3599, "59m 59s", "59m 59s"},
                  {3600, "1h", "1h"},
                  {3660, "1h 1m", "1h 1m"},
                  {3661, "1h 1m 1s", "1h 1m 1s"},
                  {86399, "23h 59m 59s", "23h 59m 59s"},
                  {90000, "25h", "25h"},
                  {90061, "25h 1m 1s", "1d 1h 1m"},
                  {-5, "0h 0m 0s", "0h 0m 0s"}};
    // Parts that are zero are left out, so 3600 is 1h. With days, 90061 = 86400 + 3661 gives 1d 1h
    // 1m and drops the last second, but 90000 stays 25h. A negative time shows zeros in all three
    // parts.
    for (auto& time : kTimes) {
        EXPECT_EQ(data->convertSecToHMS(time.seconds), time.plain);
        EXPECT_EQ(data->convertSecToDHMS(time.seconds), time.withDays);
    }
}

}  // namespace
