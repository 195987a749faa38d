/*
 * Shows another player's listing and sends the request to buy it. DoInit() settles the listing and
 * whether it is available, then calls the virtual MakePanel(), so a derived panel can build a
 * different page from the same data. A PIN comes in through the data manager: UpdateValue() checks
 * the typed text, keeps it in pin_ and has MakeButton() replace the locked button with one that
 * buys.
 */
#include "house/market/MarketItemBuy.h"

#include <cmath>

#include "data/codes/HouseCodes.h"
#include "data/codes/Modes.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/Shop.h"
#include "data/codes/texts/Town.h"
#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "house/market/MarketSearchItem.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/Kit.h"
#include "ui/parts/Price.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int kButtonTag = 8237;

std::string ownedText(int goodsId)
{
    constexpr int kMostShown = 999'999;
    int owned = dataManager()->existItemInInven(std::to_string(goodsId));
    return localeText(Text::kBoxCount, countUpTo(owned, kMostShown));
}

}  // namespace

// ---------------------------------------------------------------- Buying

void MarketItemBuy::DoInit(MarketItemdata* listing)
{
    listing_ = listing ? Ref<MarketItemdata>(listing) : make<MarketItemdata>();
    // available_ starts as true and the other DoInit() may already have cleared it, so it can only
    // be narrowed here. A null listing counts as unavailable, which greys the button.
    available_ = available_ && listing;
    MakePanel();
}

void MarketItemBuy::DoInit(MarketItemdata* listing, const Dictionary* seller)
{
    if (listing && seller) {
        sellerLevel_ = seller->text("lv");
        sellerPicture_ = seller->text("pic");
        available_ = seller->text("get") == "Y";
        // The new state goes into the record and also into the cell behind the panel, if the
        // listing came from one, so both agree with what the panel shows.
        listing->setState(available_ ? MarketItemdata::OnSale : MarketItemdata::Sold);
        if (auto* cell = as<MarketSearchItem>(listing->getSearchItem())) cell->SetState(available_);
    }
    // Comes last because it builds the page, and the button depends on available_.
    DoInit(listing);
}

void MarketItemBuy::openListing(const std::string& title)
{
    openPage("selfMarket_detail_bg@2x.png", 74, title, listing().getObjSeq());
}

void MarketItemBuy::MakePanel()
{
    constexpr Color kNoticeInk{123, 103, 104};
    openListing(Text::kMarketBuy);
    if (listing().hasPassword()) place(page(), "shop_lock_icon@2x.png", fromTop(40, 98), Anchor::kMiddle);
    addShortRow(106, Text::kMarketOwned, ownedText(listing().getObjSeq()));
    addLabel(page(), localeText(noticeKey()), fromTop(150, 132),
             {.size = 20, .width = 300, .color = kNoticeInk, .height = 62});
    addRow(226, Text::kMarketUnitPrice, getCurrencyFormat(listing().unitPrice()));
    addRow(264, Text::kMarketCount, localeText(Text::kBoxCount, listing().getQty()));
    addRow(302, Text::kMarketPrice, getCurrencyFormat(listing().getPrice()),
           canPay({Currency::Gold, listing().getPrice()}) ? kPriceBlue : Ink::kShort);
    MakeButton();
}

void MarketItemBuy::MakeButton()
{
    // Tests whether a PIN is present, not its value, so a PIN of 0 also unlocks the button.
    bool locked = listing().hasPassword() && !pin_;
    Button<MarketItemBuy> button{locked ? "selfMarket_detail_btnBuyPass" : "selfMarket_detail_btnBuy",
                                 kButtonSpot, &MarketItemBuy::DoBuy, Anchor::kBottom};
    // A grey button still takes taps, to tell the player why buying is impossible. It goes before
    // the lock, so no PIN is asked for when the purchase could not go ahead. If the listing is
    // sold and gold is short too, the notice is about the sale.
    button.grey = !available_ || !canPay({Currency::Gold, listing().getPrice()});
    if (button.grey)
        button.call = [this] {
            THAlertView::notify(localeText(available_ ? Text::kNotEnoughGold : Text::kMarketSoldMeanwhile));
        };
    else if (locked)
        button.call = [] { uiManager()->openPasswordPad(nullptr); };
    // This method runs again after a correct PIN. Without the removal the old button would stay
    // under the new one.
    page()->removeChildByTag(kButtonTag);
    if (auto* menu = addButtons(page(), this, {button})) menu->setTag(kButtonTag);
}

bool MarketItemBuy::UpdateValue()
{
    std::string typed = dataManager()->getPassword();
    // Nothing typed is not an error: the keypad may close and the button stays locked.
    if (typed.empty()) return true;
    if (!listing().passwordMatching(toInt(typed))) {
        THAlertView::notify(localeText(Text::kWrongPin));
        return false;
    }
    pin_ = toInt(typed);
    MakeButton();
    return true;
}

void MarketItemBuy::DoBuy()
{
    // A listing without a PIN sends an empty text.
    std::string pin = pin_ ? std::to_string(getScramblePass(*pin_)) : "";
    int id = listing().getMkid(), goods = listing().getObjSeq(), count = listing().getQty();
    // In the player's own town the listing comes from the market or a search, so the seller's id
    // is taken from the listing. Elsewhere the stall belongs to the owner of the visited town,
    // whose name and id are sent instead.
    if (dataManager()->isMyTown()) {
        int where = uiManager()->isOpenedMarketSearchView() ? BuyPlace::kSearch : BuyPlace::kMarketPlace;
        userState()->requestBuyMakrketItem(id, "", goods, count, where, pin, listing().getUID(),
                                           heldListing());
    } else {
        userState()->requestBuyMakrketItem(id, dataManager()->getTownUserName(), goods, count,
                                           BuyPlace::kFriendsStall, pin, toInt64(dataManager()->getFUID()),
                                           nullptr);
    }
    closePanel();
}

void MarketItemBuy::closePanel() { uiManager()->closeFrnMarketItembuy(); }

void MarketItemBuy::onExit()
{
    // The typed PIN is shared through the data manager. If it stayed there, UpdateValue() of the
    // next panel could find it.
    dataManager()->setPassword("");
    GoodsPanel::onExit();
}
