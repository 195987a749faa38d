/*
 * Visits friends' towns and checks that the player's own town, points and level are right
 * afterwards. visit() goes through the friend list like a player and goHome() uses the button for
 * the way back, while expectHome() compares the data manager's view of whose town is open with
 * that of the screens. Other tests leave the game during a visit, gain a level there, or ask for a
 * town that isn't owned.
 */
#include <gtest/gtest.h>

#include <set>

#include "data/codes/TownCodes.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/Players.h"
#include "data/store/DataManager.h"
#include "engine/scene/Director.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "kit/Town.h"
#include "town/layers/TownFieldLayer.h"
#include "town/objects/TillhavenObject.h"
#include "ui/kit/Kit.h"
#include "ui/screens/UIManager.h"

namespace {

class Visit : public testing::Test {
protected:
    // Taps the friend's photo, which is above the name.
    void visit(const std::string& name)
    {
        ASSERT_TRUE(town->tap("gnv_btnFriend2_D"));
        town->step(1);
        Node* label = town->find(name);
        ASSERT_TRUE(label) << name;
        // Aims 70 above the middle of the name. The result counts from the bottom of the window
        // but a tap from the top, so y is turned round in the next line.
        Point at = label->convertToWorldSpace(fromMiddle(0, 70).on(label));
        town->tap(at.x, Director::shared().getWinSize().height - at.y);
        town->step(2);
    }
    void goHome()
    {
        ASSERT_TRUE(town->tap("gnvFriend_btnBackhome_D") || town->tap("gnv_btnBackhome_D"));
        town->step(2);
        town.closeWindows();
    }
    static void expectHome(bool home)
    {
        EXPECT_EQ(dataManager()->isMyTown(), home);
        EXPECT_EQ(uiManager()->getIsMyTown(), home);
        EXPECT_FALSE(uiManager()->hasLoadingScene());
    }
    // Returns every object with its position and picture.
    std::multiset<std::string> scenery()
    {
        // A multiset, so that two towns compare equal whatever the order of their objects, while
        // equal entries still count separately.
        std::multiset<std::string> all;
        for (auto& object : town.field().allObjects())
            all.insert(object->getMapObj()->getObjectString() + object->getSpriteFrameName(false));
        return all;
    }

    testkit::Town town;
};

}  // namespace

TEST_F(Visit, VisitingAFriendLeavesTheOwnTownUnchanged)
{
    town.tap(town.objectAt(20, 13));
    // Taken after the tap, so that the comparison after the visit includes what the tap has
    // changed.
    auto own = scenery();
    int eco = dataManager()->getEcoPoint();
    visit("Tom");
    EXPECT_TRUE(town.asked("visitFriend"));
    expectHome(false);
    EXPECT_TRUE(town->shows("rake"));
    EXPECT_NE(town.object(kHouseId)->getSpriteFrameName(false), "100_1");
    town.hold(town.objectAt(3, 20));
    EXPECT_EQ(uiManager()->getMenuMode(), MenuMode::kFriendTown) << "nothing of his can be moved";

    goHome();
    expectHome(true);
    EXPECT_EQ(scenery(), own);
    EXPECT_EQ(dataManager()->getEcoPoint(), eco);
    town.wait(30 * 60);
    EXPECT_EQ(town.objectAt(20, 13)->getMapObj()->getState(), osComplete) << "the pulse runs again";
}

TEST_F(Visit, ACropIsRevivedForAFriendOnlyOnce)
{
    int64_t crop = 0;
    for (bool isFirst : {true, false}) {
        visit("Marta");
        auto objects = town.field().allObjects();
        // The first visit looks for any withered crop and remembers its uid. The second looks for
        // that uid in whatever state the crop is, since it need not be withered any more.
        // `objects` has to stay a variable because `found` points into it.
        auto found = std::ranges::find_if(objects, [&](auto& object) {
            const MapObj* record = object->getMapObj();
            return isFirst ? record->getState() == osWither : record->getUid() == crop;
        });
        ASSERT_NE(found, objects.end());
        crop = (*found)->getMapObj()->getUid();
        town.tap(found->get());
        EXPECT_EQ(town.asked("reviveAct"), isFirst);
        goHome();
    }
}

TEST_F(Visit, TheBuiltInNeighboursTownOpensWithoutTheServer)
{
    visit(localeText(Text::kOldNeighbour));
    expectHome(false);
    EXPECT_GT(town.field().allObjects().size(), 10u);
    EXPECT_FALSE(town.asked("visitFriend"));
    goHome();
    expectHome(true);
}

TEST_F(Visit, LeavingTheGameDuringAVisitLeadsHome)
{
    visit("Marta");
    EXPECT_EQ(dataManager()->getFUID(), "2001");
    town->background();
    town->foreground();
    town->step(6);
    expectHome(true);
    EXPECT_NE(town.object(kHouseId), nullptr);
}

TEST_F(Visit, ALevelThatAFriendsVillagerBringsIsCelebratedAtHome)
{
    // One point short of level 10, so the 5 points from the villager are enough to reach it. The
    // level also brings 1 cash.
    town.set("lv", 9).set("exp", dataManager()->getTotalExp(10) - 1).restart();
    const int cash = dataManager()->getUserCash();
    visit("Pablo");
    userState()->visitGetHeart("700006", "E", 5);
    town->step(1);
    EXPECT_EQ(dataManager()->getMyLevel(), 10);
    EXPECT_EQ(dataManager()->getUserCash(), cash + 1);
    EXPECT_FALSE(town->shows(localeText(Text::kNewInShop)));
    town->step(10);
    EXPECT_TRUE(uiManager()->isHideTownMenu());  // as in any town that nobody touches
    town->tap(480, 120);
    town->step(1);

    // goHome() isn't used here because it closes all windows, and with them the one that this test
    // waits for. The tap before has brought back the menu, hidden after ten idle seconds, and with
    // it this button.
    ASSERT_TRUE(town->tap("gnvFriend_btnBackhome_D"));
    town->step(3);
    EXPECT_TRUE(town->shows(localeText(Text::kNewInShop)));
}

TEST_F(Visit, OnlyOwnTownsOpenWithoutAPurchase)
{
    constexpr int kNotOwned = 92005;
    gameManager()->openMultiTown(kNotOwned);
    town->step(1);
    expectHome(true);
    EXPECT_TRUE(uiManager()->isOpen(Window::MultiTown)) << town->tree();
}
