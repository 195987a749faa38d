/*
 * Plays the town through taps, drags and time steps, as a player would, and compares the objects
 * on the field, the data manager's numbers and the account on the test server. A typical test
 * prepares the account, loads the town with begin() or restart(), acts, and restarts to see
 * whether the change was saved and not merely shown. Time has to be stepped on by hand, as
 * windows, replies and animations need it. Edits go through an object in edit mode, which is
 * confirmed, put back or stored with its round buttons before the mode is left.
 */
#include <gtest/gtest.h>

#include <set>

#include "data/codes/TownCodes.h"
#include "data/codes/texts/General.h"
#include "engine/scene/Director.h"
#include "game/flow/GameManager.h"
#include "kit/Possessions.h"
#include "net/replies/Reply.h"
#include "quest/model/QuestManager.h"
#include "shop/Shopper.h"
#include "town/layers/TownFieldLayer.h"
#include "town/objects/TillhavenObject.h"

// Tests that place, move, store and sell objects by taps.

namespace {

constexpr int kBridge = 646, kBench = 611, kRoad = 701, kSand = 801;
// kOk confirms the object in hand, kDone leaves the edit mode.
constexpr const char *kOk = "edit_circleBtnOk_D", *kDone = "edit_btnFinish_D";

class Arranging : public Shopper {
protected:
    // Gives the column as x and the row as y. The object must be in the town, as there is no check
    // for null.
    static Point placeOf(int id) { return testkit::Town::object(id)->getMapObj()->getLocInfo(); }
    // Returns the first object on the field that is in edit mode, or null if there is none.
    // Children of another type are passed over, as the cast gives null for them.
    static TillhavenObject* edited()
    {
        for (auto& child : testkit::Town::field().getChildren()) {
            if (auto* object = as<TillhavenObject>(child); object && object->getIsEditMode()) return object;
        }
        return nullptr;
    }
    // town.drag() wants a distance in tiles, so the target is turned into one. From column 10 and
    // row 17 to 14 and 13 it drags by 4 and -4.
    void dragTo(const TillhavenObject* object, int col, int row)
    {
        town.drag(col - object->getMapObj()->getCol(), row - object->getMapObj()->getRow());
    }
    void openRoads()
    {
        openShop(kDecor);
        for (auto* button : {"Shop_Object_SubMenu_03", "Shop_Object_btnType_D", "editObj_invenAll_btnRoad_D"})
            tap(button);
    }
    // The tool box may still be open from before, and then its storage button can be tapped at
    // once.
    void install()
    {
        if (!town->shows("gnv_ex_btnInven_D")) tap("gnv_btnTool_D");
        tap("gnv_ex_btnInven_D");
        tap("archive_btnInstallS_D");
    }
    // Runs after every test: even if a test looks right on the screen, it fails when the server
    // has refused one of its requests.
    void TearDown() override { EXPECT_EQ(town->phone().server.takeRefusals(), Names()); }
};

}  // namespace

TEST_F(Arranging, WhatFloatsInTheSkyIsInViewWhenItIsPlaced)
{
    constexpr int kKite = 954;
    town.put("storage", kKite, 1).restart();
    install();
    ASSERT_TRUE(edited());
    EXPECT_TRUE(edited()->isPlace()) << "it appears over free ground";
    const Node* kite = edited()->getBody();
    const Size size = kite->getContentSize();
    const Rect window{{0, 0}, Director::shared().getWinSize()};
    // Two opposite corners inside the window mean that the whole picture is in view. The object's
    // own origin is checked as well, because the picture floats away from it.
    EXPECT_TRUE(window.contains(kite->convertToWorldSpace({0, 0})));
    EXPECT_TRUE(window.contains(kite->convertToWorldSpace({size.width, size.height})));
    EXPECT_TRUE(window.contains(edited()->convertToWorldSpace({0, 0})));
    tap(kOk);
}

