/*
 * Draws the cards of the cash page and starts their purchases. DoInitial() either builds a starter
 * card by itself or lets ShopItem build the common parts and then adds the lines for the object
 * type, the lock and the reward button. A tap runs actionItem(), which checks room, level and
 * funds and asks for consent; buy() then sends cash packs to the store and other types to
 * requestExchangeOrCoupon(). The reward button instead collects the pack's contents and opens the
 * reward view.
 */
#include "shop/cells/ShopCashGoldItem.h"

#include "data/codes/BoxCodes.h"
#include "data/codes/ShopCodes.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/Shop.h"
#include "data/codes/texts/Town.h"
#include "data/records/MapObj.h"
#include "data/records/shop/THRandomBoxReward.h"
#include "data/store/DataManager.h"
#include "data/tables/UIPositions.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/parts/ItemPictures.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/UIManager.h"

using namespace Slot;

void ShopCashGoldItem::DoInitial()
{
    // A pack with a purchase limit has its own layout and gets neither the lock nor the reward
    // button added below.
    if (item_->getBuy_limit() >= 1) return setStarterItem();
    // Has to run first, since it works out what the player lacks and sets buyable_ and enabled_,
    // which the price lines and the lock read.
    ShopItem::DoInitial();
    switch (item_->getObjType()) {
        case otCashPack:
            addPackLines(kLine2);
            break;
        case otGoldPack:
        case otHeartPack:
            addExchangeLines();
            break;
        case otCashCoupon:
        case otCoupon:
            addCouponLines();
            break;
        case otFreeOffer:
            addButton(this, this,
                      {.name = "shop_cash_btnFree",
                       .at = aboveBottom(0, 15),
                       .call = &ShopCashGoldItem::actionItem,
                       .anchor = Anchor::kBottom});
            break;
    }
    addLockUnlessEnabled();
    addRewardButton();
}

void ShopCashGoldItem::DoInitItemIcon()
{
    constexpr int kPictured[] = {otCashPack, otGoldPack, otHeartPack, otCashCoupon, otCoupon, otFreeOffer};
    if (std::ranges::count(kPictured, item_->getObjType()) > 0) addHangingPicture(itemPicture(item_), kMarkZ);
}

// ---------------------------------------------------------------- Lines

void ShopCashGoldItem::addExchangeLines()
{
    int cash = item_->getBuy_hardcash();
    if (cash > 0) addBullet(UIIcon::kCashPrice, cash, kLine2, buyable_);
    // Both kinds of pack keep their yield in the same field: it means gold for one and hearts for
    // the other.
    if (item_->getObjType() == otGoldPack)
        addGain(UIIcon::kGoldGain, item_->getSell_gamecash());
    else if (cash <= 0)
        addGain(UIIcon::kHeartGain, item_->getSell_gamecash());
}

void ShopCashGoldItem::addCouponLines()
{
    constexpr int kWithoutAmount = 2;  // a seed type
    // A cash price takes precedence, and gold is shown only where there is none.
    if (item_->getBuy_hardcash() > 0)
        addFirstPrice({Currency::Cash}, kLine2);
    else if (int gold = item_->getBuy_gamecash(); gold > 0)
        DoCreateBulletIconText(UIIcon::kGoldPrice, localeText(Text::kAmount, getCurrencyFormat(gold)),
                               kWideBox, kLine2, has(Need::kGold));

    int amount = item_->getAmount();
    if (item_->getSeed_type() == kWithoutAmount || amount <= 0) return;
    // The amount means a number of tickets for a cash coupon and experience points for the other
    // coupon.
    bool isTicket = item_->getObjType() == otCashCoupon;
    DoCreateBulletText(isTicket ? localeText(Text::kTicketCount, amount)
                                : localeText(Text::kShopExperience, getCurrencyFormat(amount)),
                       kWideBox, kNote, Ink::kBrown);
}

