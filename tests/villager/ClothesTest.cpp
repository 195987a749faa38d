/*
 * Feeds the outfit rules a small table and lists as the server sends them, and checks which
 * clothes are owned and worn, which bonuses count and which texts and pictures are given. The
 * table is written and read before each test. After that the store takes lists for villagers,
 * counts and buffs, and the manager applies the results of buying, changing and selling. Damaged
 * entries stand among good ones throughout, to show that they are skipped without harm to their
 * neighbours.
 */
#include <gtest/gtest.h>

#include "data/records/Buff.h"
#include "data/records/VilBuffData.h"
#include "data/records/VilClothData.h"
#include "host/server/Records.h"
#include "kit/Player.h"
#include "villager/rules/VilClothDataManager.h"

namespace {

// The tables have outfits for two villagers. Some of the entries are damaged.
class Clothes : public testing::Test, public testkit::Player {
protected:
    // The table has to be in place before it is read. The entries "odd" and "empty" name no
    // villager and so appear in no list.
    Clothes()
    {
        writeTable("19velk.thd", R"({
            "7001": {"id": "7001", "villid": "7", "res_id": "r1", "index": 1, "default": 1,
                     "name_en": "Plain", "name_de": "Schlicht"},
            "7002": {"id": "7002", "villid": "7", "res_id": "r2", "index": 1, "buytype": 2, "buycash": 30,
                     "sellcash": 500, "sellable": 1, "grade": 3, "Buff": [{"type": 1, "value1": 5,
                     "value2": 0, "desc_en": "100%s", "desc_de": "mehr"}]},
            "7003": {"id": "7003", "villid": "7", "res_id": "r3", "index": 3,
                     "Buff": [{"desc_en": "a"}, "what", {"desc_en": "b"}, {"desc_en": "c"}]},
            "odd": "no outfit",
            "8004": {"id": "8004", "villid": "8", "res_id": "r4", "index": 2,
                     "Buff": [{"desc_en": "a"}, {"desc_en": "b"}, {"desc_en": "c"}, {"desc_en": "d"}]},
            "8005": {"id": "8005", "villid": "8", "res_id": "r5", "Buff": []},
            "empty": {}})");
        login();
        clothes().initVilClothData();
    }

    static VilClothDataManager& clothes() { return *VilClothDataManager::shareInstance(); }
    static DataManager& store() { return *dataManager(); }
    // The text is wrapped in an object to give the array a key. The Ref keeps the array after the
    // parsed object around it is gone.
    static Ref<Array> list(const std::string& json)
    {
        return Ref<Array>(JsonUtil::parse("{\"list\":" + json + "}")->array("list"));
    }

    // The outfits as a text: in "7001 7002x3 7003*" the player owns 7002 three times, and 7003 is worn.
    static std::string state()
    {
        std::string line;
        for (const char* villager : {"7", "8"}) {
            for (auto& cloth : all<VilClothData>(store().getVilClothListForVillId(villager))) {
                line += (line.empty() ? "" : " ") + cloth->getVilClothId();
                if (int count = cloth->getVilClothUserCnt()) line += "x" + std::to_string(count);
                if (cloth->getVilClothUserNowCloth()) line += "*";
            }
        }
        return line;
    }
};

}  // namespace

// An entry reads kind|value|second value, and the value is a percentage: 1|30|0 gives 0.3. Empty
// parts are dropped, so 1||10 has only two parts and is ignored like 1|10. Kinds outside the known
// range are ignored as well. 6|12.9|x|y counts as 12 percent, without its fraction and its extra
// part.
TEST_F(Clothes, ClothesHaveTheBuffsThatTheServerSends)
{
    struct {
        const char* told;
        float gold, harvest;
        const char* farmStay;
    } cases[] = {
        {R"(["1|30|0", "6|10|0"])", 0.3f, 0.1f, "0.000000 0.000000"},
        {R"(["5|20|3"])", 0, 0, "20.000000 3.000000"},
        {R"(["1|10|0", "1|20|0"])", 0.2f, 0, "0.000000 0.000000"},  // the last entry of a kind counts
        {R"(["1|10", "1||10", {"1": "2"}, "0|9|9", "7|9|9", "-1|9|9", "99999|9|9", "6|12.9|x|y", ""])", 0,
         0.12f, "0.000000 0.000000"},
        {"[]", 0, 0, "0.000000 0.000000"},
    };
    for (auto& c : cases) {
        // Each list replaces the one before it, so no bonus is carried over from case to case. A
        // null list clears them too.
        store().setVilClothBuffData(list(c.told).get());
        EXPECT_FLOAT_EQ(store().getBuffData(kBuffSaleGold), c.gold) << c.told;
        EXPECT_FLOAT_EQ(store().getBuffData(kBuffHarvestExp), c.harvest) << c.told;
        // The farm stay has two values and its own getter, so this one gives 0 for it, as for a
        // kind that doesn't exist.
        for (BUFF_TYPE none : {0, int(kBuffFarmStay), 7, -1, 1 << 30})
            EXPECT_EQ(store().getBuffData(none), 0) << c.told;
        auto farmStay = store().getFarmStayBuffData();
        EXPECT_EQ(farmStay->textAt(0) + " " + farmStay->textAt(1), c.farmStay) << c.told;
    }
    store().setVilClothBuffData(list(R"(["1|30|0"])").get());
    store().setVilClothBuffData(nullptr);
    EXPECT_EQ(store().getBuffData(kBuffSaleGold), 0);
}