TEST_F(Arranging, ANewObjectFindsFreeGroundAnywhereInTheTown)
{
    constexpr int kFree = 4;  // columns and rows at the right corner
    town.put("storage", kBridge, 1);
    const int size = dataManager()->getTownSize();
    for (int col = size - 1; col >= 0; --col) {
        for (int row = size - 1; row >= 0; --row) {
            // Covers the town with benches except for a block of 4x4 tiles. In a town of 20 tiles,
            // columns 16 to 19 with rows 0 to 3 stay free. Tiles that are already taken are left
            // alone.
            if ((col < size - kFree || row >= kFree) &&
                dataManager()->isEmptyMapWithRect({float(col), float(row), 1, 1}, true))
                town.add(kBench, col, row);
        }
    }
    town.restart();
    // Looks at the corner opposite the free block, so the new object can be seen only if the view
    // moves to it.
    town.look(0, size - 1);
    install();
    ASSERT_TRUE(edited());
    EXPECT_TRUE(edited()->isPlace());
    const Rect window({0, 0}, Director::shared().getWinSize());
    EXPECT_TRUE(window.contains(edited()->convertToWorldSpace({0, 0}))) << "the player doesn't see it";
}

// Outside, the player might not reach it any more.
TEST_F(Arranging, AnObjectThatIsDraggedOffTheLandReturnsAlsoWhenTheTouchIsLost)
{
    town.put("storage", kBench, 1).restart();
    town.look(0, 0);
    install();
    // The first round lifts the finger, the second loses the touch. Columns start at 0, so -4 lies
    // outside the land.
    for (const bool isLost : {false, true}) {
        const Point from = town.pixelOf(placeOf(kBench).x, placeOf(kBench).y), to = town.pixelOf(-4, 2);
        town->down(0, from.x, from.y);
        town->step(0.1f);
        town->move(0, to.x, to.y);
        town->step(0.1f);
        // Makes sure that the object really was outside while the finger was down. Otherwise the
        // check after the touch would prove nothing.
        EXPECT_LT(placeOf(kBench).x, 0);
        if (isLost)
            TouchDispatcher::shared().cancelled();  // another window has the mouse now
        else
            town->up(0, to.x, to.y);
        town->step(0.1f);
        EXPECT_GE(placeOf(kBench).x, 0) << isLost;
    }
    tap(kOk);
}

TEST_F(Arranging, AnObjectIsMovedTurnedStoredInstalledAndSold)
{
    town.add(kBridge, 10, 17);
    begin(0);
    int eco = dataManager()->getEcoPoint();
    town.hold(town.object(kBridge));
    dragTo(town.object(kBridge), 14, 13);
    EXPECT_FALSE(town.object(kBridge)->isPlace()) << "the house stands there";
    EXPECT_TRUE(town->shows("edit_circleBtnOk_X"));
    dragTo(town.object(kBridge), 6, 17);
    tap("edit_circleBtnRotate_D");
    tap(kOk);
    // The drawing order follows the place: here the bridge stands behind the house, and later at
    // column 15 and row 16 in front of it.
    EXPECT_LT(town.object(kBridge)->getZOrder(), town.object(kHouseId)->getZOrder());
    tap(kDone);
    town.restart();
    EXPECT_EQ(placeOf(kBridge), Point(6, 17));
    // The bridge's side of two tiles has moved from the width to the height, which shows that the
    // turn was saved too.
    EXPECT_EQ(town.object(kBridge)->getThHeight(), 2);

    town.hold(town.object(kBridge));
    tap("edit_circleBtnInven_D");
    tap(kDone);
    EXPECT_EQ(town.object(kBridge), nullptr);
    // Its 20 points count only while it stands in the town. They are gone when it is stored, come
    // back when it is installed and go again with the sale.
    EXPECT_EQ(dataManager()->getEcoPoint(), eco - 20);

    install();
    dragTo(town.object(kBridge), 15, 16);
    tap(kOk);
    EXPECT_EQ(uiManager()->getMenuMode(), MenuMode::kTown) << "it was the only one";
    EXPECT_GT(town.object(kBridge)->getZOrder(), town.object(kHouseId)->getZOrder());
    town.restart();
    EXPECT_EQ(placeOf(kBridge), Point(15, 16));
    EXPECT_EQ(dataManager()->getEcoPoint(), eco);

    town.hold(town.object(kBridge));
    tap("edit_circleBtnSell_D");
    ok();
    tap(kDone);
    // The first round checks the running town, the second the same town after a restart.
    for (int round = 0; round < 2; ++round, town.restart()) {
        EXPECT_EQ(town.object(kBridge), nullptr);
        EXPECT_EQ(dataManager()->getUserGold(), 48);
        EXPECT_EQ(dataManager()->getEcoPoint(), eco - 20);
    }
}

