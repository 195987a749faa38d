/*
 * Builds the card of one trade offer and opens the window of that offer. setIteminfo() keeps the
 * offer and the counted record of its reward, then draws the card from both. The price is read
 * from the offer when it is drawn, and the wanted objects are looked up when the player presses
 * the button.
 */
#include "shop/trade/TradeItem.h"

#include "data/codes/Languages.h"
#include "data/codes/texts/Shop.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "shop/trade/TradeOffer.h"
#include "ui/lists/ScrollingList.h"
#include "ui/parts/Price.h"
#include "ui/screens/UIManager.h"

bool TradeItem::setIteminfo(Dictionary* offer)
{
    offer_ = offer;
    item_ = TradeOffer::item(offer, "RewardItem");
    initBG();
    return true;
}

void TradeItem::initBG()
{
    setBackground(CardBack::kPlain, {10, 43});
    // Without a known reward the card stays a bare background. It has no buttons then, so
    // openrecycleItem() can't pass on a null item.
    if (!item_) return;
    float left = -cardSize().width / 2;
    initThumb(item_->getRes_id());
    initName(item_->getObjID());
    initSize(item_->getObjWidth(), item_->getObjHeight(), belowTop(left + 20, 204));
    DoShowNewIcon();
    TradeOffer::addPeriod(background_, offer_, {Anchor::kTop, {0, -254}}, Anchor::kTop, 300, 340);
    addCost();
    addButton(background_.get(), this,
              {"recy_itemBtnInfo", {Anchor::kTop, {0, -328}}, &TradeItem::openrecycleItem, Anchor::kTop});
    addInfoButton("archive_btnDetail", item_, belowTop(left + 210, 172), belowTop(left, 64));
}

void TradeItem::DoShowNewIcon()
{
    if (int flag = offer_->integer("flag"); flag != ItemFlag::kLicensed) addCornerBadge(flag);
}

void TradeItem::addCost()
{
    Price price = TradeOffer::price(offer_);
    Sprite* plate = place(background_.get(), "recy_itemCost@2x.png", fromTop(16, 284));
    auto at = [](float x) { return Spot(Anchor::kLeft, {x, 0}); };
    addLabel(plate, localeText(Text::kTradePrice), at(0),
             {dataManager()->getLanguage() == Language::kFrench ? 18.0f : 20.0f, 128, Align::Centre, kWhite},
             Anchor::kLeft);
    place(plate, priceIcon(price.currency), at(116), Anchor::kLeft);
    addLabel(plate, shortPrice(price.amount), at(146),
             {24, 102, Align::Centre, TradeOffer::priceColor(price)}, Anchor::kLeft);
}

void TradeItem::openrecycleItem()
{
    if (auto* list = as<ScrollingList>(getParent())) list->ClearDetailBtn();
    // The temporary Ref holds the array until the call returns. It is null when a wanted object is
    // unknown, but listedOffers() leaves such offers out.
    uiManager()->showTradeItemInfoView(offer_, item_, TradeOffer::wantedItems(offer_).get());
}
