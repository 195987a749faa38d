/*
 * Tours the places where the player spends something: the shop, the boxes and packages, the trade,
 * the club's shop and the restaurant's kitchen. Where begin's rich account doesn't fit, a test
 * first changes the level, a date or the buildings and restarts. One long walk per test then opens
 * tab after tab, checking and picturing each stop. The steps include closing what the last stop
 * opened, so a new stop has to leave the game as the next one expects it.
 */
#include "Tour.h"
#include "data/store/DataManager.h"
#include "engine/core/Clock.h"

namespace {

TEST_P(Tour, Shop)
{
    // Level 12 replaces the 40 from begin. It lies in the range 11~20, which the walk picks from
    // the list of levels.
    begin().set("lv", 12).restart();
    // Sorting and kinds open as lists over the tab, so the next stop begins by choosing from them,
    // as with Shop_Object_filter_btnNone_D. Where a list is longer than the window, kOnward drags
    // it along until the expected item is in view. The alert-question stop leaves its question
    // open, and kBack in the stop after it declines, so no coupon is bought. The last stop leaves
    // the shop for a view on trial.
    walk({{"shop-choice", {"gnv_btnShop_D"}, "gnv_btnShop_tip_btnVip_D"},
          {"shop-crops", {"gnv_btnShop_tip_btnShop_D", "Shop_Menu_Tab_01"}, "Shop_Menu_Tab_01_on"},
          {"shop-crops-levels", {"Shop_Build_btnType_D"}, "11~20"},
          {"shop-crops-sort", {"11~20", "shop_Object_btnFilter_D"}, "Shop_Object_filter_btnUp_D"},
          {"shop-crops-for-cash",
           {"Shop_Object_filter_btnNone_D", "Shop_Build_btnType_D", "Shop_Object_type_btnAll_D",
            "package_SubMenu_03"},
           "package_SubMenu_03_On"},
          {"shop-free-cash", {"Shop_btnPromo_D"}, "Shop_bgPromo"},
          {"shop-farm", {"shop_title", "Shop_Menu_Tab_02"}, "Mill"},
          {"shop-farm-details", {"shop_btnDetail_icon"}, "buildingDetail_bg"},
          {"shop-farm-for-gold", {"package_SubMenu_01", kOnward, kOnward}, "package_SubMenu_01_On"},
          {"shop-trees", {"Shop_Menu_Tab_03", "shop_btnDetail_icon"}, "treeDetail_bg"},
          {"shop-decor-themes", {"Shop_Menu_Tab_04", "Shop_Object_SubMenu_01"}, "Flower garden"},
          {"shop-decor-one-theme", {"Flower garden"}, "Rose bed"},
          {"shop-decor-new", {"Shop_Object_SubMenu_02"}, "Shop_Object_SubMenu_02_On"},
          {"shop-decor-sort", {"Shop_Object_SubMenu_03", "shop_Object_btnFilter_D"}, "Shop_Object_filter_bg"},
          {"shop-decor-kinds",
           {"Shop_Object_filter_btnNone_D", "Shop_Object_btnType_D"},
           "editObj_invenAll_btnSky_D"},
          {"shop-decor-landmarks", {"editObj_invenAll_btnLandMark_D", "btnDetail"}, "Clock tower"},
          {"shop-views", {"Shop_Menu_Tab_05"}, "Coast"},
          {"shop-floors", {"Shop_Bg_SubMenu_02"}, "Shop_Bg_SubMenu_02_On"},
          {"shop-grounds", {"Shop_Bg_SubMenu_03"}, "Shop_Bg_SubMenu_03_On"},
          {"shop-hearts", {"Shop_Menu_Tab_06"}, "Friendship bench"},
          {"shop-land", {"Shop_Menu_Tab_07"}, "Shop_Item_MapIcon"},
          {"shop-cash", {"Shop_Menu_Tab_08"}, "Starter pack"},
          {"shop-cash-packs", {kOnward}, "55 cash"},
          {"shop-tickets", {"shop_cash_subMenu_02"}, "Farm stay ticket"},
          {"shop-business", {"shop_cash_subMenu_03"}, "shop_cash_subMenu_03_On"},
          {"shop-vault-details", {"shop_btnDetail_icon"}, "bankDetail_bg"},
          {"shop-coupons", {"shop_cash_subMenu_04"}, "XP coupon"},
          {"alert-question", {"XP coupon"}, kOk},
          {"shop-parks", {kBack, "shop_cash_subMenu_05"}, "Theme park"},
          {"shop-gold", {kClose, "gnv_gold_bg"}, "2,500 gold"},
          {"mode-try-a-view", {"Shop_Menu_Tab_05", "Shop_Bg_SubMenu_01", "Coast", kWait}, "edit_btnBuy_D"}});
    // This starts from the trial view, whose own shop button leads back to the tabs. Choosing the
    // tree closes the shop and leaves the tree to be placed in the town.
    go({"edit_btnShop_D", "Shop_Menu_Tab_03", "Apple tree"});
    town().drag(5, 5);  // away from the house, to open grass
    // The round OK button is looked for but not tapped, so the tree is never planted.
    look("mode-place", "edit_circleBtnOk_D");
}

TEST_P(Tour, BoxesAndTrade)
{
    // The cash, gold and hearts from begin pay for the box and the package bought below.
    begin().restart();
    // Buying changes the screen by itself, so boxes-opening is looked at right after the tap and
    // boxes-reward only after kWait. A reward window has to be confirmed before the next tab can
    // be tapped, which is why packages starts with getItem_btnOk_D and trade with
    // quickResult_btnOk_D.
    walk({{"boxes-choice", {"gnv_btnRandonbox_D"}, "gnv_btnRandonbox_tip_btnRan_D"},
          {"boxes", {"gnv_btnRandonbox_tip_btnRan_D"}, "Garden box"},
          {"boxes-contents", {"ranbox_btnDetail_D"}, "ranbox_detail_item_bg"},
          {"boxes-discounts", {kClose, "ranbox_SubMenu_02"}, "ranbox_SubMenu_02_On"},
          {"boxes-limited", {"ranbox_SubMenu_04"}, "Sky box"},
          {"boxes-in-bulk", {"ranbox_SubMenu_03"}, "Harvest box"},
          {"boxes-how-many", {"ranbox_btnBuyMulti_D"}, "randombox_multi_bg"},
          {"boxes-opening", {kClose, "ranbox_SubMenu_02", "ranbox_btnBuy_D"}, "ranbox_opningRes"},
          {"boxes-reward", {kWait}, "getItem_btnOk_D"},
          {"packages", {"getItem_btnOk_D", "gacha_Menu_Tab_02"}, "Flower package"},
          {"packages-for-hearts", {"package_SubMenu_02"}, "package_SubMenu_02_On"},
          {"packages-for-cash", {"package_SubMenu_03"}, "package_SubMenu_03_On"},
          {"packages-contents", {"package_SubMenu_01", "ranbox_btnDetail_D"}, "This package contains:"},
          {"packages-bought", {kClose, "ranbox_btnBuy_D"}, "getItemPack_item_bg"},
          {"trade", {"quickResult_btnOk_D", kClose, "gnv_btnTrade_D"}, "Stone duck"},
          {"trade-offer", {"recy_itemBtnInfo_D"}, "recycle_detail_bg"}});
}

TEST_P(Tour, Club)
{
    // The end lies 5 * 86400 = 432,000 seconds, or five days, ahead, so it can't pass during the
    // walk.
    begin().set("grade_end", Clock::now().seconds + 5 * 86400).restart();
    walk({{"club-farm", {"gnv_btnShop_D", "gnv_btnShop_tip_btnVip_D", "vipShop_Menu_Tab_01"}, "Club mill"},
          {"club-decor", {"vipShop_Menu_Tab_02"}, "Club heart"},
          {"club-boxes", {"vipShop_Menu_Tab_03"}, "Playground box"},
          {"club-cash", {"vipShop_Menu_Tab_04"}, "30 more club days"}});
}

TEST_P(Tour, Kitchen)
{
    constexpr int kRestaurant = 551;
    // The restaurant is added as a finished building, since the walk enters the kitchen at once
    // through its button.
    begin().add(kRestaurant, 22, 22, osCompleteBuilding);
    // The recipes, the dishes and the helpers are three lists in this one part of the account, and
    // they have to agree with each other.
    auto* kitchen = town().account().part("userCookInfo");
    for (const char* recipe : {"3001|2|24", "3002|1|3", "3004|1|2", "3008|1|5"})
        LocalAccount::list(kitchen, "recipe")->add(recipe);
    // Dishes count in milliseconds, unlike the seconds used for grade_end.
    const int64_t now = Clock::milliseconds();
    // The first entry becomes 81|3004|1|now|now + 900,000, so it is done after 15 minutes. The
    // walk takes far less, so the dish is still cooking at kitchen-cooking and can be finished by
    // the button. Both recipes, 3004 and 3008, are also in the recipe list above.
    for (const char* dish : {"81|3004", "82|3008"})
        LocalAccount::list(kitchen, "cook")->add(formatText("%s|1|%lld|%lld", dish, now, now + 900'000));
    // A helper's entry repeats the first number and the recipe of its dish: 81 and 3004 belong
    // together, as do 82 and 3008.
    for (const char* helper : {"81|700002|3004", "82|700003|3008"})
        LocalAccount::list(kitchen, "villager")->add(helper);
    town().restart();
    // Pizza comes before the soup because it shows the window for a dish that lacks something. The
    // type filter set for kitchen-locked stays on, so kitchen-cooking resets it to all on its way.
    walk({{"kitchen-idle", {"gnv_btnRest_D"}, "rest_ing_btnGo_D"},
          {"kitchen-recipes", {"rest_ing_btnGo_D"}, "Vegetable soup"},
          {"kitchen-sort", {"shop_Object_btnFilter_D"}, "rest_list_filter_bg"},
          {"kitchen-dish-lacking", {"Shop_Object_filter_btnNone_D", "Pizza"}, "rest_list_cook_uni_bg"},
          {"kitchen-dish", {kClose, "Vegetable soup"}, "rest_list_cook_main_bg"},
          {"kitchen-starting", {"rest_list_cook_main_btnCook_D"}, "rest_list_start_pot1"},
          {"kitchen-cuisines", {kWait, "Shop_Object_btnType_D"}, "rest_type_bg"},
          {"kitchen-locked", {"rest_type_btnFast_D"}, "Burger"},
          {"kitchen-ingredients", {"rest_list_btnDetail_D"}, "rest_list_detail_bg1"},
          {"kitchen-conditions", {"rest_list_btnOpen_D", "rest_list_btnOpen_D"}, "rest_list_detail_bg2"},
          {"kitchen-cooking",
           {"rest_Menu_Tab_01", "Shop_Object_btnType_D", "Shop_Object_type_btnAll_D"},
           "rest_ing_btnFin_D"},
          {"kitchen-done", {"rest_ing_btnFin_D", kOk}, "rest_ing_btnComp_D"}});
}

}  // namespace
