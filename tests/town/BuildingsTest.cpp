/*
 * Plays through the life of the town's buildings: buying, construction, production, spoiling,
 * moving and storing. A test writes account values or placed objects with put, set and add, and
 * restart then loads the town from them. After that it taps, lets simulated time pass with wait or
 * step, and compares states, pictures and goods. A restart late in a test checks that a result was
 * kept, so objects are looked up again after it instead of through an earlier pointer.
 */
#include <filesystem>

#include "ObjectJourneys.h"
#include "hud/panels/ObjectProductionStatePanel.h"
#include "town/buildings/Factories.h"

namespace {

constexpr int kCoop = 14, kMill = 16, kBakery = 402, kDairy = 403, kVault = 501, kThemePark = 561;
constexpr int kCorn = 2103, kWheat = 10002, kEgg = 2301, kFlour = 2401, kCheese = 2403;

class Buildings : public ObjectJourney {
protected:
    // Finds the bubble even while the idle town hides it.
    bool hasBubble(const std::string& picture) const { return contains(town->tree(), picture); }

    // Buys through the shop as a player would and sets the object down at column 16, row 20, so
    // that ground must be free and the account must have the level and the money. The tabs are
    // pressed in the given order, a main tab before its sub-tab.
    TillhavenObject* buy(int id, std::initializer_list<const char*> tabs)
    {
        press("gnv_btnShop_D");
        // A tip with a second shop button may have opened. tap reports whether the button was
        // there, so the purchase goes on either way; the two optional buttons further down work
        // alike.
        if (town->tap("gnv_btnShop_tip_btnShop_D")) town->step(0.6f);
        for (const char* tab : tabs) press(tab);
        press(dataManager()->getLocaleItemName(id));
        const MapObj* bought = town.object(id)->getMapObj();
        EXPECT_TRUE(bought->getIsPlace()) << "a new object appears on free ground";
        // drag takes a distance in tiles, not a target: an object that appeared at column 12, row
        // 18 is moved by 4 and 2.
        town.drag(16 - bought->getCol(), 20 - bought->getRow());
        press("edit_circleBtnOk_D");
        if (town->tap("notifSelect_btnOk")) town->step(0.6f);
        if (town->tap("edit_btnFinish_D")) town->step(0.6f);
        return town.objectAt(16, 20);
    }
};

TEST_F(Buildings, TheCoopTurnsCornIntoAnEgg)
{
    town.put("inven", kCorn, 1).restart();
    TillhavenObject* coop = town.object(kCoop);
    EXPECT_FALSE(partsMove(coop));
    town.tap(coop, 2);
    // The corn is spent when the run starts, not when the egg is collected.
    EXPECT_EQ(goods(kCorn), 0);
    EXPECT_TRUE(partsMove(coop));
    EXPECT_EQ(coop->getStatePanel(), nullptr);

    town.wait(3 * kMinute);
    EXPECT_FALSE(partsMove(coop));
    press("2301@2x", 5);  // the building's bubble
    EXPECT_EQ(stateOf(coop), osCompleteBuilding);
    EXPECT_FALSE(town->shows("2301@2x"));
    town.restart();
    EXPECT_EQ(goods(kEgg), 1);
}

TEST_F(Buildings, TheMillAsksForTheWheatThatItLacks)
{
    // One wheat is too little for a run; two give one flour, as the test with the missing icon
    // pictures shows.
    town.put("inven", kWheat, 1).restart();
    town.tap(town.object(kMill));
    EXPECT_TRUE(town->shows("10002@2x"));
    EXPECT_EQ(stateOf(town.object(kMill)), osCompleteBuilding);
    EXPECT_EQ(goods(kWheat), 1);
    EXPECT_FALSE(town.asked("fieldActs"));
}

TEST_F(Buildings, EveryBuildingMovesWhileItProducesAndItsProductSpoilsAtItsExpiry)
{
    for (int id : {kCoop, kBakery, kDairy, kThemePark}) {
        SCOPED_TRACE(id);
        town.account().town("1")->array("mapInfo")->clear();
        // Both times count from now: the run ends after one minute and the product expires after
        // two. The two waits of a minute below therefore land on ready and then on spoiled.
        town.add(id, 5, 5, osSeed, kMinute, 2 * kMinute).restart();
        TillhavenObject* building = town.object(id);
        EXPECT_EQ(bool(as<THFactoryShed>(building)), id == kDairy);
        EXPECT_TRUE(partsMove(building));
        town.wait(kMinute);
        EXPECT_EQ(stateOf(building), osComplete);
        EXPECT_FALSE(partsMove(building));
        town.wait(kMinute);
        EXPECT_TRUE(town->shows("stateFarm_Rot"));

        // This tap clears the spoiled product away, so the building is free again while the stock
        // of its product stays at 0.
        town.tap(building, 3);
        EXPECT_TRUE(town->shows("stateFactory_Ready"));
        town.restart();
        EXPECT_EQ(stateOf(town.object(id)), osCompleteBuilding);
        EXPECT_EQ(goods(town.object(id)->getMapObj()->getProduct_id()), 0);
    }
}

TEST_F(Buildings, AReadyProductStillSpoilsAfterTheAppWasInTheBackground)
{
    // A negative time lies in the past: the product has been ready for a minute and expires in an
    // hour, which the two hours below exceed.
    town.add(kBakery, 16, 20, osComplete, -kMinute, kHour).restart();
    town->background();
    town->frames(2);
    town->foreground();
    town.wait(2 * kHour);
    EXPECT_EQ(stateOf(town.object(kBakery)), osWither);
}

TEST_F(Buildings, AReadyProductStaysFreshWhenALoginSetsTheClockBackBeforeItsEndTime)
{
    constexpr int kCornField = 1;
    // A complete object whose end is still five seconds ahead is what a clock that went back
    // leaves behind. The state must not be worked out anew from the times.
    for (int id : {kBakery, kCornField}) town.add(id, id == kBakery ? 16 : 22, 20, osComplete, 5, kHour);
    town.restart();
    for (int id : {kBakery, kCornField}) EXPECT_EQ(stateOf(town.object(id)), osComplete) << id;
}

TEST_F(Buildings, AReadyProductStaysFreshWhenThePhonesClockIsCorrected)
{
    for (int id : {kCoop, kBakery}) {
        SCOPED_TRACE(id);
        town.clear().add(id, 16, 20, osSeed, 5, kHour).restart();
        town.wait(10);
        EXPECT_EQ(stateOf(town.object(id)), osComplete);
        // The run ended at second 5 and the clock stands near 10. One minute back puts it near
        // -50, about 55 seconds before the end, yet the product stays ready.
        town->setClock(Clock::now().seconds - kMinute);
        town->step(3);
        EXPECT_EQ(stateOf(town.object(id)), osComplete);
        EXPECT_FALSE(town->shows("stateFarm_Rot"));
    }
}

TEST_F(Buildings, AProductWithoutAnExpiryTimeNeverSpoils)
{
    // No expiry is passed, and the end lies a day back although the stored state is still osSeed.
    town.add(kDairy, 16, 20, osSeed, -kDay).restart();
    town.wait(300 * kDay);
    town.tap(town.object(kDairy), 3);
    EXPECT_EQ(goods(kCheese), 1);
}

TEST_F(Buildings, AnActionEndsEvenWhenThePicturesOfItsIconAreMissing)
{
    town.put("inven", kWheat, 2).restart();
    std::filesystem::remove(dataManager()->getAssetFilePath("stateFactory_effDoingIcon.plist"));
    town.tap(town.object(kMill));
    town.wait(4 * kMinute);
    town.tap(town.object(kMill), 3);
    EXPECT_EQ(goods(kFlour), 1);
}

TEST_F(Buildings, ABakeryIsBuiltInTwoStages)
{
    town.set("lv", 2).restart();
    int gold = dataManager()->getUserGold();
    TillhavenObject* bakery = buy(kBakery, {"Shop_Menu_Tab_02"});
    EXPECT_EQ(pictureOf(bakery), "Building_3_3_01");
    // Construction takes 300 seconds, and the picture changes half-way. The restart between the
    // halves checks that the second stage is restored and not begun again.
    town.wait(150);
    EXPECT_EQ(pictureOf(bakery), "Building_3_3_02");
    town.restart();
    EXPECT_EQ(pictureOf(town.object(kBakery)), "Building_3_3_02");
    town.wait(150);
    EXPECT_TRUE(heard("UI_finish"));
    EXPECT_EQ(pictureOf(town.object(kBakery)), "402");
    EXPECT_EQ(dataManager()->getUserGold(), gold - 600);
}

TEST_F(Buildings, ABuildingThatIsFinishedWhileItIsMovedReturnsToItsPlace)
{
    town.clear().add(kBakery, 10, 10, osBuilding, kMinute).restart();
    TillhavenObject* bakery = town.object(kBakery);
    town.hold(bakery);
    town.drag(3, 0);
    // The construction ends after one minute, in the middle of the move. The move was not
    // confirmed, so finishing the edit takes the bakery from column 13 back to 10.
    town.wait(2 * kMinute);
    EXPECT_TRUE(bakery->getIsEditMode());
    press("edit_btnFinish_D");
    EXPECT_EQ(town.objectAt(10, 10), bakery);
    EXPECT_EQ(stateOf(bakery), osCompleteBuilding);
    EXPECT_TRUE(bakery->getStatePanel() && bakery->getStatePanel()->isVisible());
    EXPECT_EQ(dataManager()->getMapInfo()->count(), 2);
}

TEST_F(Buildings, AVaultPaysEveryDayUntilItsTermIsOver)
{
    town.set("lv", 5).set("cash", 20).restart();
    EXPECT_EQ(pictureOf(buy(kVault, {"Shop_Menu_Tab_08", "shop_cash_subMenu_03"})), "Building_3_3_01");
    town.wait(kMinute);
    town.restart();
    town.wait(1);
    ASSERT_EQ(stateOf(town.object(kVault)), osCompleteBuilding) << "its construction is no run";

    // One pass is one day's run: the first tap starts it and the tap after a day collects 1000
    // gold. The gold is read just before collecting, so that only this payment counts.
    for (int day = 0; day < 2; ++day) {
        town.tap(town.object(kVault), 2);
        EXPECT_TRUE(partsMove(town.object(kVault)));
        town.wait(kDay);
        int gold = dataManager()->getUserGold();
        town.tap(town.object(kVault), 4);
        EXPECT_EQ(dataManager()->getUserGold(), gold + 1000);
    }
    town.wait(30 * kDay);
    EXPECT_TRUE(hasBubble("stateVault_IconX"));
}

TEST_F(Buildings, AStoredVaultKeepsItsTermAndLeavesNoBubble)
{
    // The term ends a minute from now, so the two minutes in storage outlast it.
    town.add(kVault, 16, 20, osCompleteBuilding, 0, kMinute).restart();
    int64_t uid = town.object(kVault)->getMapObj()->getUid();
    // The weak reference turns empty once the node is destroyed, which shows that storing removes
    // the object instead of hiding it.
    Weak<Node> vault = town.object(kVault);
    town.hold(town.object(kVault));
    press("edit_circleBtnInven_D");
    press("edit_btnFinish_D");
    EXPECT_FALSE(vault);
    town.wait(2 * kMinute);
    EXPECT_FALSE(hasBubble("stateVault_IconX"));

    auto* stored = dataManager()->getVaultArray()->at<MapObj>(0);
    // The stored record itself is installed again, so its uid and its expired term have to come
    // back with it.
    stored->setInstall_type(fromStorage);
    uiManager()->installObject(stored);
    town->step(0.5f);
    press("edit_circleBtnOk_D", 1.5f);
    EXPECT_TRUE(hasBubble("stateVault_IconX"));
    town.restart();
    EXPECT_EQ(town.object(kVault)->getMapObj()->getUid(), uid);
    EXPECT_EQ(stateOf(town.object(kVault)), osWither);
}

TEST_F(Buildings, ATapOnTheRestaurantOpensTheCookingWindow)
{
    town.set("lv", 35).add(551, 16, 20, osCompleteBuilding).restart();
    EXPECT_EQ(pictureOf(town.object(551)), "551");
    town.tap(town.object(551));
    EXPECT_TRUE(uiManager()->getCookingView());
}

}  // namespace
