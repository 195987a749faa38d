/*
 * Draws a card of the members' shop and handles its purchase. DoInitial() tests the requirements
 * first, because the background and the marks depend on the results. A tap goes through tapped(),
 * which checks the membership and the money again, to actionItem(), which asks the player about
 * packs and coupons. After that, buy() starts a store purchase for a cash pack and an exchange or
 * coupon request for the others. If a requirement is missing, the tap ends in explainLock().
 */
#include "shop/vip/VipShopItem.h"

#include "data/codes/texts/Shop.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/store/UpdateConfig.h"
#include "game/platform/InAppPurchaseManager.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/parts/ItemPictures.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/UIManager.h"

using namespace Need;
using namespace Slot;
using enum Currency;

namespace {

constexpr Point kOrigin{10, 43};  // position of the background

// Objects that are never placed in a town, such as a ground or a coupon, have no town picture. The picture of
// their card in the main shop is used.
Ref<Sprite> townOrCardPicture(const MapObj* item)
{
    if (Ref<Sprite> inTown = objectPicture(item->getRes_id())) return inTown;
    return item->getObjType() == otFieldMap ? picture("Shop_Item_MapIcon@2x.png") : itemPicture(item);
}

}  // namespace

void VipShopItem::DoInitial()
{
    checkRequirements();
    DoInitItemBg();
    DoInitItemIcon();
    addLines();
    initName(item_->getObjID());
    initSize(item_->getObjWidth(), item_->getObjHeight(), kOrigin + Point{20, cardSize().height - 212});
    addCornerBadge(badgeOf(item_->getObjID()));
    addMarks();
}

// Moves the marks a little from their places on the cards of the main shop.
void VipShopItem::addMarks()
{
    auto shift = [](Node* mark, Point way) {
        // No mark may have been made, so null is skipped.
        if (mark) mark->setPosition(mark->getPosition() + way);
    };
    int type = item_->getObjType();
    if (type != otLandMark) shift(addLevel(), {6, 2});
    if (!buyable_) shift(addLock(has(kTown)), {2, 3});
    // Without the sky system the card has no limit mark. A mark that doesn't depend on that system
    // must be added above this line.
    if (!UpdateConfig::getSKY_SYSTEM()) return;
    if (type != otThemePark) {
        addLimit(type == otCoupon ? 0 : -38);
    } else if (Node* limit = addLimit(0, 0)) {
        // The limit of a theme park goes to the top left corner of the card. Its anchor changes as
        // well, so the position gives the corner of the mark: on a card 400 high, its top is at
        // 390.
        limit->setAnchorPoint(Anchor::kTopLeft);
        limit->setPosition(kOrigin.x + 20, cardSize().height - 10);
    }
}

void VipShopItem::checkRequirements()
{
    checkLimit();
    // A cash pack is bought through the store and not with the player's balance. Only its limit is
    // tested, and the checks of levels, money, friends, town and eco points are left out.
    if (item_->getObjType() == otCashPack) return;
    checkLevels();
    checkMoney();
    checkFriends();
    require(kTown, ownsTown(item_->getTownIndex()));
    // A town whose eco points are below 0 may still buy objects that give eco points.
    bool helps = dataManager()->getRemainCheckEcoPoint() < 0 && item_->getOption_eco() != 0 &&
                 item_->getObjType() != otFieldMap;
    // With -5 points remaining, an object with an eco option of 2 passes at once. With 0 or more
    // points, hasEnoughEco() decides, as it does for every town extension.
    require(kEco, helps || hasEnoughEco());
}

void VipShopItem::DoInitItemBg()
{
    // Without a membership the card looks locked even if all other requirements are met.
    buyable_ = enabled_ =
        has(kLevel | kHouse | kEco | kMoney | kLimit | kTown) && dataManager()->unionMember();
    setBackground(buyable_ ? CardBack::kDefault : CardBack::kLacking, kOrigin);
    bullets_ = {5 + cardSize().width / 2, 40};
    addAmountBadge(item_, belowTop(cardSize().width / 2 + 11, cardSize().height / 2 + 47));
}

