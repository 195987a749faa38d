/*
 * Plays the panel that does one kind of work for the whole town at once, such as sowing,
 * harvesting or accepting guests. A test adds objects in the state it needs, restarts to load
 * them, opens the panel and taps the Go button that belongs to a caption. It then steps past the
 * working window, and a result has to be dismissed before the next action can start. Several tests
 * compare hearts, experience or objects again after a restart, which shows whether the running
 * game and the saved account agree.
 */
#include <gtest/gtest.h>

#include "data/codes/BulkActions.h"
#include "data/codes/texts/Town.h"
#include "data/records/social/FarmStayInfo.h"
#include "data/store/DataManager.h"
#include "host/phone/Phone.h"
#include "hud/bulk/AtOnceDoManager.h"
#include "kit/Possessions.h"
#include "kit/Town.h"
#include "town/objects/TillhavenObject.h"
#include "ui/kit/Kit.h"
#include "ui/screens/UIManager.h"

using testkit::Town;

namespace {

constexpr int kCorn = 1, kCarrot = 102, kBakery = 402, kVault = 501, kHour = 3600;

// Counts the objects that this kind of action could work on now, without opening the panel.
int countOf(AtOnce_Do_Type kind) { return AtOnceDoManager::sharedManager()->getDoObjectCount(kind); }

struct Bulk : testing::Test {
    // The amounts expected in the tests start from these values, for example 1000 - 15 = 985 gold
    // after sowing. Tests restart after adding their own objects.
    Bulk() { town.clear().set("lv", 9).set("heart", 20).set("gold", 1000); }

    void openPanel()
    {
        town->tap(640, 150);  // shows the HUD again if it was hidden
        town->step(0.5f);
        ASSERT_TRUE(town->tap("gnv_btnAll_D"));
        // The panel ignores taps in its first moments. 0.1 s is still too early and 0.3 s is
        // enough, so a shorter wait would make the Go buttons do nothing.
        town->step(0.3f);
    }

    // Starts the action with this caption. Its Go button is below the caption.
    void go(const std::string& caption)
    {
        openPanel();
        pressGo(caption);
    }
    // Needs an open panel. It is separate from go for tests that let time pass between opening the
    // panel and pressing the button.
    void pressGo(const std::string& caption)
    {
        Node* label = town->find(caption);
        ASSERT_TRUE(label);
        Point at = label->getParent()->convertToWorldSpace({97, -70});
        // World coordinates grow upwards while taps count from the top of a screen 720 high, so a
        // button at y 200 is tapped at 520.
        town->tap(at.x, 720 - at.y);
    }

    void dismissResult()
    {
        // An action ends in one of two windows. The second button is tried only when the first
        // can't be tapped.
        ASSERT_TRUE(town->tap("quickResult_btnOk") || town->tap("getItem_btnOk"));
        town->step(0.5f);
        EXPECT_TRUE(uiManager()->isTownTouchable());
    }

