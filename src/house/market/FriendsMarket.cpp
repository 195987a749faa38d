/*
 * Shows a friend's listings and leads through the alerts that follow a purchase. MakeScrollView
 * builds the row from the listings in DataManager and can be repeated when they change. The alerts
 * report back to callbackTHAlertView, where the tag tells which one was answered.
 */
#include "house/market/FriendsMarket.h"

#include "data/codes/Dialogs.h"
#include "data/codes/texts/Shop.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "house/market/MarketItem.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/Kit.h"
#include "ui/screens/UIManager.h"

namespace {
enum PurchaseAlert { kBought = 14, kAlreadySold = 18, kNotifySeller = 1004 };
}

void FriendsMarket::DoInitial()
{
    rise("storage_bg@2x.png");
    place(sheet(), "selfMarket_fri_title@2x.png", fromTop(8, -32));
    addLabel(sheet(), localeText(Text::kFriendsMarketHint), fromTop(16, 66), {.size = 22});
    MakeScrollView();
}

void FriendsMarket::MakeScrollView()
{
    // listings_ holds either the row or the picture for an empty stall, so one discard clears both
    // cases.
    discard(listings_);
    auto cells = make<Array>();
    for (auto& listing : all<MarketItemdata>(dataManager()->getRegiMarketDataList())) {
        auto cell = make<FrnMarketItem>();
        cell->setIteminfo(listing.get());
        cells->add(cell);
    }
    listings_ = cells->empty()
                    ? place(sheet(), "selfMarket_fri_def@2x.png", fromMiddle(0, -35), Anchor::kMiddle)
                    : MarketItem::addRow(sheet(), cells);
    stayBehindOthers(this);
}

void FriendsMarket::buyAlert(const std::string& messengerId, const std::string& name)
{
    // Stored because they are needed two alerts later, when the player agrees to tell the seller.
    sellerId_ = messengerId;
    sellerName_ = name;
    THAlertView::notify(localeText(Text::kMarketBought), this, kBought);
}

void FriendsMarket::AlertreadyBuyItem(const std::string& message)
{
    THAlertView::notify(message, this, kAlreadySold);
}

void FriendsMarket::callbackTHAlertView(int tag, THAlertView_ButtonType button)
{
    // Closing kBought leads to the question kNotifySeller, and its OK sends the message. The
    // button matters for that question alone; the other two alerts act on any answer.
    if (tag == kAlreadySold) userState()->requestGetMakrketItem(dataManager()->getFUID());
    if (tag == kBought && dataManager()->isKakaoFriendNotCheckBlock(sellerId_))
        THAlertView::ask(localeText(Text::kTellSeller), this, kNotifySeller);
    if (tag == kNotifySeller && button == AlertButton::kOk)
        gameManager()->noticeBuyMarketKakao(sellerId_, sellerName_);
}

void FriendsMarket::closePanel() { uiManager()->closeFrnMarketView(); }