// The starter pack's background already contains its picture. The card shows the usual amounts beside the
// doubled amounts of this offer.
void ShopCashGoldItem::setStarterItem()
{
    // These values index SHOP_STARTER_LOC_LIST, so their order must match that table.
    enum { kPrice, kUsualCash, kUsualGold, kCashNow, kGoldNow };
    constexpr float kLineHeight = 38;
    // Stands in for ShopItem::DoInitial(), which isn't run for this card. Town and money have to
    // be checked before DoInitItemBg(), which reads the results.
    require(Need::kTown, dataManager()->hasMultiTown() || item_->getTownIndex() <= 0);
    checkMoney();
    DoInitItemBg();
    initName(item_->getObjID());
    auto DoCreateStarterText = [this](const std::string& text, size_t place, Color color) {
        addLabel(this, text, SHOP_STARTER_LOC_LIST[place] + bullets_ - Point{0, kLineHeight / 2},
                 {.color = color}, Anchor::kLeft);
    };
    if (item_->getBuy_money() > 0) DoCreateStarterText(moneyText(), kPrice, Ink::kBrown);
    // The record holds the doubled amount, so the usual one is half of it: 500 is shown beside
    // 250. An odd amount is rounded down, 501 to 250.
    if (int cash = item_->getSell_hardcash(); cash > 0) {
        DoCreateStarterText(localeText(Text::kAmount, getCurrencyFormat(cash / 2)), kUsualCash, Ink::kGain);
        DoCreateStarterText(localeText(Text::kAmount, getCurrencyFormat(cash)), kCashNow, Ink::kGain);
    }
    if (int gold = bonusGold(); gold > 0) {
        DoCreateStarterText(localeText(Text::kGain, getCurrencyFormat(gold / 2)), kUsualGold, Ink::kBrown);
        DoCreateStarterText(localeText(Text::kGain, getCurrencyFormat(gold)), kGoldNow, Ink::kBrown);
    }
}

// ---------------------------------------------------------------- What else a pack holds

void ShopCashGoldItem::addRewardButton()
{
    Ref<Dictionary> contents = dataManager()->getCashReward(item_->getObjID());
    if (!contents || contents->text("view") != "Y") return;
    // Horizontal positions count from the middle of the card, so half the width is taken off to
    // put the button 210 from the left edge. On a card 300 wide that is 60 to the right of the
    // middle.
    addButton(this, this,
              {.name = "ranbox_btnDetail",
               .at = aboveBottom(210 - cardSize().width / 2, 14),
               .call = &ShopCashGoldItem::showDetailRandomBox,
               .anchor = Anchor::kBottomLeft,
               .greyWhenOff = true},
              kMarkZ);
}

void ShopCashGoldItem::showDetailRandomBox(Node* button)
{
    uiManager()->setSelectedRandomBoxTabType(BoxTab::kCashPack);
    auto rewards = make<Array>();
    Ref<Dictionary> contents = dataManager()->getCashReward(item_->getObjID());
    // Without contents the view opens with an empty list, and entries that aren't dictionaries are
    // skipped.
    if (const Array* listed = contents ? contents->array("rewards") : nullptr) {
        for (auto& entry : *listed) {
            if (auto* reward = as<Dictionary>(entry)) rewards->add(make<THRandomBoxReward>(reward));
        }
    }
    // Converts the button's position to one measured from the card's left edge. The positions of
    // the card and its parent are then added for the horizontal place in the window.
    Point onCard = button->getPosition() - aboveBottom(-cardSize().width / 2, 0);
    uiManager()->openRewardView(rewards,
                                onCard + Point{getPosition().x + getParent()->getPosition().x + 40, 0});
}

// ---------------------------------------------------------------- Buying

void ShopCashGoldItem::actionItem()
{
    int type = item_->getObjType(), cash = item_->getBuy_hardcash();
    if (type == otFreeOffer) return;
    // A gold pack is refused before the question if the player has no room for its gold.
    if (type == otGoldPack && !checkRoomForGold(item_->getSell_gamecash())) return;
    if (type == otCoupon && dataManager()->getMyLevel() >= dataManager()->getMaxLevel())
        return THAlertView::notify(localeText(Text::kTopLevel));  // more experience would do nothing
    // The balance may have changed since the list was made.
    if (!checkFunds(priceIn(Currency::Cash, item_)) || !checkFunds(priceIn(Currency::Gold, item_))) return;
    // Gold and heart packs ask with the cash price, and so does a coupon that costs cash. A cash
    // pack, or a coupon with a cash price of 0, asks by the item's name instead.
    bool forCash = type == otGoldPack || type == otHeartPack || (type != otCashPack && cash > 0);
    THAlertView::ask(forCash
                         ? cashQuestion(cash)
                         : localeText(Text::kBuyItem, dataManager()->getLocaleItemName(item_->getObjID())),
                     {this, &ShopCashGoldItem::buy}, kTradeQuestion);
}

void ShopCashGoldItem::buy()
{
    if (item_->getObjType() != otCashPack) return requestExchangeOrCoupon();
    buyInStore(item_);
}
