/*
 * Plays visits to friends' towns in a running game and checks what the screen, the player's data
 * and the server's side of the account hold afterwards. A test travels with visit(), then mixes
 * taps on buttons with direct calls to the managers. Taps start animations and scene changes, so
 * game time has to pass through step(), press() or arrive() before a result is read. The reward
 * test restarts the game before it compares balances, so that the amounts come from the account
 * and not from memory.
 */
#include "Hud.h"
#include "data/codes/Languages.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/Town.h"
#include "data/records/UserData.h"
#include "data/records/social/FriendItem.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "host/phone/Phone.h"
#include "town/scenes/TownScene.h"

using testkit::Town;

namespace {

class FriendHud : public testing::Test {
protected:
    // Taps a friend's picture, which is above the name in the list of friends.
    void visit(const std::string& name)
    {
        press(town, {"gnv_btnFriend2_D"});
        // The name has to be in the open list, because the node found here is used unchecked.
        Rect label = boxOf(town->find(name));
        // Nodes count y upwards, taps count it downwards from the top of a window 720 high. A
        // label whose lower edge is at 200 gives 720 - 200 - 80 = 440, a point 80 above that edge.
        town->tap(label.origin.x + label.size.width / 2, 720 - label.origin.y - 80);
        arrive();
    }
    // A fatal failure in here leaves just this helper; the test that called it goes on.
    void arrive()
    {
        ASSERT_TRUE(town->waitFor([] { return !uiManager()->hasLoadingScene(); }));
        town->step(0.9f);
    }