// The limit of one landmark holds for each town, so a player with two towns can store two.
TEST_F(Arranging, TwoStoredLandmarksOfOneTypeKeepTheirOwnRecords)
{
    constexpr int kClockTower = 901;
    town.clear().add(kClockTower, 6, 17).add(kClockTower, 6, 12);
    begin(0);
    std::set<int64_t> stored, installed;
    for (int i = 0; i < 2; ++i) {
        // The uid tells apart two objects with the same id. After the first tower is stored, the
        // same call finds the other one.
        stored.insert(town.object(kClockTower)->getMapObj()->getUid());
        town.hold(town.object(kClockTower));
        tap("edit_circleBtnInven_D");
        tap(kDone);
    }
    for (int row : {17, 12}) {
        install();
        ASSERT_TRUE(edited());
        installed.insert(edited()->getMapObj()->getUid());
        dragTo(edited(), 6, row);
        tap(kOk);
        // Editing ends after each tower, even though the second is still in the storage after the
        // first round.
        EXPECT_EQ(uiManager()->getMenuMode(), MenuMode::kTown);
    }
    // If the two records were mixed up, one uid would turn up twice and the sets would differ.
    EXPECT_EQ(installed, stored);
}

TEST_F(Arranging, AMoveThatIsNotConfirmedIsUndone)
{
    town.add(kBridge, 10, 17).restart();
    for (const char* way : {"edit_circleBtnBack_D", kDone}) {
        town.hold(town.object(kBridge));
        town.drag(2, 2);
        tap("edit_circleBtnRotate_D");
        tap(way);
        // The back button can leave the edit mode on, so it is ended here. After kDone there is
        // nothing left to do.
        if (uiManager()->getMenuMode() == MenuMode::kEdit) tap(kDone);
        EXPECT_EQ(placeOf(kBridge), Point(10, 17)) << way;
        EXPECT_EQ(town.object(kBridge)->getThWidth(), 2);
        // The map of taken tiles must be restored along with the picture, or something else could
        // be placed on the bridge.
        EXPECT_FALSE(dataManager()->isEmptyMapWithRect({10, 17, 1, 1}, true));
        // Nothing has changed in the end, so no request may be sent.
        EXPECT_EQ(sent("fieldEdit"), 0);
    }
}

TEST_F(Arranging, RoadsCanBePlacedOneAfterAnotherUntilTheGoldRunsOut)
{
    begin(30);
    int roads = dataManager()->getWalkList()->count();
    openRoads();
    tapCard("Cobbled road");
    dragTo(edited(), 8, 18);
    // Only the first road is dragged. The next ones appear by themselves at rows 17 and 16, and
    // after the third the gold doesn't suffice for another, so the edit mode ends. The three
    // purchases travel in one request.
    for (int i = 0; i < 3; ++i) tap(kOk);
    EXPECT_EQ(uiManager()->getMenuMode(), MenuMode::kTown);
    EXPECT_EQ(sent("buyItems"), 1);
    town.restart();
    EXPECT_EQ(dataManager()->getWalkList()->count(), roads + 3);
    for (int row : {18, 17, 16}) EXPECT_TRUE(dataManager()->canPlaceVillager({8, float(row)})) << row;
}

TEST_F(Arranging, TheNumberOverANewObjectCountsTheStorageAndAllTowns)
{
    town.clear().put("storage", kRoad, 2).put("storage", kSand, 2);
    begin(30, 36);
    for (auto* button : {"gnv_btnMulti_D", "gnv_btnMulti_tip_btnMultiB_D", "30"}) tap(button);
    ok();
    Ref<MapObj> road = MapObj::mapObjWithID(kRoad);
    road->setUid(1);
    // Writes a road straight into the records of the second town, which isn't the one on the
    // screen. With the two in the storage that makes 3, and the one placed below makes 4.
    placed::listFor(town.account().town("2"), road)->add(road->getObjectString());
    town.restart();
    openRoads();
    tapCard("Cobbled road");
    EXPECT_TRUE(town->shows("You have 3"));
    dragTo(edited(), 8, 18);
    tap(kOk);
    EXPECT_TRUE(town->shows("You have 4"));

    town.restart();
    openShop(kViews);
    tap("Shop_Bg_SubMenu_02");
    tapCard("Sand");
    EXPECT_TRUE(town->shows(kOk));
    EXPECT_FALSE(town->shows("You have")) << "floor tiles in the town aren't counted";
}

