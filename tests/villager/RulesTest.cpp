/*
 * Checks the rules behind the villagers: the level bonus, who appears, when a day begins and which
 * wishes are on offer. The first two tests call the rules directly and need no town. The others
 * run in the fixture's town, because they use its game data, clock or account.
 */
#include "Villagers.h"
#include "data/files/JsonUtil.h"
#include "engine/core/Clock.h"

namespace {

TEST(VillagerRules, TheBonusOnGoldAndExperienceGrowsWithTheLevel)
{
    // The numbers stand in the order of the codes in the loop below, G1 to H.
    const std::pair<int, std::vector<int>> levels[] = {{1, {20, 15, 10, 12, 9, 6, 0}},
                                                       {10, {191, 143, 95, 115, 86, 57, 0}},
                                                       {99, {1000, 750, 500, 600, 450, 300, 0}}};
    for (auto& [level, expected] : levels) {
        std::vector<int> bonuses;
        for (const char* code : {"G1", "G2", "G3", "E1", "E2", "E3", "H"})
            bonuses.push_back(daily::levelBonus(code, level));
        EXPECT_EQ(bonuses, expected);
    }
}

TEST(VillagerRules, AVillagerComesWhenAllWantedObjectsAreInTheTown)
{
    // "a" wants one of object 1 and two of object 2, while "b" wants nothing and is therefore
    // satisfied from the start.
    AppearanceCounts counts(JsonUtil::parse(R"({"a": {"1": "1", "2": "2"}, "b": {}})").get());
    for (int object : {1, 1, 2}) counts.count(object, 1);
    EXPECT_EQ(counts.satisfied(), IdList{"b"});
    counts.count(2, 1);
    counts.count(1, -1);
    EXPECT_EQ(counts.satisfied(), (IdList{"a", "b"}));
    // The count of object 1 is 1 here. Two such steps lead to -4294967293, which would wrap to 3
    // in 32 bits and wrongly satisfy "a".
    for (int damaged : {-2147483647, -2147483647}) counts.count(1, damaged);
    EXPECT_EQ(counts.satisfied(), IdList{"b"});
}

TEST_F(Villagers, TheVillagersDayBeginsAtThreeInTheMorning)
{
    int64_t now = Clock::now().seconds;
    auto time = Clock::calendar(now);
    int64_t midnight = (now - time.hour * 3600 - time.minute * 60 - time.second) * 1000, hour = 3'600'000;
    EXPECT_FALSE(daily::isNewDay(midnight - hour, midnight + 3 * hour - 1));
    EXPECT_TRUE(daily::isNewDay(midnight - hour, midnight + 3 * hour));
    // Passing three o'clock on the same date is not enough. From midnight, the new day needs more
    // than 86,400 full seconds.
    EXPECT_FALSE(daily::isNewDay(midnight, midnight + 86'400'999));
    EXPECT_TRUE(daily::isNewDay(midnight, midnight + 86'401'000));
}

TEST_F(Villagers, DrawingTheDaysActionsEndsWhenNoActionIsLeft)
{
    dataManager()->getVillagerActionInfo("2").get()->set("ActType", "2");
    for (bool badVillagerDue : {false, true}) {
        daily::Draw draw{{kLena, kOskar}, 10, 8, badVillagerDue};
        IdList picked = daily::pickActions(draw);
        ASSERT_EQ(picked.size(), 3u);
        std::ranges::sort(picked);
        EXPECT_EQ(picked, (IdList{"1", "3", "4"}));
        // In the second round the flag goes in as true, so pickActions has to clear it in the
        // caller's draw.
        EXPECT_FALSE(draw.badVillagerDue);
    }
}

TEST_F(Villagers, FinishingAWishPutsTheNextWishOnOffer)
{
    town.set("lv", 10).put("inven", kWheat, 1);
    // Wish 3 leaves both lists when it is fulfilled, and 6, the first one not yet on offer, moves
    // up.
    town.account().part("villActList")->set("villAllList", "3,1,5,6,4");
    town.account().part("villActList")->set("villCurrentList", "3,1,5");
    restartUnvisited();
    tap(kOskar);
    EXPECT_EQ(town.account().part("villActList")->text("villCurrentList"), "1,5,6");
    EXPECT_EQ(town.account().part("villActList")->text("villAllList"), "1,5,6,4");
}

TEST_F(Villagers, AVillagerWhoIsGrantedTwiceHasOnlyOneRecord)
{
    villagerManager()->showVillagers(arrayOf({kLena, kAmelia, kAmelia}).get());
    EXPECT_EQ(dataManager()->getVillagerData()->count(), 4);
}

}  // namespace