// The result is cut towards zero: 15 and 10% make 16.5, so 16, and 3 less 50% makes 1. 16777217 is
// the first whole number that a float can't hold, so the sum must not pass through one. Doubling 1
// << 30 would overflow an int and stops at INT_MAX.
TEST_F(Clothes, ABuffRaisesTheAmountByItsPercentage)
{
    struct {
        int percent, plain, raised;
    } cases[] = {{10, 15, 16}, {13, 900, 1017},        {13, 3300, 3729}, {0, 16777217, 16777217},
                 {-50, 3, 1},  {100, 1 << 30, INT_MAX}};
    for (auto& c : cases) {
        clothes().setBuffData(kBuffQuestGold, c.percent, 0);
        EXPECT_EQ(withBuff(c.plain, kBuffQuestGold), c.raised) << c.plain << " and " << c.percent << "%";
    }
}

TEST_F(Clothes, TheServersListsDecideWhichClothesAreOwnedAndWorn)
{
    EXPECT_EQ(state(), "7003 7001 7002 8004 8005");
    // A clothSeq of 0 means the default outfit, here 7001. Villager 8 has none, so the same 0
    // further down leaves 8 with nothing marked as worn.
    auto villagers = list(R"([{"villager": "7", "clothSeq": "0"}, "what", {"villager": "8"},
                              {"villager": "8", "clothSeq": "8004"}])");
    store().setVillagerData(villagers.get());
    // The third part is the count. 8005|2 is too short and is ignored, while 8004||1|2 loses its
    // empty part and gives 2.
    store().setVilClothCntData(
        list(R"(["7002|0|3", "7003|0|0", "8005|2", "9999|0|4", {}, "8004||1|2"])").get());
    EXPECT_EQ(state(), "7003 7001 7002 8004 8005");
    // The two lists are only stored until this call, which is why the state above hasn't changed
    // yet.
    store().updateVilClothData();
    EXPECT_EQ(state(), "7003 7001* 7002x3 8004x2* 8005");

    store().setVilClothCntData(nullptr);
    // A reward, in contrast, shows at once, and an unknown id changes nothing.
    store().setQuestRewardUserDataCnt("7003", "2");
    store().setQuestRewardUserDataCnt("7002", "2147483647");
    store().setQuestRewardUserDataCnt("none", "2");
    EXPECT_EQ(state(), "7003x2 7001* 7002x2147483647 8004x2* 8005");

    // The list after a purchase is complete: 7003 and 8004 aren't in it and lose their counts.
    // What is worn doesn't depend on the count, so 8004 keeps its star.
    clothes().buyVilClothResult(list(R"(["7002|0|1"])").get());
    EXPECT_EQ(state(), "7003 7001* 7002x1 8004* 8005");
    villagers = list(R"([{"villager": "7", "clothSeq": "7002"}, {"villager": "8", "clothSeq": "0"}])");
    store().setVillagerData(villagers.get());
    // This list holds buffs, not counts. The clothes that are worn come from the villager data, so
    // that must be stored first.
    clothes().changeVilClothResult(list(R"(["1|5|0"])").get());
    EXPECT_EQ(state(), "7003 7001 7002x1* 8004 8005");
    EXPECT_FLOAT_EQ(store().getBuffData(kBuffSaleGold), 0.05f);
    clothes().sellVilClothResult(list("[]").get());
    EXPECT_EQ(state(), "7003 7001 7002* 8004 8005");

    // When the table can't be read again, the outfits and their state are kept.
    writeFile("assets/19velk.thd", "damaged");
    clothes().initVilClothData();
    EXPECT_EQ(state(), "7003 7001 7002* 8004 8005");
}

// Mode 1 puts each buff's text on its own line, mode 2 joins them with commas. 100%s must come out
// unchanged and not be used as a format. 8004 has four buffs and gets no text at all, yet it
// counts as an outfit with buffs, as does 8005 with its empty list. For an unknown id the picture
// is the id itself.
TEST_F(Clothes, AnOutfitHasADescriptionAPictureAndItsBuffs)
{
    struct {
        const char *cloth, *lines, *line, *picture;
        bool adds;
    } cases[] = {
        {"7001", "", "", "r1", false},
        {"7002", "100%s", "100%s", "r2", true},
        {"7003", "a\nb\nc", "a, b, c", "r3", true},
        {"8004", "", "", "r4", true},
        {"8005", "", "", "r5", true},
        {"odd", "", "", "odd", false},
    };
    for (auto& c : cases) {
        EXPECT_EQ(store().getVilClothBuffDesc(c.cloth, 1), c.lines) << c.cloth;
        EXPECT_EQ(store().getVilClothBuffDesc(c.cloth, 2), c.line) << c.cloth;
        EXPECT_EQ(store().getVilClothResId(c.cloth), c.picture) << c.cloth;
        EXPECT_EQ(store().checkExistVilClothBuff(c.cloth), c.adds) << c.cloth;
    }
    EXPECT_FALSE(store().getVilClothData("odd"));
    EXPECT_FALSE(store().getVilClothListForVillId("9"));
    EXPECT_TRUE(store().checkExistVilClothForVilId("8"));
    EXPECT_FALSE(store().checkExistVilClothForVilId("9"));

    // With nothing owned or worn, the villager's own id is the picture. Once two outfits are owned
    // it is that of 7002, though 7003 comes first both in the villager's list and in the one sent.
    EXPECT_EQ(store().getVilClothResIdForVilId("7"), "7");
    clothes().buyVilClothResult(list(R"(["7003|0|1", "7002|0|1"])").get());
    EXPECT_EQ(store().getVilClothResIdForVilId("7"), "r2");

    constexpr int kGerman = 6;
    store().setLanguage(kGerman);
    // The table is read again after the language is set, before the German texts are checked.
    clothes().initVilClothData();
    EXPECT_EQ(store().getVilClothData("7001")->getVilClothName(), "Schlicht");
    EXPECT_EQ(store().getVilClothBuffDesc("7002", 1), "mehr");
}