TEST_F(Arranging, ALateReplyBringsNoButtonsBackWhileAnObjectIsPlaced)
{
    begin(30);
    openRoads();
    tapCard("Cobbled road");
    // Calls directly what the reply would call, so that it arrives exactly while the road is in
    // hand.
    questManager()->setQuestData(make<Array>().get());  // what a reply with quests does
    town->step(1);
    EXPECT_FALSE(town->shows("gnv_btnWeekly_D"));
}

TEST_F(Arranging, FloorTilesJoinTheirNeighboursAndAreMovedInTheirOwnMode)
{
    begin(1000);
    openShop(kViews);
    tap("Shop_Bg_SubMenu_02");
    tapCard("Sand");
    // Tiles cover two by two, so these four places touch and form a square of 4x4.
    for (auto [col, row] : {std::pair{9, 17}, {11, 17}, {9, 19}, {11, 19}}) {
        dragTo(town.object(kSand), col, row);
        tap(kOk);
    }
    tap(kDone);
    // Collects the different pictures that the four tiles show, to compare them later with the
    // picture of a tile without neighbours.
    auto pictures = [&] {
        std::set<std::string> shown;
        for (auto [col, row] : {std::pair{9, 17}, {11, 17}, {9, 19}, {11, 19}}) {
            if (auto* tile = town.objectAt(col, row)) shown.insert(tile->getBody()->describe());
        }
        return shown;
    };
    town.restart();
    EXPECT_EQ(dataManager()->getTileInfo()->count(), 4);
    EXPECT_EQ(dataManager()->getUserGold(), 1000 - 4 * 12);
    auto joined = pictures();

    tap("gnv_btnTool_D");
    tap("gnv_ex_btnEdit_D");
    // Floor tiles can't be picked up in the ordinary edit mode, so this switches to theirs.
    tap("edit_btnModeOff_D");
    town.tap(town.objectAt(11, 19));
    EXPECT_TRUE(town->shows("edit_btnModeOn_D"));
    town.drag(4, 2);
    tap(kOk);
    tap(kDone);
    town.restart();
    // The tile went from 11, 19 by 4 columns and 2 rows, away from its neighbours.
    ASSERT_NE(town.objectAt(15, 21), nullptr);
    EXPECT_FALSE(joined.contains(town.objectAt(15, 21)->getBody()->describe())) << "a tile by itself";
}

TEST_F(Arranging, StoredAndBoughtObjectsAreSentInSeparateRequests)
{
    town.put("storage", kBench, 2);
    begin(10);
    install();
    dragTo(edited(), 8, 18);
    tap(kOk);
    tap("installObj_btnInven_D");
    // Going to the storage sends the placed bench at once, before anything is bought.
    EXPECT_EQ(sent("putItems"), 1);
    EXPECT_NE(uiManager()->getMyHouseView(), nullptr);
    town->back();
    town->step(1);

    openRoads();
    tapCard("Cobbled road");
    tap("edit_btnShop_D");
    ASSERT_NE(uiManager()->getShopView(), nullptr) << "back to where it came from";
    tapCard("Cobbled road");
    dragTo(edited(), 8, 20);
    tap(kOk);
    town.restart();
    // The bench that was placed has left the storage, the other one is still there, and the road
    // was paid for and saved.
    EXPECT_EQ(town.account().count("storage", kBench), 1);
    EXPECT_EQ(town.objectAt(8, 20)->getMapObj()->getObjID(), kRoad);
}

TEST_F(Arranging, TheBackKeyRightAfterTheFinishButtonLeavesALiftedObjectInTheTown)
{
    town.hold(town.object(16));
    ASSERT_TRUE(town->tap(kDone));
    // No time passes between the two, so the key arrives while the finish button's work is still
    // going on.
    town->back();
    town->step(1);
    EXPECT_TRUE(town.object(16)->isRunning());
}

