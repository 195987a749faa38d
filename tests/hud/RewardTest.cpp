/*
 * Shows rewards as cards and checks the card's words and the player's belongings before and after
 * its OK button. give() passes a reward as JSON, the way the game receives it, and waits until the
 * card is open; belongings() puts the balances into one line of text. Some rewards are credited
 * when the card opens and others at OK, so both moments are compared. A card has to be closed
 * before the next reward is given.
 */
#include "Hud.h"

#include "data/codes/texts/General.h"
#include "data/codes/texts/Town.h"

using testkit::Town;

namespace {

void give(Town& town, const std::string& json)
{
    auto reward = JsonUtil::parse(json);
    uiManager()->showGetItem(reward);
    town->step(0.6f);
}

std::string belongings()
{
    // One text for five amounts means that a reward which changes the wrong balance is noticed
    // too.
    auto* data = dataManager();
    MapObj* stored = data->getStorageData(402, 0);
    // The storage has no entry for the bakery until the first one arrives, which counts as 0.
    return formatText("%d gold, %d cash, %d hearts, %d corn, %d stored", data->getUserGold(),
                      data->getUserCash(), data->getUserHeart(), data->existItemInInven("2103"),
                      stored ? stored->getAmount() : 0);
}

TEST(Rewards, EveryRewardIsShownAndCreditedOnce)
{
    Town town;
    town.set("gold", 0).set("cash", 0).set("heart", 0).restart();
    // The amounts run on from row to row, so the order matters: the 1500 gold of the first row are
    // still part of the 1001500 in the second.
    const struct {
        const char* reward;
        std::vector<std::string> shows;
        // Left out where OK changes nothing. The second row needs it: its 1,000,000 gold are still
        // missing when the card opens and arrive with OK.
        const char *onOpening, *afterOk = nullptr;
    } kCases[] = {
        {R"({"rewType":"G","rewCnt":"1500"})",
         {"quest_rewardType_Gold", "1,500 gold", localeText(Text::kAddedToBalance)},
         "1500 gold, 0 cash, 0 hearts, 0 corn, 0 stored"},
        {R"({"rewType":"GP","rewCnt":"1000000"})",
         {"Gold_400001"},
         "1500 gold, 0 cash, 0 hearts, 0 corn, 0 stored",
         "1001500 gold, 0 cash, 0 hearts, 0 corn, 0 stored"},
        {R"({"rewType":"HP","rewCnt":"999","nickName":"Tom"})",
         {"402000", "Tom", "getitemVisit_bg"},
         "1001500 gold, 0 cash, 0 hearts, 0 corn, 0 stored",
         "1001500 gold, 0 cash, 999 hearts, 0 corn, 0 stored"},
        {R"({"rewType":"C","rewCnt":"2","friendCnt":"3"})",
         {localeText(Text::kFriendCountReward, 3)},
         "1001500 gold, 2 cash, 999 hearts, 0 corn, 0 stored"},
        {R"({"rewType":"P","objID":"1","rewCnt":"3"})",
         {"Corn", localeText(Text::kTimes, 3)},
         "1001500 gold, 2 cash, 999 hearts, 3 corn, 0 stored"},
        {R"({"rewType":"E","objID":"402","rewCnt":"0","getPlace":"T"})",
         {"Bakery", localeText(Text::kSizeInTiles, 3, 3), localeText(Text::kTradedIntoStorage)},
         "1001500 gold, 2 cash, 999 hearts, 3 corn, 1 stored"},
        {R"({"rewType":"U","objID":"42150"})", {"vip"}, "1001500 gold, 2 cash, 999 hearts, 3 corn, 1 stored"},
        {R"({"rewType":"U","objID":"42200"})",
         {"quest_rewardType_Coupon"},
         "1001500 gold, 2 cash, 999 hearts, 3 corn, 1 stored"},
    };
    for (auto& one : kCases) {
        SCOPED_TRACE(one.reward);
        give(town, one.reward);
        for (auto& part : one.shows) EXPECT_TRUE(town->shows(part)) << part;
        EXPECT_EQ(belongings(), one.onOpening);
        // Two kinds of card have different buttons; the second is tried when the first isn't
        // there.
        ASSERT_TRUE(town->tap("getItem_btnOk_D") || town->tap("getitemVisit_btnOk_D"));
        uiManager()->closeGetItemView();  // a second OK while the card closes
        town->step(0.4f);
        EXPECT_EQ(belongings(), one.afterOk ? one.afterOk : one.onOpening);
        EXPECT_FALSE(uiManager()->getGetItemPanel());
        EXPECT_TRUE(uiManager()->isTownTouchable());
    }
}

TEST(Rewards, AnUnknownRewardIsSkippedAndTheNextOneShown)
{
    Town town;
    for (const char* unknown : {R"({"rewType":"X","rewCnt":"9"})", R"({"rewType":"E","objID":"987654"})"}) {
        // Read anew in each round, since the round before has already added 1 cash.
        int cash = dataManager()->getUserCash();
        auto next = JsonUtil::parse(R"({"rewType":"C","rewCnt":"1"})");
        // The reward has to be waiting before the unknown one is given, because skipping that one
        // leads straight to it. No OK is tapped in between.
        uiManager()->setVillagerReward(next);
        give(town, unknown);
        EXPECT_EQ(dataManager()->getUserCash(), cash + 1);
        // Closes the card of the second reward, so that the next round starts without one.
        press(town, {"getItem_btnOk_D"});
    }
}

TEST(Rewards, TheGuideGreetsThePlayerAfterADailyGift)
{
    Town town;
    give(town, R"({"rewType":"G","rewCnt":"5","dailyBonus":"Y"})");
    EXPECT_TRUE(town->shows(localeText(Text::kDailyGift, 1)));
    // The guide's window waits for this OK; the card comes first.
    press(town, {"getItem_btnOk_D"});
    EXPECT_TRUE(uiManager()->isOpen(Window::Npc));
}

}  // namespace
