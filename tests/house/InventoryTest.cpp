/*
 * Sells goods from the inventory and checks the amounts on the screen, in the account and in a
 * quest's count, along with limits, refusals and the list's scroll position. Goods are put into
 * the account before a restart, and then sold through the panel that opens on pressing them.
 */
#include "house/Home.h"
#include "house/inventory/InventoryView.h"
#include "kit/Possessions.h"
#include "quest/model/QuestManager.h"

namespace {

using Inventory = Home;

TEST_F(Inventory, GoodsOfAFilteredListAreSoldToTheShop)
{
    town.put("inven", kCorn, 40).put("inven", kApple, 5).restart();
    int before = gold();
    openGoods();
    int64_t worth = uiManager()->getInventoroyView()->getTotalSellingPrice();
    EXPECT_EQ(valueOf("Total value"), getCurrencyFormat(worth));

    press("Shop_Object_btnType_D");
    press("storage_typeSel_btnTree_D");
    EXPECT_FALSE(town->shows("x40"));
    pressGoods(kApple);
    pressBeside("storageSell_sliderOff", {129, 0});
    press("storageSell_btnMinus_D");
    // Three of the five apples at 18 gold each make 54.
    EXPECT_EQ(valueOf("Quantity"), "3");
    EXPECT_EQ(valueOf("Total"), "54");

    // A plain tap doesn't wait for the screen to settle, so the short step after it catches the
    // flying coins and the "-3" before they are gone.
    town->tap("sell_storage_btnSell_D");
    town->step(0.35f);
    EXPECT_EQ(all("C_iconField_gold").size(), 3u);
    EXPECT_TRUE(town->shows("-3"));
    town->step(1);
    EXPECT_EQ(all("2201@2x").size(), 1u);
    EXPECT_TRUE(town->shows("x2"));
    EXPECT_EQ(valueOf("Total value"), getCurrencyFormat(worth - 54));

    town.restart();
    EXPECT_EQ(held(kApple), 2);
    EXPECT_EQ(gold(), before + 54);
}

TEST_F(Inventory, GoodsThatAreSoldNoLongerCountForAQuest)
{
    constexpr int kCake = 2402, kWantsCake = 1058, kItsTask = 2;
    town.set("lv", 40).put("inven", kCake, 1).restart();
    // Looks the quest up again on each call, so the count is the current one and not a remembered
    // object's.
    auto count = [] {
        return questManager()->findQuest(kWantsCake)->findArticleById(kItsTask)->getUsrCount();
    };
    town->step(1);
    ASSERT_EQ(count(), 1);
    openGoods();
    pressGoods(kCake);
    press("sell_storage_btnSell_D");
    EXPECT_EQ(count(), 0);
    EXPECT_EQ(testkit::differencesFromServer(town.game()), "");
}

TEST_F(Inventory, ASaleIsLimitedToAThousandGoodsAndToTheGoldLimit)
{
    // Corn sells at 6, so 1,000 of them bring 6,000 and would end at 1,000,000,000, one above the
    // limit. One fewer brings 5,994 and ends at 999,999,994.
    town.put("inven", kCorn, 1'234'567).set("gold", 999'999'999 - 6 * 1000 + 1).restart();
    openGoods();
    press("x999,999");
    Point thumb = pixelOf("storageSell_btnScroll_D");
    town->drag(thumb.x, thumb.y, 1200, thumb.y, 0.1f);
    // The slider is already at its end, and one more press must not go past 1,000.
    press("storageSell_btnPlus_D");
    EXPECT_EQ(valueOf("Quantity"), "1,000");
    press("sell_storage_btnSell_D");
    EXPECT_TRUE(town->shows("You can't hold more than 999,999,999 gold."));
    confirm();
    EXPECT_EQ(held(kCorn), 1'234'567);

    press("storageSell_btnMinus_D");
    press("sell_storage_btnSell_D");
    EXPECT_EQ(gold(), 999'999'994);
}

TEST_F(Inventory, ARefusedSaleIsUndone)
{
    town.put("inven", kApple, 5).restart();
    int before = gold();
    // Taken from the account behind the game's back: the screen still offers five apples, but the
    // sale can't be granted.
    town.account().take("inven", kApple, 5);
    openGoods();
    pressGoods(kApple);
    press("sell_storage_btnSell_D");
    dismissAndLogInAgain();
    EXPECT_EQ(held(kApple), 0);
    EXPECT_EQ(gold(), before);
}

TEST_F(Inventory, TheInventoryOpensAtAQuestsGoodsAndThenWhereItWasLeft)
{
    for (auto& one : ::all<MapObj>(dataManager()->gettillhavenproduct(0)))
        town.put("inven", one->getObjID(), 1);
    town.restart();
    // Asks for the sixth kind of goods, which lies far enough along that the list has to scroll,
    // by 2 * 113 = 226.
    dataManager()->setInventoryPozObjID(0, dataManager()->getInvenArray()->at<MapObj>(5)->getObjID());
    openGoods();
    EXPECT_EQ(uiManager()->getInventoroyTableViewPositionX(), -2 * (107 + 6));

    town->drag(900, 600, 700, 600, 0.3f);
    town->step(2);
    // Dragging across the goods must not count as pressing one.
    EXPECT_FALSE(town->shows("storageSell_bg"));
    int left = uiManager()->getInventoroyTableViewPositionX();
    EXPECT_LT(left, -300);
    town->tap(640, 100);
    town->step(kSettles);
    ASSERT_FALSE(uiManager()->getInventoroyView());
    // The quest's goods decided the position once only. This time the list returns to where the
    // player dragged it.
    openGoods();
    EXPECT_EQ(uiManager()->getInventoroyTableViewPositionX(), left);
}

}  // namespace
