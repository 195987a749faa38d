/*
 * Holds the order behind a box's card and the helpers with which a subclass's DoInitial() fills
 * that card. setIteminfo() stores the box before it calls DoInitial(), because the helpers read
 * the box. The background has to be set before the buttons, which are placed on it, and the buy
 * button before the price.
 */
#include "shop/boxes/RandomBoxItem.h"

#include "data/codes/BoxCodes.h"
#include "engine/core/CallIf.h"
#include "game/rules/UserStateManager.h"
#include "ui/kit/Kit.h"
#include "ui/lists/CardList.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/UIManager.h"

bool RandomBoxItem::setIteminfo(THRandomBox* box)
{
    if (!box) return false;
    order_.box = box;
    DoInitial();
    return true;
}

Ref<Sprite> RandomBoxItem::boxPicture() const { return picture(formatText("%d@2x.png", box()->getResid())); }

void RandomBoxItem::addBoxBadge(Spot at, Point anchor)
{
    static constexpr std::pair<RANDOMBOX_TAG, const char*> kBadges[] = {
        {BoxBadge::kLimited, "ranbox_labelLimited@2x.png"},
        {BoxBadge::kNew, "ranbox_labelNew@2x.png"},
        {BoxBadge::kSale, "ranbox_labelSale@2x.png"}};
    // A badge that isn't in the table adds no picture.
    for (auto& [badge, name] : kBadges) {
        if (badge == box()->getBadge()) place(this, name, at, anchor, kLockZ);
    }
}

void RandomBoxItem::addTownLock(Spot at, Point anchor, float scale)
{
    if (ownsTown(box()->getTown())) return;
    if (Sprite* lock = place(this, "shop_lockMulti_icon@2x.png", at, anchor, kLockZ)) lock->setScale(scale);
}

void RandomBoxItem::addBuyButton()
{
    buyButton_ = addButton(background_.get(), this,
                           {.name = "ranbox_btnBuy",
                            .at = {kMargin, kMargin},
                            .call = &RandomBoxItem::buyRandomBoxPress,
                            .anchor = Anchor::kBottomLeft,
                            .greyWhenOff = true},
                           kMarkZ);
}

void RandomBoxItem::addRewardButton(float x)
{
    addButton(background_.get(), this,
              {"ranbox_btnDetail", {x, kMargin}, &RandomBoxItem::showDetailRandomBox, Anchor::kBottomLeft},
              kMarkZ);
}

// Can be called again after order_.discount changes: the old price is discarded first, so two
// never overlap. Without a buy button nothing is drawn. With an unknown currency the bare number
// is shown.
void RandomBoxItem::refreshBuypriceNtype(const PriceLayout& layout)
{
    discard(price_);
    if (!buyButton_) return;
    price_ = order_.currency() ? addPrice(buyButton_.get(), order_.price(), layout)
                               : addLabel(buyButton_.get(), getCurrencyFormat(order_.unitPrice()),
                                          layout.amount, {}, Anchor::kMiddle);
}

void RandomBoxItem::showDetailRandomBox(Node* button)
{
    // The arrow's position is worked out once from the list's present offset, so the list must
    // stand still first. A button at 250 on a card at 300, in a list scrolled to -120, gives 250 +
    // 300 - 120 + 40 = 470.
    callIf(as<CardList>(getParent()), &CardList::stopScroll);
    showRewards(button->getPosition() + Point{getPosition().x + getParent()->getPosition().x + 40, 0});
}

void RandomBoxItem::showRewards(Point arrow)
{
    uiManager()->openRandomBoxRewadView(box()->getRewardList().get(), arrow);
}
