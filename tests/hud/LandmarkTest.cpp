/*
 * Buys a clock tower, mixes stored rose beds into it and checks the levels, eco points, gold and
 * storage that result. The fixture places the tower through the shop's own path, then
 * chooseRoseBeds() and mix() lead from the tower's window to the confirmed question. Neither waits
 * for the result, so a test steps the game as far as the moment it wants to look at: during the
 * gauge, after the celebration or after a late reply. Eco points are compared with the value from
 * before the purchase, so the tower's own 200 are part of each sum.
 */
#include <gtest/gtest.h>

#include "data/codes/texts/Town.h"
#include "data/records/MixPrice.h"
#include "data/store/DataManager.h"
#include "host/phone/Phone.h"
#include "kit/Town.h"
#include "town/objects/TillhavenObject.h"
#include "ui/kit/Kit.h"
#include "ui/screens/UIManager.h"

using testkit::Town;

namespace {

// kGold is what remains after the purchase: the account starts with 910'000 and the tower costs
// 10'000.
constexpr int kClockTower = 901, kRoseBed = 318, kGold = 900'000;

TEST(MixPrice, ThePriceDependsOnEcoPointsAndGoldPrice)
{
    struct Case {
        int eco, gold;
        int64_t price;
    };
    testkit::World world;
    // The rows cover the edges: no gold price or a negative one, few or no eco points, and both at
    // zero. The last price is above 2'147'483'647, so it needs the 64-bit type.
    for (auto [eco, gold, price] : {Case{1000, 0, 500},
                                    {1001, -1, 500},
                                    {1000, 100, 195'569},
                                    {10, 100, 2500},
                                    {0, 100, 2500},
                                    {0, 0, 0},
                                    {20'000'000, 20'000'000, 3'893'399'999}}) {
        auto material = make<MapObj>();
        material->setOption_eco(eco);
        material->setBuy_gamecash(gold);
        EXPECT_EQ(mixPrice(*material), price) << eco << " eco points for " << gold;
    }
}

// The town has a clock tower, bought and placed as in the shop, and forty rose beds are in the storage.
struct Landmark : testing::Test {
    Landmark()
    {
        town.clear().set("lv", 10).set("gold", kGold + 10'000).put("storage", kRoseBed, 40).restart();
        // Has to be read before the tower is placed, or its 200 points would be missing from the
        // differences below.
        ecoBefore = dataManager()->getEcoPoint();
        auto tower = MapObj::mapObjWithID(kClockTower);
        tower->setCol(7);
        tower->setRow(3);
        tower->setUserUpgradeStep(1);
        uiManager()->placeShopItem(tower);
        town->step(0.5f);
        town->tap("edit_circleBtnOk");
        town->step(1);
        if (uiManager()->getMenuMode() != MenuMode::kTown) uiManager()->releaseEditMode();
        town->step(1);
    }

    void chooseRoseBeds(int count)
    {
        // After a level is gained the window opens again by itself, and a tap on the tower is then
        // not needed.
        if (!town->shows("landmark_bg")) town.tap(town.object(kClockTower));
        ASSERT_TRUE(town->tap("landmark_btnMix"));
        town->step(0.2f);
        ASSERT_TRUE(town->tap("landmark_choose_btnMix"));
        // The count starts at 1, so 40 beds take 39 taps. A count of 0 would still choose one bed.
        for (int i = 1; i < count; ++i) town->tap("storageSell_btnPlus");
    }

    void mix()
    {
        town->tap("landmark_detail_btnMix");
        ASSERT_TRUE(town->tap("notifSelect_btnOk"));
    }

    // The storage entry is used unchecked, so beds must be left. The tests that mix in all forty
    // call this just after a failure has returned them.
    int storedBeds() const { return dataManager()->getStorageData(kRoseBed, 0)->getAmount(); }

    Town town;
    int ecoBefore = 0;
};

TEST_F(Landmark, ALandmarkGainsLevelsWhenObjectsAreMixedIn)
{
    Ref<MapObj> bed = MapObj::mapObjWithID(kRoseBed);
    int points = bed->getOption_eco();
    EXPECT_EQ(dataManager()->getEcoPoint(), ecoBefore + 200);
    chooseRoseBeds(1);
    mix();
    town->step(4);
    EXPECT_TRUE(town->shows(formatText("%d / 50", points)));
    EXPECT_TRUE(town->shows(formatText("%d%%", points * 2)));
    EXPECT_EQ(dataManager()->getUserGold(), kGold - mixPrice(*bed));

    // Together with the first bed this always passes 50. With 12 points a bed, 50 / 12 gives 4
    // more, and 12 + 48 = 60.
    int more = 50 / points;
    chooseRoseBeds(more);
    mix();
    town->step(12);
    EXPECT_TRUE(town->shows("Level 3"));  // the panel opens again after the celebration
    EXPECT_EQ(dataManager()->getEcoPoint(), ecoBefore + 320);

    town.restart();
    EXPECT_TRUE(town->shows("911.png"));
    EXPECT_EQ(dataManager()->getEcoPoint(), ecoBefore + 320);
    EXPECT_EQ(storedBeds(), 39 - more);
}

TEST_F(Landmark, ALandmarkAtItsLastLevelTakesNoMoreObjects)
{
    chooseRoseBeds(40);
    mix();
    town->step(16);
    EXPECT_TRUE(town->shows(localeText(Text::kTopLevel)));
    EXPECT_EQ(dataManager()->getEcoPoint(), ecoBefore + 480);
    town->tap("landmark_btnMix");
    EXPECT_FALSE(uiManager()->isOpen(Window::Landmark));
}

TEST_F(Landmark, ClosingTheWindowWhileTheGaugeRisesEnablesTheTownAgain)
{
    chooseRoseBeds(40);
    mix();
    // One second is too short for the gauge to finish. The points must count in full although the
    // window closes early.
    town->step(1);
    ASSERT_TRUE(town->tap("C_btnClose"));
    town->step(1);
    EXPECT_FALSE(town->shows("landmark_bg"));
    EXPECT_TRUE(uiManager()->isTownTouchable());
    EXPECT_EQ(dataManager()->getEcoPoint(), ecoBefore + 480);
}

TEST_F(Landmark, AMixThatEndsAfterItsWindowWasClosedCountsItsPointsOnce)
{
    town->phone().platform.script.replyDelay = 2;
    chooseRoseBeds(1);
    mix();
    // Closes the question's window and the landmark's before the delayed reply arrives.
    for (int i = 0; i < 2; ++i) town->back();
    town->step(4);
    EXPECT_EQ(dataManager()->getEcoPoint(), ecoBefore + 200);
    EXPECT_EQ(storedBeds(), 39);
    EXPECT_TRUE(uiManager()->isTownTouchable());
}

TEST_F(Landmark, AFailedMixReturnsTheStoredObjects)
{
    chooseRoseBeds(40);
    // Set after the choice, so that just the mix itself fails.
    town->phone().server.unreachable = true;
    mix();
    town->step(1);
    EXPECT_EQ(storedBeds(), 40);
    EXPECT_EQ(dataManager()->getUserGold(), kGold);
    EXPECT_FALSE(uiManager()->getIndicatorView());
}

TEST_F(Landmark, NothingIsMixedWithoutTheGold)
{
    town.set("gold", 10).restart();
    chooseRoseBeds(1);
    // mix() can't be used here, since it requires that the question appears.
    town->tap("landmark_detail_btnMix");
    town->tap("notifSelect_btnOk");
    town->step(1);
    EXPECT_FALSE(town.asked("setcraftingitem"));
    town->back();
    town->back();
    town->step(0.5f);
    EXPECT_FALSE(town->shows("landmark_bg"));
    EXPECT_TRUE(uiManager()->isTownTouchable());
}

}  // namespace