void VipShopItem::DoInitItemIcon()
{
    constexpr Size kBox{127, 99};
    constexpr int kShopPictureKind = 11;  // an animation kind whose objects have a separate shop picture
    int resourceId = item_->getRes_id();
    auto hang = [this](Ref<Sprite> picture, float down = 48, float x = 5) {
        place(background_.get(), std::move(picture), {Anchor::kTop, {x, -down}}, Anchor::kTop);
    };
    // An object with an animation gets its picture here, and the switch on its type below is not
    // reached. With resource 730, the shop picture kind loads "730_Shop.png", and a cash pack
    // loads "Cash_730.png".
    if (auto* animation = dataManager()->getAnimationInfo(resourceId)) {
        return hang(fitted(animation->kind == kShopPictureKind ? assetPicture("%d_Shop.png", resourceId)
                           : animation->kind == otCashPack     ? assetPicture("Cash_%d.png", resourceId)
                                                               : objectPicture(resourceId),
                           kBox, 2));
    }
    switch (item_->getObjType()) {
        case otTheme:
            place(this, formatText("Theme_%d@2x.png", resourceId), belowTop(0, 208), Anchor::kMiddle);
            return;
        case otCashPack:
            return hang(itemPicture(item_), 49, 0);
        case otCrop:
            return hang(fitted(objectPicture(resourceId), kBox, 2), 104);
        case otBackground:
            return hang(fitted(objectPicture(resourceId), kBox, 2.1f), 51, -1);
        default:
            return hang(fitted(townOrCardPicture(item_), kBox, 2));
    }
}

void VipShopItem::addLines()
{
    switch (item_->getObjType()) {
        case otCrop:
            addMissingHouseLevel(kOnPicture);
            addFirstPrice({Gold, Cash}, kLine2);
            return addYield();
        case otFactory:
        case otThemePark:
            addProducerLines();
            return addProductButton("shop_btnDetail", item_, 290);
        case otObject:
        case otBuilding:
        case otLandMark:
            addMissingHouseLevel(kOnPicture);
            return addDecorationLines(126);
        case otCashPack:
            // A pack without a price above 0 gets no price lines.
            if (item_->getBuy_money() > 0) addPackLines(kLine2);
            return;
        default:
            addFirstPrice({Gold, Cash, Hearts}, kLine2);
            // An eco option of 0 still gets its line, and only a negative one is left out.
            if (item_->getOption_eco() >= 0) addBullet(UIIcon::kEcoGain, item_->getOption_eco(), kLine4);
    }
}

// ---------------------------------------------------------------- Buying

void VipShopItem::tapped()
{
    click();
    if (!checkUnion()) return;
    // The balance may have changed since the list was made
    if (item_->getObjType() != otCashPack) checkMoney();
    // `buyable_` dates from the drawing of the card, while the money was just checked, except for
    // cash packs. A card drawn as locked therefore stays locked when the balance grows, until
    // VipShop::DoInitTableView() makes a new list.
    if (buyable_ && has(kMoney))
        scheduleOnce(&VipShopItem::actionItem, 0);
    else
        explainLock(item_->getTownIndex());
}

void VipShopItem::actionItem()
{
    std::string name = dataManager()->getLocaleItemName(item_->getObjID());
    switch (item_->getObjType()) {
        case otFieldMap:  // only the main shop sells town extensions
            beginExtension();
            return THAlertView::ask(localeText(Text::kExpandTown, name), Call<>(), kExtendQuestion);
        case otCashPack:
        case otGoldPack:
        case otHeartPack:
        case otCashCoupon:
        case otCoupon:
            click();
            return THAlertView::ask(localeText(Text::kBuyItem, name), {this, &VipShopItem::buy},
                                    kTradeQuestion);
        default:
            // Other types, such as buildings and crops, are bought in the way of the base class.
            ShopItem::actionItem();
    }
}

void VipShopItem::buy()
{
    if (item_->getObjType() != otCashPack) return requestExchangeOrCoupon();
    // The order names its receiver. While a friend's town is shown, that friend must not become the receiver.
    bool atHome = dataManager()->isMyTown();
    // The receiver's id and name must belong to the same player, so both depend on the one value
    // of `atHome`.
    purchaseManager()->begin(item_->getProduct_id(), atHome ? dataManager()->getFUID() : "",
                             atHome ? dataManager()->getTownUserName() : "");
}
