/*
 * Plays the shopping side of the game through its windows, as a player would by tapping. Methods
 * here follow one pattern: they first get the gold, cash or goods that the feature will use up,
 * then tap through the buttons of the shop, and compare a balance or a screen with what it was
 * before. The balances come from the data manager and not from the screen. Getting gold or room
 * plays whole rounds of farming in the town, so it comes before a shop window is opened.
 */
#include "data/store/DataManager.h"
#include "data/util/TimeUnits.h"
#include "players/Farmer.h"
#include "town/objects/TillhavenObject.h"
#include "ui/kit/Kit.h"

namespace {

constexpr const char* kCashTab = "Shop_Menu_Tab_08";

int gold() { return dataManager()->getUserGold(); }
int cash() { return dataManager()->getUserCash(); }

}  // namespace

// Buys the sale pack that every fifth level brings, buys gold for cash, and watches a video for cash.
void Farmer::takeOffers()
{
    repeatUntil(
        "reach a level with a sale",
        [&] {
            pressInTown("");
            return town_->shows("gnv_lable_seedEvent");
        },
        [&] { growAndSell(); });
    // Read only after the loop, so that cash gained on the way to the sale isn't taken for the
    // pack's.
    int before = cash();
    press("gnv_lable_seedEvent");
    press({"notifSale_btnBuy_D", kOk});
    town_->step(1);
    expect(cash() > before, "the pack's cash");

    before = gold();
    pressInTown("gnv_gold_bg");
    press({"2,500 gold", kOk});
    expect(gold() == before + 2500, "gold for cash");

    openShop({"Shop_Menu_Tab_01"});
    press({"Shop_btnPromo_D", "shop_btnPromo2_D", "notifNpc_btnOk_D", kOk});
    comeBack();
    // Read again after coming back, so that only the cash from the letter can satisfy the check.
    before = cash();
    takeLetter("Thanks for watching the video!");
    expect(cash() > before, "cash for the film");
}

// Opens a single box, several boxes at once, and a package.
void Farmer::openBoxes()
{
    // One purchase can yield several prizes, each with its own window. The loop closes them until
    // none is left, so that the next tap reaches the shop.
    auto collect = [&] {
        town_->step(4);
        press("getItem_btnOk_D");
        while (pressIfShown("getItem_btnOk_D")) town_->step(1);
    };
    earn(2000);
    buyCash(10);
    pressInTown("gnv_btnRandonbox_D");
    press("gnv_btnRandonbox_tip_btnRan_D");
    pressOnCard("Garden box", "ranbox_btnBuy_D");
    collect();
    press("ranbox_SubMenu_03");
    pressOnCard("Playground box", "ranbox_btnBuyMulti_D");
    press("randombox_multi_btnBuy_D");
    pressIfShown(kOk);
    collect();
    press("gacha_Menu_Tab_02");
    pressOnCard("Flower package", "ranbox_btnBuy_D");
    press("quickResult_btnOk_D");
}

void Farmer::trade()
{
    // The loop below needs no pots to begin with: when none stands in the town, edit() buys one
    // before it picks it up. Pots already in storage count towards the three.
    constexpr int kFlowerPot = 610, kStoneDuck = 2406;
    while (stored(kFlowerPot) < 3) edit(kFlowerPot, "edit_circleBtnInven_D");
    int before = stored(kStoneDuck);
    pressInTown("gnv_btnTrade_D");
    pressOnCard("Stone duck", "recy_itemBtnInfo_D");
    press({"recycle_detailBtnBuy_D", "getItem_btnOk_D"});
    expect(stored(kStoneDuck) == before + 1, "a stone duck");
}

