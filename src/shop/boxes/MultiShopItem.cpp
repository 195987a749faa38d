/*
 * Builds the card of a package and sells it without an opening view. A press on the buy button
 * checks the town and the funds and asks for confirmation, which leads to buyRandomBox(). That
 * checks the storage, sends the request and takes the price at once. From then until the reply,
 * awaitsReply_ keeps further presses from doing anything.
 */
#include "shop/boxes/MultiShopItem.h"

#include "data/codes/BoxCodes.h"
#include "data/codes/ShopCodes.h"
#include "data/codes/texts/Town.h"
#include "data/records/MapObj.h"
#include "data/records/shop/THRandomBoxReward.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/Kit.h"
#include "ui/parts/Purchase.h"

void MultiShopItem::DoInitial()
{
    setBackground("package_item_bg@2x.png");
    addOutlinedLabel(this, box()->getName(), belowTop(0, 14),
                     {.size = 26, .width = 260, .align = Align::Centre}, Anchor::kTop, kLockZ);
    place(this, boxPicture(), aboveBottom(0, 20 + cardSize().height / 2), Anchor::kMiddle, kMarkZ);
    addBoxBadge(aboveBottom(-90, 155), Anchor::kMiddle);
    addTownLock(aboveBottom(65, 100), Anchor::kBottomLeft, 1.3f);
    addBuyButton();
    addRewardButton(250);
    refreshBuypriceNtype({.saysFree = false});
    // Decided once, while the card is built. A press therefore checks the funds again.
    callIf(buyButton_.get(), &MenuItem::setEnabled, canPay(order_.price()));
}

void MultiShopItem::buyRandomBoxPress()
{
    // The flag is tested first, so a press during a pending purchase ends before the checks can
    // show a message.
    if (!awaitsReply_ && checkTown(box()->getTown()) && order_.checkFunds(kNoTag))
        confirmPayment(order_.price(), {this, &MultiShopItem::buyRandomBox});
}

// BoxOrder::checkStorage() counts only the plain stacks. Here the stacks of every upgrade step count.
bool MultiShopItem::checkStorage() const
{
    for (auto& reward : all<THRandomBoxReward>(box()->getRewardList())) {
        if (reward->getType() != BoxReward::kObject) continue;
        for (auto& stack : all<MapObj>(dataManager()->getStorageArray())) {
            if (stack->getObjID() != reward->getObjid()) continue;
            // Added in 64 bits, so two large amounts can't overflow before the comparison. A sum
            // equal to kStackLimit still fits, and an object with no stack in storage passes.
            if (int64_t{stack->getAmount()} + reward->getAmount() <= kStackLimit) continue;
            THAlertView::notify(localeText(Text::kStorageFullForThis));
            return false;
        }
    }
    return true;
}

void MultiShopItem::buyRandomBox()
{
    click();
    if (!checkStorage()) return;
    awaitsReply_ = true;
    // The card may be gone when the reply comes, so it is held weakly. The price is held by value,
    // and a refusal refunds it even without the card.
    userState()->requestBuyPackage(box()->getType(), box()->getGid(), box()->getResid(), box()->getName(),
                                   [card = Weak<MultiShopItem>(this), paid = order_.price()](bool accepted) {
                                       if (card) card->awaitsReply_ = false;
                                       if (!accepted) refund(paid);
                                   });
    spend(order_.price());
}