    // Google Test builds a new fixture for each test, so this member carries nothing over from one
    // test to the next.
    Town town;
};

TEST_F(FriendHud, AVisitShowsTheGreetingOnceAndLeadsToTheNextFriendAndHome)
{
    visit("Tom");
    EXPECT_TRUE(town->shows("Tom"));
    EXPECT_FALSE(town->shows("gnv_gold_bg"));
    EXPECT_TRUE(town->shows(dataManager()->getTownWord()));
    town->step(3.5f);
    // Showing the menu again must not bring back a greeting that has run out; after that, just its
    // button does.
    uiManager()->showTownMenu();
    town->step(0.5f);
    EXPECT_FALSE(town->shows("gnvFriend_Ment_bg"));
    press(town, {"gnvFriend_btnTodayment_D"});
    EXPECT_TRUE(town->shows("gnvFriend_Ment_bg"));

    // Both values are read before the journey, since the current town's id changes with it. The
    // list needs a friend after Tom, or there is nothing to dereference.
    std::string tom = dataManager()->getFriendSeq(), next = dataManager()->getNextFriend(tom)->getFUid();
    EXPECT_TRUE(town->shows("gnvFriend_fMove_f_notVisit"));
    press(town, {"gnvFriend_fMove_arr_D"});  // the front-most arrow leads to the next friend
    arrive();
    EXPECT_EQ(dataManager()->getFUID(), next);
    EXPECT_TRUE(town->shows("gnvFriend_fMove_f_heart"));  // the heart marks Tom, who was visited

    press(town, {"gnvFriend_btnBackhome_D"});
    arrive();
    EXPECT_TRUE(dataManager()->isMyTown());
    town.closeWindows();
    EXPECT_EQ(uiManager()->getMenuMode(), MenuMode::kTown);
    EXPECT_TRUE(town->shows("gnv_gold_bg"));
}

TEST_F(FriendHud, TheGamesOwnNeighbourHasNoProfileStallOrSideButtons)
{
    visit("Neighbour");
    for (const char* button : {"gnvFriend_btnStay_D", "gnv_btnVisitor_D", "gnvFriend_btnGift_D",
                               "gnvFriend_btnSelfMarket_D", "gnv_btnHideOff_D"})
        EXPECT_FALSE(town->shows(button)) << button;
    // Discards the requests made so far, so that the check below sees just those that the tap
    // causes.
    town->requests();
    press(town, {"gnv_friendsLv_bg"});
    EXPECT_TRUE(town->requests().empty());
    press(town, {"gnv_btnBackhome_D"});
    arrive();
    EXPECT_TRUE(dataManager()->isMyTown());
}

TEST_F(FriendHud, TheFarmStayButtonShowsTheStaysLeftAndLeadsToTheCouponShop)
{
    visit("Tom");
    uiManager()->setFarmStayCouponBadge(1000);
    EXPECT_TRUE(town->shows("999+"));
    // The text depends on two numbers: the stays left today and the friend's free room. With 2
    // stays and room 1 it is "0222", with no stays "0224", with no room "0221".
    for (auto [stays, room, key] :
         {std::tuple(2, 1, "0222"), std::tuple(0, 1, "0224"), std::tuple(2, 0, "0221")}) {
        uiManager()->setFarmStayBadge(stays);
        dataManager()->setFriendFarmStayCount(room);
        press(town, {"gnvFriend_btnStay_D"});
        EXPECT_TRUE(town->shows(localeText(key))) << key;
        EXPECT_TRUE(town->shows(localeText(Text::kStaysLeftToday, stays)));
        // Closes the tooltip without waiting, so that the next tap falls into the closing
        // animation. The tooltip must be gone at the end of a pass, or the first tap of the next
        // one would close it.
        town->tap("gnvFriend_btnStay_D");
        press(town, {"gnvFriend_btnStay_D"});  // a tap while the tooltip closes
        EXPECT_FALSE(town->shows("gnvFriend_tooltipStay"));
    }
    press(town, {"gnvFriend_btnStay_D", "gnvFriend_tooltipStay_btnCoupShop_D"});
    arrive();
    EXPECT_TRUE(uiManager()->isOpen(Window::Shop));
    EXPECT_EQ(uiManager()->getSelectedCashShopTabType(), ShopTab::kTickets);
}

TEST_F(FriendHud, ADoubleClickOpensTheTipAboutFarmStays)
{
    visit("Tom");
    town->tap("gnvFriend_btnStay_D");
    town->step(0.1f);
    // Just 0.1 seconds after the first tap, this one must not count as the tap that closes the
    // tooltip.
    press(town, {"gnvFriend_btnStay_D"});
    EXPECT_TRUE(town->shows("gnvFriend_tooltipStay"));
}

TEST_F(FriendHud, TheTipAboutFarmStaysCoversNoneOfItsWordsInSpanish)
{
    visit("Tom");
    dataManager()->setLanguage(Language::kSpanish);
    press(town, {"gnvFriend_btnStay_D"});
    // With y upwards, the lower edge of the text has to lie at or above the upper edge of the
    // button.
    EXPECT_GE(boxOf(town->find(localeText("0222"))).minY(),
              boxOf(town->find("gnvFriend_tooltipStay_btnCoupShop_D")).maxY());
}

TEST_F(FriendHud, TheCoupleIsShownUntilItsTimeIsOver)
{
    visit("Tom");
    // 7300 seconds are 2 hours and 100 seconds, which are shown as 2 hours. The id is that of the
    // town being visited.
    auto couple = JsonUtil::parse(formatText(R"({"couple": {"fuid": "%s", "expireTm": "%lld"}})",
                                             dataManager()->getFUID(), serverSeconds() + 7300));
    dataManager()->setCoupleData(couple);
    uiManager()->getTownScene()->refreshCoupleTown();
    EXPECT_TRUE(town->shows(localeText(Text::kHours, 2)));
    town.wait(7300);
    EXPECT_TRUE(town->shows(localeText(Text::kNoTimeLeft)));
    // The end of the time changes the label at first; the panel goes away with this refresh.
    uiManager()->getTownScene()->refreshCoupleTown();
    EXPECT_FALSE(town->shows("gnv_friendsCouple_bg"));
}

TEST_F(FriendHud, TheRewardForTheLastHeartOfAVisitIsCreditedAlsoAfterMidnight)
{
    constexpr int kDay = 86400;
    // The first round stays within one day. In the second the clock jumps a day ahead in the
    // middle of the visit.
    for (int pause : {0, kDay}) {
        int gold = dataManager()->getUserGold(), hearts = dataManager()->getUserHeart();
        visit("Tom");
        // There are as many villagers as heart actions, so the last villager also uses up the last
        // action. The check at the top of the loop below relies on this: no reward may show before
        // then.
        ASSERT_EQ(dataManager()->getVillagerData()->count(), dataManager()->getHeartActionCount());
        for (auto& villager : dataManager()->getVillagerData()->snapshot()) {
            EXPECT_FALSE(town->shows("getitemVisit_bg"));
            userState()->visitGetHeart(as<Dictionary>(villager)->text("villager"), "H", 1);
            dataManager()->decreaseRemainHeartActionCount();
            uiManager()->showGetHeartActionReward();
            town->step(0.6f);
            // std::exchange hands out the pause once and leaves 0, so the day passes after the
            // first heart and the others are taken on the new day.
            town->setClock(Clock::now().seconds + std::exchange(pause, 0));
        }
        press(town, {"getitemVisit_btnOk_D"});
        town.restart();
        EXPECT_EQ(dataManager()->getUserGold(), gold + 10);
        EXPECT_EQ(dataManager()->getUserHeart(), hearts + 4);
        town->setClock(Clock::now().seconds + kDay);  // Tom's villagers have new hearts
    }
}

TEST_F(FriendHud, ARefusedHeartCostsNothingWhenThePurseIsFull)
{
    const int most = dataManager()->getMaxHeartCount();
    town.set("heart", most).restart();
    visit("Tom");
    town->phone().server.refusalsToCome = 1;
    userState()->visitGetHeart(dataManager()->getVillagerData()->at<Dictionary>(0)->text("villager"), "H", 1);
    town->step(1);
    // Zero proves that the request was sent and refused; without it, the next check would also
    // pass if nothing had happened.
    EXPECT_EQ(town->phone().server.refusalsToCome, 0);
    // If the full purse ignored the heart but the refusal still took one back, this would be one
    // less than the maximum.
    EXPECT_EQ(toInt(dataManager()->getMyUserData()->getHeart()), most);
}

}  // namespace
