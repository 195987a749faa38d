/*
 * Fills the cards of the gift shop and sends the chosen gift to the player whose town is stored in
 * the data manager. The base DoInitial() makes its own checks instead of those of ShopItem, and
 * each kind calls it before adding its lines. A tap passes through tapped() to actionItem(), which
 * asks first. Ordinary objects then go out as a gift request, while cash packs go through a store
 * purchase.
 */
#include "shop/gift/GiftShopItem.h"

#include "data/codes/texts/Players.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/parts/ItemPictures.h"
#include "ui/parts/Purchase.h"

using namespace Slot;

void GiftShopItem::DoInitial()
{
    checkMoney();
    // Town indexes count from 0, so index 1 needs at least two towns. This and the money check
    // must precede DoInitItemBg(), which reads both results.
    require(Need::kTown, item_->getTownIndex() < dataManager()->getMyTownCountForGift());
    DoInitItemBg();
    DoInitItemIcon();
    addTitle();
    addLevel();
}

void GiftShopItem::DoInitItemBg()
{
    offer(has(Need::kMoney | Need::kTown), CardBack::kPlain, CardBack::kPlainLacking);
}
void GiftShopItem::DoInitItemIcon() { addObjectPicture(true); }

// Badges come from two separate lists, one for cash packs and one for objects.
int GiftShopItem::badgeOf(int itemID) const
{
    return item_->getObjType() == otCashPack ? dataManager()->getGiftShopItemFlagType(itemID)
                                             : dataManager()->getGiftObjectItemFlagType(itemID);
}

// A folded detail gets the tap first. If the card can't be bought, a missing town is named before
// missing money, so a player who lacks both reads only about the town.
void GiftShopItem::tapped()
{
    if (tapFoldedDetail()) return;
    if (buyable_) return actionItem();
    THAlertView::notify(has(Need::kTown) ? localeText(Text::kNotEnoughForGift)
                                         : Util::getMultitownAlertMessage(item_->getTownIndex()));
}

void GiftShopItem::actionItem()
{
    constexpr int kSendQuestion = 340;
    // The recipient is read when the player confirms, not when the question appears.
    auto send = [this] {
        userState()->requestSendGift(dataManager()->getFUID(), dataManager()->getTownUserName(),
                                     item_->getObjID(), "I");
    };
    THAlertView::ask(localeText(Text::kSendGift), {this, send}, kSendQuestion);
}

// ---------------------------------------------------------------- Kinds

void GiftShopCashItem::DoInitial()
{
    GiftShopItem::DoInitial();
    addPackLines(kLine1);
}

void GiftShopCashItem::DoInitItemIcon() { addHangingPicture(itemPicture(item_)); }

void GiftShopCashItem::actionItem()
{
    THAlertView::ask(
        localeText(Text::kSendPurchasedGift, amountText({Currency::Cash, item_->getSell_hardcash()}),
                   dataManager()->getTownUserName()),
        {this, &GiftShopCashItem::DoInAppPurchase}, kTradeQuestion);
}

void GiftShopCashItem::DoInAppPurchase()
{
    // The friend's ID and name go along with the purchase, so that the pack is meant for them and
    // not for the buyer.
    buyInStore(item_, dataManager()->getFUID(), dataManager()->getTownUserName());
}

void GiftShopCloverItem::DoInitial()
{
    GiftShopItem::DoInitial();
    addFirstPrice({Currency::Gold, Currency::Cash}, kLine1);
    if (item_->getOption_eco() > 0) addBullet(UIIcon::kEcoGain, item_->getOption_eco(), kLine4);
    addLockUnlessEnabled();
}

void GiftShopStructItem::DoInitial()
{
    GiftShopItem::DoInitial();
    addFirstPrice({Currency::Gold, Currency::Cash}, kLine1);
    addBullet(UIIcon::kBuildTime, dataManager()->convertSecToHMS(item_->getTime_construct()), kLine2);
    // The eco need is for information only. No check is made for it here, so it is never marked as
    // lacking.
    addBullet(UIIcon::kEcoNeed, item_->getReq_eco(), kLine4);
    addProductButton("shop_btnDetail", item_);
    addAmountBadge(item_);
    addLockUnlessEnabled();
}
