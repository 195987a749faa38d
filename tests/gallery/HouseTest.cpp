/*
 * Plays through the house window, the storage and market of goods, and the villagers' album, with
 * a picture at each named stop. A test changes the account behind town, restarts the game so that
 * it starts from that account, and hands walk its list of stops. A stop holds a name, the steps
 * that lead there and something that must then show. It begins where the one before it ended, so
 * moving or removing one changes the way to those after it.
 */
#include "Tour.h"
#include "data/codes/texts/Town.h"
#include "data/store/DataManager.h"
#include "engine/core/Clock.h"
#include "host/server/LocalGameServer.h"
#include "ui/kit/Kit.h"

namespace {

TEST_P(Tour, House)
{
    begin();
    LocalAccount& account = town().account();
    // Duplicates count: 42101 appears twice and becomes two entries, each with a number from its
    // own nextNumber call.
    for (auto [coupon, amount] : {std::pair(404011, 5),
                                  {404012, 10},
                                  {404010, 1},
                                  {410101, 50},
                                  {410102, 25},
                                  {410103, 250},
                                  {42101, 1},
                                  {42101, 1}}) {
        // The fields are number, coupon, amount, A, 1 and expiry. The first coupon becomes
        // n|404011|5|A|1|t, where t lies 7 * 86400 = 604,800 seconds, or a week, after the current
        // time.
        account.list("couponbook")
            ->add(formatText("%d|%d|%d|A|1|%d", account.nextNumber(), coupon, amount,
                             Clock::now().seconds + 7 * 86400));
    }
    town().restart();
    // The spaces in the level texts matter: 71~80 is the choice that gets tapped, while 71 ~ 80 is
    // what must show afterwards.
    walk({{"hud-menu", {"gnv_btnTool_D"}, "gnv_ex_bg"},
          {"house-storage", {"gnv_ex_btnInven_D"}, "archive_btnInstallS_D"},
          {"house-storage-sell", {"archive_btnSellS_D"}, "notifSelect_item_bg"},
          {"house-storage-sort", {kBack, "shop_Object_btnFilter_D"}, "Shop_Object_filter_btnUp_D"},
          {"house-storage-kinds",
           {"Shop_Object_filter_btnNone_D", "Shop_Object_btnType_D"},
           "archive_typeSel_bg"},
          {"house-storage-details",
           {"archive_typeSel_btnBuilding_D", "house_title", "archive_btnDetail_D"},
           "buildingDetail_bg"},
          {"house-storage-levels", {"house_title", "Shop_Build_btnType_D"}, "71~80"},
          {"house-storage-empty", {"71~80"}, "71 ~ 80"},
          {"house-gifts-none", {"MyHouse_Menu_Tab_04"}, "giftList_empty"},
          {"house-coupons-stays", {"MyHouse_Menu_Tab_05"}, "coupon_SubMenu_Tab_01_On"},
          {"banner", {"coupon_btnUse_D", kOk}, "notif_top_bg"},
          {"house-coupons-experience", {kWait, "coupon_SubMenu_Tab_02"}, "coupon_btnUse_D"},
          {"house-coupons-club", {"coupon_SubMenu_Tab_03"}, "Club week"},
          {"house-looks", {"MyHouse_Menu_Tab_01", "upgrade_SubMenu_Tab_02"}, "upgrade_color_labelUse"},
          {"house-upgrade", {"upgrade_SubMenu_Tab_01"}, "upgrade_btnGold_D"},
          {"mode-larger-house", {"upgrade_btnGold_D", kOk}, "Upgrade_btnHouse_D"}});
}

TEST_P(Tour, GrownHouse)
{
    // With the house at level 6, the first stop expects the upgrade tab to name level 7.
    begin().set("homeLv", 6).restart();
    walk({{"house-upgrade-late",
           {"gnv_btnTool_D", "gnv_ex_btnInven_D", "MyHouse_Menu_Tab_01"},
           localeText(Text::kLevel, 7)},
          {"house-looks-late", {"upgrade_SubMenu_Tab_02"}, "Brick farmhouse"},
          {"house-coupons-none", {"MyHouse_Menu_Tab_05"}, "coupon_lableDef"},
          {"celebration",
           {"MyHouse_Menu_Tab_01", "upgrade_SubMenu_Tab_01", "upgrade_btnGold_D", kOk},
           "congratu_txt"}});
}

TEST_P(Tour, Market)
{
    begin().restart();
    walk({{"goods", {"gnv_btnTool_D", "gnv_ex_btnStorage_D"}, "inven_Menu_Tab_01_On"},
          {"goods-kinds", {"Shop_Object_btnType_D"}, "storage_typeSel_btnCrop_D"},
          {"goods-sell", {"storage_typeSel_btnCrop_D", "2103@2x.png"}, "storageSell_bg"},
          {"goods-put-up", {"sell_Menu_Tab_02"}, "sell_bg"}});
    go({"selfMarket_sidePass_btnSet_D"});
    // The digits must be in before the next walk, whose first stop has no steps and so just looks
    // at the filled PIN window.
    typePin("4711");
    walk({{"market-pin", {}, "inputPassword_bg"},
          {"market-own-stall",
           {"inputPassword_btnConfirm_D", "sell_selfMarket_btnAdd_D", "inven_Menu_Tab_02"},
           "selfMarket_item_buy"},
          {"market-take-back", {"2103@2x.png"}, "selfMarket_detail_btnCancel_D"},
          {"market", {kClose, "inven_Menu_Tab_03"}, "slefMarketList_btnSchOk_D"},
          {"market-buy", {"selfMarket_item_bg"}, "selfMarket_fri_detail_seller_bg"},
          {"market-search", {kClose, "slefMarketList_btnSchOk_D"}, "slefMarketList_sch_SubMenu_01_On"}});
    // The market-search stop already shows tab 1, so the loop covers 7 down to 2. For 7 it taps
    // slefMarketList_sch_SubMenu_07 and expects the same name with _On. It ends on tab 2, where
    // the search for 2103 starts.
    for (int tab = 7; tab >= 2; --tab) {
        const std::string name = formatText("slefMarketList_sch_SubMenu_%02d", tab);
        walk({{formatText("market-search-%d", tab), {name}, name + "_On"}});
    }
    walk({{"market-found", {"2103@2x.png", kOk}, "selfMarket_item_bg"}});
    town().restart(testkit::Game::Greetings::None, 300);
    walk({{"market-search-closed",
           {"gnv_btnTool_D", "gnv_ex_btnStorage_D", "inven_Menu_Tab_03", "slefMarketList_btnSchNo_D"},
           "slefMarketList_tipBg"}});
}

TEST_P(Tour, Album)
{
    begin(testkit::Town::Villagers::Walking);
    // 700002 isn't among these five, yet the first album stop expects it too.
    for (const char* villager : {"700006", "700007", "700009", "700011", "700014"})
        giveVillager(town().account(), villager);
    town().restart();
    walk({{"album", {"gnv_btnTool_D", "gnv_ex_btnAlbum_D"}, "VillagerItem_700002"},
          {"album-not-met", {"MyHouse_Villager_SubMenu_Tab_03"}, "Amelia"},
          {"album-conditions", {"Amelia"}, "albumCondition_btnProfile_D"},
          {"album-met", {kClose, "MyHouse_Villager_SubMenu_Tab_02"}, "Oskar"},
          {"album-profile", {"VillagerItem_700002"}, "albumProfile_bgBallon"},
          {"album-wardrobe", {"albumProfile_btnClothes_D"}, "Harvest dress"},
          {"album-new-outfit", {"albumProfile_clothes_btnBuy_D", kOk}, "getClothes_bg"},
          {"album-wardrobe-owned", {"getClothes_btnUse_D"}, "albumProfile_clothes_btnUse_D"}});
}

}  // namespace
