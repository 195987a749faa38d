/*
 * Plays the trade shop and the club shop as a player would: a test fills the account, starts the
 * game with begin, taps buttons by their names and compares what is on screen with what is stored.
 * The first number given to begin is the player's gold and the second the cash. Things are put
 * into the account before begin, and a restart afterwards shows whether a purchase also reached
 * the saved state.
 */
#include "Shopper.h"
#include "data/codes/BoxCodes.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/Shop.h"
#include "engine/core/Clock.h"
#include "town/objects/TillhavenObject.h"

namespace {

TEST_F(Shopper, ThreeFlowerPotsBecomeAStoneDuck)
{
    // The trade uses up all three of object 610 and 50 gold: 200 becomes 150, and one 2406 is
    // added.
    town.put("storage", 610, 3);
    begin(200);
    tap("gnv_btnTrade_D");
    press("Stone duck", "recy_itemBtnInfo");
    EXPECT_TRUE(town->shows(localeText(Text::kTradeOwned, 3)) && town->shows("albumCondition_labelCheck"));
    tap("recycle_detailBtnBuy_D");
    tap("getItem_btnOk_D");
    EXPECT_TRUE(town->shows(localeText(Text::kTradeNoneOwned)) && !town->shows("albumCondition_labelCheck"));
    tap("recycle_detailBtnBuy_D");
    EXPECT_TRUE(town->shows(localeText(Text::kNotEnoughForTrade)));
    ok();
    town->back();  // returns from the offer to the list, which covers the HUD's buttons
    for (const char* hidden : {"gnv_btnMessage_D", "gnv_btnVisitor_D", "gnv_btnAll_D"})
        EXPECT_FALSE(town->tap(hidden));
    EXPECT_EQ(uiManager()->getViewMode(), ViewMode::kTradeShop);
    EXPECT_EQ(sent("getMsg") + sent("getMyProfile"), 0);
    // The first round checks the running game and the second the same numbers after a restart, so
    // a result that was only kept in memory fails.
    for (int run = 0; run < 2; ++run) {
        EXPECT_EQ(std::pair(stored(2406), stored(610)), std::pair(1, 0));
        EXPECT_EQ(purse(), Purse(150, 0, 0));
        town.restart();
    }
}

TEST_F(Shopper, UpgradedObjectsAreTradedLastAndAfterAQuestion)
{
    // Two plain pieces and two at level 1. The trade needs three, so it takes both plain ones and
    // then one upgraded, written as id|level|count in 14|0|2 and 14|1|1, which leaves a single
    // piece at level 1.
    town.put("storage", 14, 2).account().put("storage", 14, 2, 1);
    begin(100);
    tap("gnv_btnTrade_D");
    press("Cow shed", "archive_btnDetail");
    EXPECT_TRUE(town->shows("buildingDetail_bg"));
    press("Cow shed", "recy_itemBtnInfo");
    tap("recycle_detailBtnBuy_D");
    EXPECT_TRUE(town->shows(localeText(Text::kTradeUpgradedObjects)));
    // Empties the log of requests, so that at(0) below is the first one sent after the question is
    // answered.
    town->requests();
    ok();
    EXPECT_NE(town->requests().at(0).find(R"("stuff":["14|0|2","14|1|1"])"), std::string::npos);
    for (int run = 0; run < 2; ++run) {
        EXPECT_EQ(std::tuple(stored(302), stored(14), stored(14, 1)), std::tuple(1, 0, 1));
        town.restart();
    }
}

TEST_F(Shopper, AnOfferThatASecondFingerOpensNeverOutlivesTheTradeShop)
{
    begin(200);
    tap("gnv_btnTrade_D");
    const Point offer = buttonOf("Stone duck", "recy_itemBtnInfo"),
                close = toGL(town->find("C_btnClose_D")->convertToWorldSpace({20, 20}));
    // Finger 0 holds the close button while finger 1 opens the offer. Letting go of the close
    // button afterwards must not close the trade shop underneath the offer.
    town->down(0, close.x, close.y);
    town->down(1, offer.x, offer.y);
    town->step(0.1f);
    town->up(1, offer.x, offer.y);
    town->step(0.5f);
    EXPECT_EQ(uiManager()->frontWindow(), Window::TradeItemInfo);
    town->up(0, close.x, close.y);
    town->step(1);
    EXPECT_TRUE(uiManager()->isOpen(Window::TradeShop));
}

TEST_F(Shopper, ATradeShortOfCashLeadsToTheCashShop)
{
    town.put("storage", 621, 3);
    begin(0);
    tap("gnv_btnTrade_D");
    press("Topiary rabbit", "recy_itemBtnInfo");
    tap("recycle_detailBtnBuy_D");
    ok();
    EXPECT_TRUE(town->shows("Starter pack") && !town->shows("recy_title"));
    town->back();
    EXPECT_TRUE(uiManager()->isTownTouchable());
}

TEST_F(Shopper, OnlyMembersBuyInTheClubShop)
{
    begin(900);
    openClub(VipTab::kObjects);
    EXPECT_TRUE(isLocked("Club heart") && !town->shows("vipShop_timeBg"));
    tapCard("Club heart");
    EXPECT_TRUE(town->shows(localeText(Text::kMembersOnly)));
    ok();
    tap("vipShop_Menu_Tab_03");
    press("Club box", "ranbox_btnBuy");
    EXPECT_TRUE(town->shows(localeText(Text::kMembersOnly)));
    ok();
    tap("C_btnClose_D");

    openShop(kCash);
    tapCard("Club member, 7 days");
    ok();
    town->step(1);
    tap("C_btnClose_D");
    openClub(VipTab::kObjects);
    EXPECT_TRUE(town->shows(localeText(Text::kDays, 7)));
    tapCard("Club heart");
    const MapObj* start = town.object(683)->getMapObj();
    // drag takes a distance, so the start is subtracted: from column 10 and row 10 the way to (4,
    // 17) is (-6, 7).
    town.drag(4 - start->getCol(), 17 - start->getRow());  // to free land
    tap("edit_circleBtnOk_D");
    town->step(2);
    town.restart();
    EXPECT_TRUE(town.object(683));
    EXPECT_EQ(dataManager()->getUserGold(), 0);
}

TEST_F(Shopper, AMembershipCanBeExtendedAndItsEndIsShown)
{
    // The membership still runs for 3000 seconds, so the Fairground is locked by its price alone:
    // 60 cash against 40. After the extension the player has 120. The wait of 31 days is longer
    // than 30 days and those 3000 seconds together.
    town.set("grade_end", Clock::now().seconds + 3000);
    begin(0, 40);
    openClub(VipTab::kBuildings);
    EXPECT_TRUE(isLocked("Fairground"));
    tap("vipShop_Menu_Tab_04");
    tapCard("30 more club days");
    ok();
    town->step(2);
    EXPECT_EQ(dataManager()->getUserCash(), 40 + 80);
    EXPECT_TRUE(town->shows(localeText(Text::kDays, 30)) && !waits());
    tap("vipShop_Menu_Tab_01");
    EXPECT_FALSE(isLocked("Fairground")) << "it costs 60 cash";
    town.wait(31 * 86400);
    EXPECT_FALSE(town->shows("vipShop_timeBg"));
}

TEST_F(Shopper, ALateListOfBoxesDoesNotOpenTheClubShopAgain)
{
    begin(0);
    openClub(VipTab::kCash);
    // The reply now takes 2 seconds, and back closes the shop before it arrives. The 5 seconds
    // below let it come in while no shop is open.
    town->phone().platform.script.replyDelay = 2;
    town->tap("vipShop_Menu_Tab_03");
    town->back();
    town->step(5);
    EXPECT_FALSE(uiManager()->getVipShopView());
    EXPECT_TRUE(uiManager()->isTownTouchable());
}

TEST_F(Shopper, TheClubShopListsItsBoxesAlsoInAnotherLanguage)
{
    begin(0);
    openClub(VipTab::kBoxes);
    tap("C_btnClose_D");
    uiManager()->showLanguageSettingView(false);
    town->step(0.5f);
    tap("language_btnDeu_D");
    ok();
    town->step(8);
    uiManager()->openVipShop(VipTab::kBoxes);
    town->step(1);
    EXPECT_TRUE(town->shows("ranbox_btnBuy"));
}

TEST_F(Shopper, TheClubShopRemembersASortOrderForEachTab)
{
    begin(0);
    openClub(VipTab::kBuildings);
    EXPECT_EQ(card("Club mill")->getItemIndex(), 0);
    tap("shop_Object_btnFilter_D");
    tap("Shop_Object_filter_btnUp_D");
    EXPECT_EQ(card("Fairground")->getItemIndex(), 0);
    tap("vipShop_Menu_Tab_02");
    for (const char* other : {"Shop_Object_btnFilter1_", "Shop_Object_btnFilter2_", "Fairground"})
        EXPECT_FALSE(town->shows(other)) << other;
    tap("vipShop_Menu_Tab_01");
    EXPECT_EQ(card("Fairground")->getItemIndex(), 0);
}

}  // namespace