TEST_F(Arranging, TheFlatViewShowsFootprintsAndItsButtonKeepsItsState)
{
    town.hold(town.object(16));
    tap("gnv_btnFlatOff_D");
    // The flat view hides the pictures of the other objects but not of the one in hand. Putting
    // that one back and tapping another must not reset the view, so the button still reads On.
    EXPECT_FALSE(town.object(kHouseId)->getBody()->isVisible());
    EXPECT_TRUE(town.object(16)->getBody()->isVisible()) << "it is being moved";
    tap("edit_circleBtnBack_D");
    town.tap(town.object(14));
    tap("gnv_btnFlatOn_D");
    EXPECT_TRUE(town.object(kHouseId)->getBody()->isVisible());
}

TEST_F(Arranging, TheBackButtonOfTheSowingBarWorksOnlyWhenTheBarIsFullyShown)
{
    openShop(kCrops);
    town->tap(middleOf(card("Corn")), 380);
    town->step(0.4f);
    // After 0.4 seconds the button can already be hit, but the bar is still moving and the tap
    // must not end the sowing.
    ASSERT_TRUE(town->tap("crops_btnSelect_D"));
    EXPECT_EQ(uiManager()->getMenuMode(), MenuMode::kSow);
    town->step(0.6f);
    EXPECT_TRUE(town->shows("2103") && !town->shows("multiSign_R_get"));
    town.tap(town.objectAt(13, 3));
    tap("crops_btnSelect_D");
    // Leaving the bar sends the one field that was sown and leads back to the shop.
    EXPECT_EQ(sent("actSow"), 1);
    EXPECT_NE(uiManager()->getShopView(), nullptr);
}

TEST_F(Arranging, BuyingASceneryForCashAsksFirstAndTheOldSceneryCanBeRestored)
{
    begin(0, 6);
    openShop(kViews);
    tap("Shop_Bg_SubMenu_03");
    tapCard("Snowy ground");
    EXPECT_EQ(town.field().getChildren().back()->isVisible(), false) << "the signs lead nowhere now";
    tap("edit_btnShop_D");
    EXPECT_EQ(dataManager()->getTownTileID(), 1101) << "only tried out";
    tapCard("Snowy ground");
    tap("edit_btnBuy_D");
    EXPECT_TRUE(town->shows(localeText(Text::kSpendCash, 6)));
    ok();
    town.restart();
    EXPECT_EQ(dataManager()->getTownTileID(), 1103);
    EXPECT_EQ(dataManager()->getUserCash(), 0);

    // Takes the old ground from the storage. A scenery has no place to choose, so kDone alone
    // keeps it, and the snowy ground goes into the storage in exchange.
    install();
    tap(kDone);
    town.restart();
    EXPECT_EQ(dataManager()->getTownTileID(), 1101);
    EXPECT_EQ(town.account().count("storage", 1103), 1);
}

TEST_F(Arranging, AGroundThatAnotherTownShowsTooCanBeRestored)
{
    begin(0, 36);
    for (auto* button : {"gnv_btnMulti_D", "gnv_btnMulti_tip_btnMultiB_D", "30"}) tap(button);
    ok();
    town.restart();
    // Both towns now show the same ground. Without the second town the test would repeat the one
    // above.
    ASSERT_EQ(dataManager()->getMyTownCount(), 2);
    openShop(kViews);
    tap("Shop_Bg_SubMenu_03");
    tapCard("Snowy ground");
    tap("edit_btnBuy_D");
    ok();
    town.restart();
    install();
    tap(kDone);
    town.restart();
    EXPECT_EQ(dataManager()->getTownTileID(), 1101);
}