void Farmer::useCoupons()
{
    buyCash(20);
    // Both balances are read before either coupon is used and compared exactly at the end: 2
    // tickets and 300 XP must become 7 and 350. A step in between that gives XP would therefore
    // fail the check.
    int tickets = dataManager()->getUserCoupon();
    int64_t experience = dataManager()->getUserExp();
    // Each entry holds the shop's tab, the coupon's label in it, and the tab of the house where
    // the coupon is used.
    for (auto [shopTab, coupon, bookTab] :
         {std::tuple{"shop_cash_subMenu_02", "Five farm stay tickets", "coupon_SubMenu_Tab_01"},
          {"shop_cash_subMenu_04", "XP coupon", "coupon_SubMenu_Tab_02"}}) {
        openShop({kCashTab, shopTab});
        press(coupon);
        while (pressIfShown(kOk)) {
        }
        comeBack();
        openHouse("MyHouse_Menu_Tab_05");
        press({bookTab, "coupon_btnUse_D", kOk});
        pressIfShown(kOk);
    }
    expect(dataManager()->getUserCoupon() == tickets + 5 && dataManager()->getUserExp() == experience + 50,
           "tickets and XP");
}

// Buys a membership, then an object and a box that only members can buy.
void Farmer::joinClub()
{
    constexpr int kClubHeart = 683;
    auto openClubShop = [&](const std::string& tab) {
        pressInTown("gnv_btnShop_D");
        press({"gnv_btnShop_tip_btnVip_D", tab});
    };
    earn(5000);
    // Room and money for the heart are found before the membership is bought. putDown() gives up
    // later if there is no free ground.
    Ref<MapObj> heart = record(kClubHeart);
    afford(*heart);
    openShop({kCashTab, "shop_cash_subMenu_01"});
    pressInList("Club member, 7 days");
    press(kOk);
    town_->step(1);

    openClubShop("vipShop_Menu_Tab_02");
    pressInList(dataManager()->getLocaleItemName(kClubHeart));
    putDown();
    expect(objects(kClubHeart).size() > 0, "the club's heart in the town");
    openClubShop("vipShop_Menu_Tab_03");
    pressOnCard("Club box", "ranbox_btnBuy_D");
    town_->step(4);
    press("getItem_btnOk_D");
}

void Farmer::sendGifts()
{
    earn(100);
    // Read before the visit. The check only asks for less gold, so it doesn't depend on the price.
    int before = gold();
    visit("Marta", [&] {
        pressInTown("gnvFriend_btnGift_D");
        press({"10 cash for a friend", kOk});
        town_->step(6);  // waits until the banner is gone
        press("giftShop_Menu_Tab_03");
        pressInList("Rose bed");
        press(kOk);
    });
    expect(gold() < before, "a price for the rose bed");
    openHouse("MyHouse_Menu_Tab_04");
    for (const char* list : {"giftList_SubMenu_Tab_01", "giftList_SubMenu_Tab_02"}) {
        press(list);
        expect(town_->shows("Marta"), "the gift in its list");
    }
}

// Buys another slot, offers goods in a locked listing, invites a contact to it and takes it back. Then pays
// for a search.
void Farmer::keepStall()
{
    obtain(kCornCobs, 10);
    buyCash(10);
    // The count before the listing is the one to return to: with 12 cobs, the offer takes some
    // away and cancelling must bring back exactly 12.
    int before = held(kCornCobs);
    openGoods(kCornCobs);
    press({"sell_Menu_Tab_02", "selfMarket_sidePass_btnSet_D"});
    typePin("1234");
    press({"sell_selfMarket_btnAdd_D", "inven_Menu_Tab_02", "selfMarket_item_btnBuy_seed_D", kOk});
    press({"selfMarket_item_btnShare_D", "kakaoMsg_btnSend_D", kOk, kClose});
    press({formatText("%d@2x.png", kCornCobs), "selfMarket_detail_btnCancel_D", kOk});
    expect(held(kCornCobs) == before, "the corn back");

    press("inven_Menu_Tab_03");
    // A free search, if there is one, is used up first, so that the paid one below can be tested.
    // Coming back leaves the market, which is why the storage is opened again.
    if (pressIfShown("slefMarketList_btnSchOk_D")) {
        press({formatText("%d@2x.png", kCornCobs), kOk});
        comeBack(5 * kMinute);  // after this time the free search is closed
        pressTool("gnv_ex_btnStorage_D");
        pressIfShown("inven_Menu_Tab_03");
    }
    press({"slefMarketList_btnSchNo_D", "slefMarketList_tipBtnFin_D", kOk});
    expect(town_->shows("slefMarketList_btnSchOk_D"), "another search");
}
