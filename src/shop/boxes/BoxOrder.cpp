/*
 * Prices, checks and carries out a purchase of one or more boxes. place() runs none of the checks,
 * so a caller must run them first. It sends the request and then changes the box's records and
 * takes the price without waiting for the reply. The callback sent along holds the earlier values
 * and puts them back on a refusal.
 */
#include "shop/boxes/BoxOrder.h"

#include "data/codes/BoxCodes.h"
#include "data/codes/texts/Town.h"
#include "data/records/shop/THRandomBoxReward.h"
#include "data/store/DataManager.h"
#include "data/util/Bounds.h"
#include "data/util/Items.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "shop/boxes/RandomBoxOpeningView.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/TimeTexts.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/UIManager.h"

std::optional<Currency> BoxOrder::currency() const
{
    return Coding::kBox.decode(discount ? box->getDcType() : box->getType());
}

// Two boxes at 30 each give 60. unitPrice() is 64 bits wide, so the product is too.
Price BoxOrder::price() const { return currency() ? Price{*currency(), unitPrice() * count} : Price{}; }

bool BoxOrder::checkMembership() const { return !forMembers || checkUnion(); }

bool BoxOrder::checkFunds(int tag) const
{
    // Copies the flag instead of capturing `this`, so it doesn't depend on the order still
    // existing when it runs.
    auto leave = [members = forMembers] {
        members ? uiManager()->closeVipShop(false) : uiManager()->closeRandomBox(false);
    };
    return ::checkFunds(price(), leave, tag);
}

bool BoxOrder::checkStorage() const
{
    for (auto& reward : all<THRandomBoxReward>(box->getRewardList())) {
        bool stored = reward->getType() == BoxReward::kObject || reward->getType() == BoxReward::kGoods;
        // Rewards that are neither objects nor goods take no storage and pass. The first one that
        // doesn't fit ends the loop, so the player gets one message.
        if (!stored || dataManager()->canStoreObject2CNT(reward, count)) continue;
        THAlertView::notify(localeText(Text::kStorageFullForThis));
        return false;
    }
    return true;
}

void BoxOrder::place() const
{
    // Two fingers can press the buy buttons of two cards. A second opening would replace the first, whose
    // rewards would be lost.
    if (uiManager()->getRandomBoxOpeningView()) return;
    // Must be built before the changes below, as it records the count and time to restore. Its own
    // reference keeps the box alive until the reply.
    auto undoIfRefused = [box = box, paid = price(), bought = box->getBuyCNT(),
                          lastTime = box->getLastTime()](bool accepted) {
        if (accepted) return;
        box->setBuyCNT(bought);
        box->setLastTime(lastTime);
        refund(paid);
        callIf(uiManager()->getRandomBoxOpeningView(), &RandomBoxOpeningView::close);
    };
    if (forMembers)
        userState()->requestBuyVipRandombox_EXT(box->getGid(), count, discount, undoIfRefused);
    else
        userState()->requestBuyRandombox_EXT(box->getGid(), count, discount, undoIfRefused);
    uiManager()->openRandomBoxOpeningView(box);
    if (box->getGame() == BoxSale::kLimited) box->setBuyCNT(boundedSum(box->getBuyCNT(), count));
    if (discount) box->setLastTime(serverSeconds());
    spend(price());
}