TEST_F(Arranging, AQuestsObjectIsShownAfterAFailedWayOnlyIfItIsInTheTownThatLoadsInstead)
{
    constexpr int kBakery = 402;
    begin(0, 36);
    for (auto* button : {"gnv_btnMulti_D", "gnv_btnMulti_tip_btnMultiB_D", "30"}) tap(button);
    ok();
    town.add(kBakery, 20, 20, osSeed, 4000, 86'400);
    Ref<MapObj> bench = MapObj::mapObjWithID(kBench);
    bench->setUid(1);
    // The bench stands only in the second town and the bakery only in the main one. Since the way
    // to the second town fails, only the bakery can be shown.
    placed::listFor(town.account().town("2"), bench.get())->add(bench->getObjectString());
    town.restart();
    for (const bool turnsAway : {false, true}) {
        for (int object : {kBench, kBakery}) {
            SCOPED_TRACE(testing::Message() << object << (turnsAway ? ", turned away" : ", reply lost"));
            uiManager()->setShowInfoObjId(object);  // as the button of a quest's task does
            // Either one reply is lost, or the app goes to the background in the middle of the
            // way. In both cases the main town loads instead.
            town->phone().platform.script.repliesToLose = !turnsAway;
            gameManager()->openMultiTown(kFirstExtraTownId);
            if (turnsAway) town->background(), town->foreground();
            town->step(8);
            EXPECT_FALSE(town->shows(localeText(Text::kNoLongerAvailable)));
            EXPECT_EQ(town->shows("Bakery"), object == kBakery);
            town->back();
            town->step(1);
            EXPECT_TRUE(uiManager()->isTownTouchable());
        }
    }
}

TEST_F(Arranging, TheStorageKeepsTheOldGroundOfEachOfThreeTowns)
{
    constexpr int kGrass = 1101;
    town.set("lv", 20).set("gold", 900'000).set("cash", 900).restart();
    for (auto [button, price] : {std::pair{"B", "30"}, {"C", "60"}}) {
        tap("gnv_btnMulti_D");
        tap(formatText("gnv_btnMulti_tip_btnMulti%s_D", button));
        tap(price);
        ok();
        town.restart();
    }
    ASSERT_EQ(dataManager()->getMyTownCount(), 3);
    const char* grounds[] = {"Snowy ground", "Autumn ground", "Sandy ground"};
    int kept = 0;
    for (int id : {kMainTownId, kFirstExtraTownId, kSecondExtraTownId}) {
        if (id != kMainTownId) {
            gameManager()->openMultiTown(id);
            town->step(4);
        }
        openShop(kViews);
        tap("Shop_Bg_SubMenu_03");
        tapCard(grounds[kept]);
        tap("edit_btnBuy_D");
        // The question comes up only for some of the grounds, so it is answered only if it is
        // there.
        if (town->shows("notifSelect_btnOk_D")) ok();
        town->step(2);
        // Each town gives up its own copy of the same ground, so the number grows from 1 to 3.
        // This line raises kept, which the next line and the choice of the next ground rely on, so
        // their order matters.
        EXPECT_EQ(stored(kGrass), ++kept);
        EXPECT_EQ(town.account().count("storage", kGrass), kept);
    }
}

TEST_F(Arranging, ThePreviewOfASceneryGoesOnAfterTheAppWasInTheBackground)
{
    begin(5500, 0);
    for (auto [tab, name] :
         {std::pair{"Shop_Bg_SubMenu_01", "Coast"}, {"Shop_Bg_SubMenu_03", "Autumn ground"}}) {
        town->step(6);  // waits until the celebration has ended
        openShop(kViews);
        tap(tab);
        tapCard(name);
        town->background();
        town->foreground();
        town->step(1);
        tap("edit_btnBuy_D");
    }
    EXPECT_EQ(std::pair(dataManager()->getTownBgID(), dataManager()->getTownTileID()), std::pair(1002, 1102));
    // A restart must not change what the player owns. A difference would mean that something was
    // shown but not saved.
    const testkit::Possessions before = testkit::inTheRecords();
    town.restart();
    EXPECT_EQ(testkit::changes(before, testkit::inTheRecords()), "");
}

// A lost reply or a declined action does this at any moment.
TEST_F(Arranging, ATownThatIsLoadedAnewDuringAPurchaseAnswersTaps)
{
    constexpr int kCorn = 1;
    for (auto [tab, card] : {std::pair{kViews, "Coast"}, {kLand, "Town of 26x26 tiles"}}) {
        SCOPED_TRACE(card);
        // The corn is ripe from the start, so a single tap harvests it and leaves the field empty.
        // That shows whether taps reach the town at all.
        town.clear().add(kCorn, 17, 4, osComplete, -60, 86'400);
        begin(9000, 0, 30);
        openShop(tab);
        tapCard(card);
        // Loads the town anew while the purchase is still open, so whatever it has blocked must be
        // freed again.
        reply::goHome();
        town->step(4);
        town.tap(town.objectAt(17, 4));
        EXPECT_EQ(town.objectAt(17, 4)->getMapObj()->getState(), osEmpty);
        town.tap(town.object(kHouseId));
        EXPECT_TRUE(uiManager()->isOpen(Window::MyHouse));
    }
}

// In the flat view, each object has edges while no window is in front.
TEST_F(Arranging, TheViewModeOfALandmarksWindowEndsWithItsTown)
{
    constexpr int kClockTower = 901;
    town.add(kClockTower, 7, 3).restart();
    town.tap(town.object(kClockTower));
    ASSERT_EQ(uiManager()->getViewMode(), ViewMode::kLandmarkInfo);
    town->background();
    town->foreground();
    town->step(4);
    // The window disappears with the old town without being closed by the player, so the mode has
    // to be reset on that way too.
    EXPECT_EQ(uiManager()->getViewMode(), ViewMode::kNone);
}

TEST_F(Arranging, EnlargingTheTownKeepsTheObjectsInIt)
{
    town.add(645, 20, 20).add(kSand, 9, 17);
    begin(0, 0, 10);
    openShop(kLand);
    tapCard("Town of 26x26 tiles");
    ok();
    town->step(6);
    town.closeWindows();
    ASSERT_EQ(dataManager()->getTownSize(), 26);
    // The position on the field is worked out from column and row, and the new size must not leave
    // an object at its old position. The map of taken tiles has to follow as well.
    for (int id : {645, kSand, kHouseId})
        EXPECT_EQ(town.object(id)->getPosition(), uiManager()->getLocWithFieldLocInfo(placeOf(id))) << id;
    EXPECT_FALSE(dataManager()->isEmptyMapWithRect({20, 20, 1, 1}, true));

    town.hold(town.object(645));
    town.drag(5, 5);
    tap(kOk);
    tap(kDone);
    town.restart();
    // Columns and rows run from 0 to 25 in a town of 26 tiles, so the object now stands on the
    // outermost tile.
    EXPECT_EQ(placeOf(645), Point(25, 25));
}

TEST_F(Arranging, ALargerHouseIsPlacedBeforeThePlayerPaysForIt)
{
    begin(200);
    int eco = dataManager()->getEcoPoint();
    auto preview = [&] {
        // One of the ways below leads back to the house's window, and then it is open already.
        if (!uiManager()->getMyHouseView()) town.tap(town.object(kHouseId));
        tap("upgrade_btnGold_D");
        if (town->shows("notifSelect_btnOk_D")) ok();
        EXPECT_EQ(town.object(kHouseId)->getThWidth(), 4);
    };
    // Three ways to leave without paying. After each, the house must have its old size and place.
    for (const char* way : {"edit_circleBtnBack_D", "Upgrade_btnHouse_D", kDone}) {
        preview();
        town.drag(1, 2);
        tap(way);
        EXPECT_EQ(dataManager()->getHouseLevel(), 1) << way;
        EXPECT_EQ(town.object(kHouseId)->getThWidth(), 3);
        EXPECT_EQ(placeOf(kHouseId), Point(14, 13));
        // The larger house on trial must not be counted as a second one or use up the limit.
        EXPECT_EQ(town.field().getLimitCount(kHouseId), 1);
        EXPECT_EQ(dataManager()->getInstallObjectCount(kHouseId), 1);
    }
    preview();
    town.drag(1, 2);
    tap(kOk);
    town->step(6);
    for (int round = 0; round < 2; ++round, town.restart()) {
        EXPECT_EQ(town.object(kHouseId)->getSpriteFrameName(false), "100_2");
        // The house stood at 14, 13 and was dragged by 1 and 2.
        EXPECT_EQ(placeOf(kHouseId), Point(15, 15));
        EXPECT_EQ(dataManager()->getInstallObjectCount(kHouseId), 1);
        EXPECT_EQ(dataManager()->getEcoPoint(), eco + 40);
        EXPECT_EQ(dataManager()->getUserGold(), 0);
    }
}

TEST_F(Arranging, TheHouseIsInViewWhenALargerOneIsPlaced)
{
    town.add(kBench, 2, 2);
    begin(200);
    town.field().lookAt(*town.object(kBench));
    auto middle = [&] { return town.object(kHouseId)->convertToWorldSpace({0, 0}); };
    const Size window = Director::shared().getWinSize();
    const Rect inner{{window.width / 4, window.height / 4}, {window.width / 2, window.height / 2}};
    // Inner is the middle half of the window. The house must be outside it at first, or the check
    // after the upgrade would pass even if the view never moved.
    ASSERT_FALSE(inner.contains(middle()));
    uiManager()->openMyHouse();
    town->step(2);
    tap("upgrade_btnGold_D");
    ok();
    EXPECT_TRUE(inner.contains(middle()));
    tap(kDone);
}

TEST_F(Arranging, MovedObjectsAreSavedEvenIfTheAppWasInTheBackground)
{
    town.add(kBridge, 10, 17).restart();
    town.hold(town.object(kBridge));
    town.drag(2, 2);
    tap(kOk);
    // Object 16 is still in hand, without kOk, when the app goes to the background, and its move
    // must be kept all the same.
    town.tap(town.object(16));
    town.drag(-2, 4);
    town->background();
    town->foreground();
    town->step(2);
    tap(kDone);
    for (int round = 0; round < 2; ++round, town.restart()) {
        EXPECT_EQ(placeOf(kBridge), Point(12, 19));
        EXPECT_EQ(placeOf(16), Point(7, 13));
    }
}

TEST_F(Arranging, TheToolBoxClosesWhenAnObjectIsPickedUp)
{
    town.add(kBench, 10, 17);
    begin(0);
    tap("gnv_btnTool_D");
    // The object is held while the tool box is open, so the edit buttons have to replace it.
    town.hold(town.object(kBench));
    ASSERT_TRUE(town->shows(kDone));
    EXPECT_FALSE(town->shows("gnv_ex_btnStorage_D"));
}

TEST_F(Arranging, AHeldObjectStaysWhileAnotherFingerPressesAButton)
{
    const Point shop = toGL(town->find("gnv_btnShop_D")->convertToWorldSpace({20, 20}));
    town->down(1, 700, 470);  // the house
    town->step(0.5f);
    town->down(0, shop.x, shop.y);
    town->step(1);
    // The house has been held for a second and a half by now, but since another finger is on a
    // button it must not be lifted.
    EXPECT_FALSE(edited());
    town->up(0, shop.x, shop.y);
    town->up(1, 700, 470);
}

TEST_F(Arranging, ConfirmAndDonePressedTogetherBuyOnceOrNotAtAll)
{
    constexpr int kVault = 501;
    begin(0, 100);
    openShop(kCash);
    tap("shop_cash_subMenu_03");
    tapCard(dataManager()->getLocaleItemName(kVault));
    // Gives the middle of a button in pixels, or 0, 0 if it isn't shown, which the check below
    // catches. Both places are taken beforehand, as a button may be gone once the other has been
    // pressed.
    const auto pixelOf = [&](const char* button) {
        const Node* node = town->find(button);
        return node ? toGL(node->convertToWorldSpace(fromMiddle(0, 0).on(node))) : Point();
    };
    const Point ok = pixelOf(kOk), done = pixelOf(kDone);
    ASSERT_TRUE(ok.x > 0 && done.x > 0);
    town->down(0, ok.x, ok.y);
    town->down(1, done.x, done.y);
    town->step();
    // Both fingers are down before either is lifted, so each button has its press and gets its
    // release, 0.2 seconds apart.
    town->up(0, ok.x, ok.y);
    town->step(0.2f);
    town->up(1, done.x, done.y);
    town->step(1);
    // Depending on which button wins, a question or the edit mode may still be open. Each is
    // closed only if its button is there, and afterwards the town must answer taps again.
    for (const char* way : {"notifSelect_btnCancle_D", kDone})
        if (town->tap(way)) town->step(1);
    EXPECT_TRUE(uiManager()->isTownTouchable());
    EXPECT_EQ(uiManager()->getMenuMode(), MenuMode::kTown);
}