    Town town;
};

TEST_F(Bulk, AClickThatWasAimedAtTheTownStartsNothingInThePanelThatHasJustOpened)
{
    town.add(0, 6, 4, osEmpty);
    town.restart();
    // The same tap comes after 0.1 s and after 0.3 s, and only the later one may open the choice
    // of crops. The back key then closes whichever window is open.
    for (bool isSeen : {false, true}) {
        ASSERT_TRUE(town->tap("gnv_btnAll_D"));
        town->step(isSeen ? 0.3f : 0.1f);
        pressGo("Sow");
        town->step(0.5f);
        EXPECT_EQ(town->shows("plant_title"), isSeen);
        town->back();
        town->step(0.5f);
    }
}

TEST_F(Bulk, CornIsSownWateredAndHarvested)
{
    for (int col : {6, 8, 10}) town.add(0, col, 4, osEmpty);
    town.restart();
    // Random numbers without a good crop.
    town->setRandom({500'001, 600'002, 700'003, 800'004, 900'005, 550'006, 650'007});
    int corn = dataManager()->existItemInInven(std::to_string(MapObj::mapObjWithID(kCorn)->getProduct_id()));

    go("Sow");
    town->step(0.5f);
    ASSERT_TRUE(town->tap("Corn"));
    town->step(1);
    // One second after the choice the work is still being shown. The result appears only after the
    // further 2.5 s.
    EXPECT_TRUE(town->shows("quickDoing_aniWork_01"));
    town->step(2.5f);
    EXPECT_TRUE(town->shows("3 fields sown"));
    // Sowing three fields takes 2 of 20 hearts and 15 gold, which is 5 per field.
    EXPECT_EQ(dataManager()->getUserHeart(), 18);
    EXPECT_EQ(dataManager()->getUserGold(), 985);
    dismissResult();

    go("Water");
    town->step(3.5f);
    EXPECT_TRUE(town->shows("All crops watered!"));
    EXPECT_EQ(dataManager()->getUserHeart(), 16);
    dismissResult();

    town.wait(90);
    go("Harvest");
    town->step(3.5f);

    dismissResult();
    int64_t experience = dataManager()->getUserExp();
    town.restart();
    EXPECT_EQ(dataManager()->getUserHeart(), 13);
    // The experience shown before the restart must be the one loaded after it, so the game's own
    // sum may not drift from the saved one.
    EXPECT_EQ(dataManager()->getUserExp(), experience);
    EXPECT_EQ(dataManager()->existItemInInven(std::to_string(MapObj::mapObjWithID(kCorn)->getProduct_id())),
              corn + 6);
    // Harvested fields are empty again and can be sown.
    EXPECT_EQ(countOf(BulkAction::kSow), 3);
}

TEST_F(Bulk, ThePanelFollowsCropsThatRipenAndWither)
{
    // The crop ripens after 60 s and withers after an hour, so 60 s make it ripe and two hours
    // make it wither. The panel is opened before the time passes and has to notice the change
    // itself.
    for (auto [seconds, action] : {std::pair{60, "Harvest"}, {2 * kHour, "Clean up"}}) {
        town.clear().add(kCorn, 6, 4, osSeed, 60, kHour).restart();
        openPanel();
        town.wait(seconds);
        pressGo(action);
        town->step(3.5f);
        EXPECT_EQ(countOf(BulkAction::kSow), 1) << action;
    }
}

TEST_F(Bulk, ThePanelFollowsHeartsThatArriveWhileItIsOpen)
{
    town.set("heart", 1).add(kCarrot, 20, 20, osWater).restart();
    openPanel();
    EXPECT_TRUE(town->shows(localeText(Text::kBulkNotEnoughHearts)));
    // Watering one carrot costs 2 hearts. The second heart arrives while the panel is open, and
    // the step after it gives the panel time to enable the button.
    dataManager()->plusUserHeart(1);
    town->step(1.1f);
    pressGo("Water");
    EXPECT_TRUE(uiManager()->isOpen(Window::AtOnceDoing));
}

TEST_F(Bulk, ABulkHarvestAddsAFifthOfTheExperienceRoundedUp)
{
    town.add(kBakery, 20, 20, osComplete, -10, kHour).add(kBakery, 16, 20, osComplete, -10, kHour).restart();
    int64_t before = dataManager()->getUserExp();
    go("Harvest");
    town->step(3.5f);
    // The bonus is a fifth of 24, which is 4.8 and is rounded up to 5, so the total is 29.
    for (const char* text : {"24", "5", "Total 29", "+20%"}) EXPECT_TRUE(town->shows(text)) << text;
    EXPECT_EQ(dataManager()->getUserExp(), before + 29);
    town.restart();
    EXPECT_EQ(dataManager()->getUserExp(), before + 29);
    EXPECT_EQ(dataManager()->existItemInInven("2402"), 2);
}

TEST_F(Bulk, SpoiltProductsAreCleanedAwayAndGuestsAccepted)
{
    // The two working bakeries get guests who ask to stay, and the withered one is there for the
    // cleaning.
    town.add(kBakery, 20, 20, osSeed, 400, kHour).add(kBakery, 16, 20, osSeed, 400, kHour);
    town.add(kBakery, 20, 16, osWither, -kHour, -600).restart();
    go("Clean up");
    town->step(3.5f);
    dismissResult();
    go("Farm stays");
    town->step(3.5f);
    EXPECT_TRUE(town->shows("2 guests welcomed"));
    dismissResult();
    EXPECT_FALSE(town->shows("friendsProfile_wait"));
    // Two hours are well past the hour after which these products would spoil without a guest.
    town.wait(2 * kHour);
    EXPECT_EQ(countOf(BulkAction::kHarvest), 2) << "with a guest nothing spoils";

    town.restart();
    EXPECT_EQ(dataManager()->getUserHeart(), 15);
    EXPECT_EQ(countOf(BulkAction::kClean), 0);
    EXPECT_EQ(countOf(BulkAction::kAcceptStays), 0);
    EXPECT_EQ(town.objectAt(20, 20)->getFarmStayInfo()->getStatus(), 2);
}

// Each cleaning also reports the vaults whose term is over, and the server may answer with their state.
TEST_F(Bulk, CleaningLeavesAnEndedVaultAlone)
{
    town.add(kVault, 16, 16, osCompleteBuilding, 0, -600).add(kVault, 12, 16, osSeed, -1200, -600);
    // The first bakery is cleaned in round one. The second withers at 200 s, so the wait of 300 s
    // after that round gives round two something to clean.
    town.add(kBakery, 20, 16, osWither, -kHour, -600).add(kBakery, 16, 20, osSeed, 100, 200).restart();
    for (int round = 0; round < 2; ++round) {
        go("Clean up");
        town->step(3.5f);
        dismissResult();
        town.wait(300);
    }
}

TEST_F(Bulk, TheHeartsOfAllVillagersAreCollected)
{
    auto visited = [](int id) {
        return record({{"villager", id},
                       {"flag", true},
                       {"clothSeq", 0},
                       {"tCnt", 3},
                       {"aCnt", 0},
                       {"fuid", 2002},
                       {"flv", 6},
                       {"rewardType", "H"},
                       {"rewardCnt", 3}});
    };
    // Two villagers hold 3 hearts each, so the message reports 6. The player's own hearts rise by
    // 4, from 20 to 24.
    town.account().root()->set("villagerInfo", listOf({visited(700002), visited(700003)}));
    town.account().spendDaily("touch", 1);  // keeps a third visitor from coming
    town.restart();
    go("Hearts");
    town->step(3.5f);
    EXPECT_TRUE(town->shows(localeText(Text::kBulkHeartsCollected, 6)));
    EXPECT_EQ(dataManager()->getUserHeart(), 24);
    EXPECT_EQ(countOf(BulkAction::kHearts), 0);
    town.restart();
    EXPECT_EQ(dataManager()->getUserHeart(), 24);
}

TEST_F(Bulk, AnActionWithNothingToDoOrTooFewHeartsIsDisabled)
{
    // With 2 hearts the harvest is too expensive, and nothing has withered. The open panel shows
    // both reasons at once, so each round can check both texts.
    town.set("heart", 2).add(kCarrot, 20, 20, osWater).add(kCarrot, 18, 20, osComplete, -10, kHour).restart();
    for (const char* action : {"Harvest", "Clean up"}) {
        go(action);
        EXPECT_TRUE(town->shows("Not enough hearts"));
        EXPECT_TRUE(town->shows("Nothing to do"));
        EXPECT_FALSE(uiManager()->isOpen(Window::AtOnceDoing));
        town->back();
    }
    go("Water");  // costs exactly the hearts that the player has
    EXPECT_TRUE(uiManager()->isOpen(Window::AtOnceDoing));
}

TEST_F(Bulk, WhoLeavesTheGameDuringAnActionFindsItDone)
{
    const std::pair<const char*, std::function<void()>> ways[] = {
        {"another app", [&] { town->background(), town->step(1), town->foreground(); }},
        {"the end of the game", [&] { town.restart(); }}};
    for (auto& [way, leave] : ways) {
        SCOPED_TRACE(way);
        town.clear().set("heart", 20).add(kCarrot, 20, 20, osWater).restart();
        go("Water");
        // Leaves while the action is still running. Either way the carrot must be watered and the
        // 2 hearts paid exactly once.
        town->step(0.5f);
        leave();
        town->step(3);
        EXPECT_NE(town.object(kCarrot)->getMapObj()->getState(), osWater);
        EXPECT_EQ(dataManager()->getUserHeart(), 18);
        // An empty string means that the game and the server hold the same state.
        EXPECT_EQ(testkit::differencesFromServer(town.game()), "");
    }
}

TEST_F(Bulk, AFailedRequestChargesNothing)
{
    town.add(kCarrot, 20, 20, osWater).restart();
    // Set after the restart, so that the town itself still loads.
    town->phone().server.unreachable = true;
    go("Water");
    town->step(4);
    EXPECT_EQ(dataManager()->getUserHeart(), 20);
    EXPECT_FALSE(uiManager()->isOpen(Window::AtOnceResult));
    // The waiting sign must be gone too, even though no answer came.
    EXPECT_FALSE(uiManager()->getIndicatorView());
}

}  // namespace

TEST_F(Bulk, GoingToTheBackgroundDuringABulkActionLeavesNoWindowOpen)
{
    town.add(kCorn, 20, 20, osComplete, -10, kHour).restart();
    go("Harvest");
    town->step(0.2f);
    // Makes sure that the game goes to the background in the middle of the action and not after
    // it.
    ASSERT_TRUE(uiManager()->isOpen(Window::AtOnceDoing));
    town->background();
    town->foreground();
    town->step(3);
    town.closeWindows();
    openPanel();
    town->back();
    // If a window of the interrupted action had stayed open, the town would still not take touches
    // here.
    EXPECT_TRUE(uiManager()->isTownTouchable());
}
