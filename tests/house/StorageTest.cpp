/*
 * Plays the storage tab of the player's house through its buttons: objects are stored, sold,
 * placed again, filtered, sorted and paged. Stored objects are seeded with put, and the restart
 * that follows loads them into the game before openStorage shows them. Results are read from the
 * screen and from the data manager. Where a test restarts a second time, it checks what outlives
 * the running game.
 */
#include "data/codes/texts/General.h"
#include "house/Home.h"
#include "house/home/MyHouseView.h"
#include "house/storage/MyHouseItemTableViewController.h"
#include "house/storage/TypeFilters.h"
#include "shop/filters/FilterViews.h"

namespace {

constexpr int kBench = 611, kBoxBall = 621, kAppleTree = 201, kBakery = 402, kPerfumer = 408, kCoast = 1002;

class Storage : public Home {
protected:
    // Asks for entry 0 of this id and counts a missing entry as 0, so tests can compare amounts
    // without a null check.
    static int stored(int id)
    {
        MapObj* stack = dataManager()->getStorageData(id, 0);
        return stack ? stack->getAmount() : 0;
    }
    void openStorage() { openHouse("MyHouse_Menu_Tab_03"); }
    // Needs the storage tab to be open, since the first press opens the list that holds the given
    // button.
    void filter(const std::string& button)
    {
        press("Shop_Object_btnType_D");
        press(button);
        town->tap(1200, 300);
        town->step(kSettles);
    }
    // Counts the sell buttons, one on each card. A stack is one card however many objects it
    // holds, so three equal box balls count as 1.
    size_t cards() { return all("archive_btnSellS_D").size(); }
};

TEST_F(Storage, AllObjectsOfAKindAreStoredThenSoldOrPlacedAgain)
{
    // The bench gives the storage a second kind, so that the topiary filter has something to hide
    // when one card is expected.
    town.add(kBoxBall, 20, 20)
        .add(kBoxBall, 21, 20)
        .add(kBoxBall, 22, 20)
        .put("storage", kBench, 1)
        .restart();
    int before = gold();
    pressTool("gnv_ex_btnEdit_D");
    press("edit_btnInvenAll_production_D");
    town->tap(60, 300);
    press("edit_btnInvenAll_D");
    press("editObj_invenAll_btnTopiari_D");
    EXPECT_TRUE(town->shows("Store all topiary?"));
    confirm();
    EXPECT_FALSE(town.object(kBoxBall));

    town.restart();
    openStorage();
    filter("archive_typeSel_btnTopi_D");
    EXPECT_EQ(cards(), 1u);
    EXPECT_TRUE(town->shows("x3"));
    press("archive_btnSellS_D");
    town->tap("notifSelect_btnOk_D");
    town->step(0.4f);
    town->step(2);
    EXPECT_TRUE(town->shows("x2"));
    press("archive_btnInstallS_D");
    press("edit_circleBtnOk_D");

    town.restart();
    // Of three balls one was sold and one placed again, which leaves 3 - 1 - 1 = 1 in the storage.
    // The gold is up by 36 over the whole test.
    EXPECT_TRUE(town.object(kBoxBall));
    EXPECT_EQ(stored(kBoxBall), 1);
    EXPECT_EQ(gold(), before + 36);
}

TEST_F(Storage, ASaleIsMadeAlthoughTheListIsRefilledWhileTheQuestionIsOpen)
{
    town.put("storage", kBench, 2).restart();
    openStorage();
    press("archive_btnSellS_D");
    // Refilling can replace the card whose button opened the question, so the answer must not
    // depend on that card still being there. One of two benches is sold.
    uiManager()->getMyHouseView()->reSetStorageController(uiManager()->getSelectedMyHouseSubTabType());
    town->frames(2);
    confirm();
    EXPECT_EQ(stored(kBench), 1);
}

TEST_F(Storage, ARefusedSaleIsUndone)
{
    town.put("storage", kBench, 2).restart();
    const int before = gold();
    openStorage();
    // Must be set before the sale is confirmed. After the new login both benches and the old
    // amount of gold have to be back.
    refuseOnce("sellUserItems");
    press("archive_btnSellS_D");
    confirm();
    dismissAndLogInAgain();
    EXPECT_EQ(stored(kBench), 2);
    EXPECT_EQ(gold(), before);
}

TEST_F(Storage, WhoPutsFieldsAwayIsToldThatTheyAreNotKept)
{
    pressTool("gnv_ex_btnEdit_D");
    // Both choices include fields. The question is cancelled each time, so the second round starts
    // from an unchanged town.
    for (auto* choice : {"editObj_invenAll_btnAll_D", "editObj_invenAll_production_btnFarm_D"}) {
        press("edit_btnInvenAll_production_D");
        press(choice);
        EXPECT_TRUE(town->shows("Fields aren't kept, but new ones are free.")) << choice;
        press("notifSelect_btnCancle_D");
    }
}

TEST_F(Storage, TheBackKeyClosesTheStoreAllPanel)
{
    pressTool("gnv_ex_btnEdit_D");
    press("edit_btnInvenAll_D");
    town->back();
    town->step(kSettles);
    EXPECT_FALSE(town->shows("editObj_invenAll_bg"));
}

TEST_F(Storage, TheStorageKeepsLandmarksOfOneKindApart)
{
    constexpr int kClockTower = 901;
    // Four towers reach the storage: two that stand in the town, one that overlaps and one gift.
    // Each gets its own card, so the list starts with 4 cards and not with one stack of 4.
    town.clear().add(kClockTower, 4, 4).add(kClockTower, 4, 8);
    town.add(kClockTower, 4, 9);  // overlaps the tower above, so the game stores it when the town loads
    town.put("storage", kClockTower, 1).restart();  // a gift that lies in the storage
    int before = gold();
    pressTool("gnv_ex_btnEdit_D");
    press("edit_btnInvenAll_D");
    press("editObj_invenAll_btnLandMark_D");
    confirm();
    press("edit_btnFinish_D");
    openStorage();
    for (size_t left = 4; left > 0; --left) {
        ASSERT_EQ(cards(), left);
        // Taps by position because up to four cards carry the same button picture. Each round
        // sells one tower, and the next one checks that exactly one card has gone.
        town->tap(70, 640);
        town->step(kSettles);
        confirm();
        town->step(2);
    }
    EXPECT_EQ(cards(), 0u);
    town.restart();
    // Each tower sells for 2000, so the four bring 8000.
    EXPECT_EQ(gold(), before + 4 * 2000);
}

TEST_F(Storage, TheStorageIsFilteredByTypeAndLevelAndSorted)
{
    for (int id : {kBakery, kPerfumer, kAppleTree, kCoast}) town.put("storage", id, 1);
    town.put("storage", 1201, 1).restart();  // a house skin, which the storage never lists
    openStorage();
    EXPECT_EQ(cards(), 4u);
    filter("archive_typeSel_btnBuilding_D");
    EXPECT_EQ(cards(), 2u);

    press("shop_Object_btnFilter_D");
    press("Shop_Object_filter_btnUp_D");
    // Cards lie in a row, so their order is read from the x positions of the names.
    EXPECT_LT(pixelOf("Perfumery").x, pixelOf("Bakery").x);
    press("Shop_Build_btnType_D");
    press("21~30");
    press("archive_btnDetail_D");
    // Of the two buildings only the perfumery falls in the chosen level range.
    EXPECT_EQ(cards(), 1u);
    EXPECT_TRUE(town->shows("21 ~ 30") && town->shows("Perfumery"));
    filter("archive_typeSel_btnClover_D");
}

TEST_F(Storage, AnObjectStaysInTheStorageWhenTheTownLacksEcoPoints)
{
    // The three perfumeries in the town leave too few eco points for the stored one. The lock on
    // its card doesn't disable the install button, which explains what is lacking.
    town.put("storage", kPerfumer, 1)
        .add(kPerfumer, 20, 20)
        .add(kPerfumer, 20, 16)
        .add(kPerfumer, 16, 20)
        .restart();
    openStorage();
    EXPECT_TRUE(town->shows("shop_lock_icon"));
    press("archive_btnInstallS_D");
    EXPECT_TRUE(town->shows("Your town needs more eco points."));
}

TEST_F(Storage, TheStorageAndTheInventoryLeaveNoObjectsInMemory)
{
    town.put("storage", kBakery, 2).put("inven", kCorn, 3).restart();
    auto visit = [&] {
        openStorage();
        close();
        openGoods();
        close();
        town->step(3);
    };
    // One visit comes before the count, so objects that the game creates once and keeps don't look
    // like a leak. A single object left behind per visit would then raise the count by 5.
    visit();
    long living = Object::living();
    for (int i = 0; i < 5; ++i) visit();
    EXPECT_LE(Object::living(), living);
}

TEST_F(Storage, EachStorageFilterShowsItsKindAndTheRowTurnsItsPages)
{
    for (int id : {kBakery, kPerfumer, kAppleTree, kBoxBall, kBench, 610, 613, 614, 1002})
        town.put("storage", id, 1);
    town.restart();
    openStorage();
    auto* house = as<MyHouseView>(uiManager()->getWindow(Window::MyHouse));
    // The counts of the six kinds add up to the nine stored objects: 2 + 1 + 1 + 1 + 0 + 4. The
    // total comes last because the paging below needs all nine cards in the row.
    for (auto [show, count] : {std::pair{&MyHouseView::Storage_factory, 2},
                               {&MyHouseView::Storage_tree, 1},
                               {&MyHouseView::Storage_topiary, 1},
                               {&MyHouseView::Storage_background, 1},
                               {&MyHouseView::Storage_vault, 0},
                               {&MyHouseView::Storage_object, 4},
                               {&MyHouseView::Storage_total, 9}}) {
        (house->*show)();
        // The row is looked up anew after each filter, as a filter may replace it.
        EXPECT_EQ(testkit::findNode<MyHouseItemTableViewController>()->getTotalScreens(), count);
    }

    auto* row = testkit::findNode<MyHouseItemTableViewController>();
    const float card = row->getScrollWidth();
    row->moveToPage(2);
    town->step(0.4f);
    // Pages count from 1 and are one card wide, so page 2 lies at -(2 - 1) cards.
    EXPECT_EQ(row->getPosition().x, -card);
    row->moveToNextPage(0.1f);
    town->step(0.2f);
    EXPECT_EQ(row->getPosition().x, -2 * card);
    row->moveToPreviousPage(0.1f);
    town->step(0.2f);
    EXPECT_EQ(row->getPosition().x, -card);
    row->moveToPage(99);  // stops when the last card is at the right edge
    town->step(0.4f);
    EXPECT_GT(row->getPosition().x, -9 * card);

    // The choice travels from the pop-up through the type_select callback to the sub tab that the
    // UI manager remembers.
    auto* types = addPopover<StorageTypeView>(house, Call<int>(house, &MyHouseView::type_select));
    types->selectTypeBank();
    EXPECT_EQ(uiManager()->getSelectedMyHouseSubTabType(), StorageFilter::kBank);
}

TEST_F(Storage, TheStorageIsSortedByNameFromItsOwnPopUp)
{
    for (int id : {kPerfumer, kBakery}) town.put("storage", id, 1);
    town.restart();
    openStorage();
    auto* house = as<MyHouseView>(uiManager()->getWindow(Window::MyHouse));
    for (auto [button, bakeryFirst] : {std::pair{"btnDown", true}, {"btnUp", false}}) {
        addPopover<StrageObjectSortView>(house, Call<int>(house, &MyHouseView::sortStorage));
        town->step(kSettles);
        Point name = pixelOf(localeText(Text::kSortByName));
        Point column = pixelOf(formatText("Shop_Object_filter_%s_D", button));
        // Each sort row has the same arrow pictures, so the tap combines the x of the arrow with
        // the y of the row's caption.
        town->tap(column.x, name.y);
        town->step(kSettles);
        EXPECT_EQ(pixelOf("Bakery").x < pixelOf("Perfumery").x, bakeryFirst);
    }
}

}  // namespace
