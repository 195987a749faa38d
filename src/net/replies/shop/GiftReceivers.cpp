/*
 * Handles replies about gifts: sending one to a friend, listing earlier ones and confirming the
 * delivery of a bought gift. GiftItemReceiver splits success and failure into the steps of
 * ActReceiver, while the other two parse the reply in setResult themselves. Both lists go through
 * setCashGiftList before the gift order view is shown.
 */
#include "net/replies/shop/GiftReceivers.h"

#include "data/codes/CashCodes.h"
#include "data/codes/texts/Players.h"
#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "net/replies/Reply.h"
#include "shop/gift/GiftShopView.h"
#include "ui/screens/UIManager.h"

void GiftItemReceiver::applySuccess()
{
    auto* store = dataManager();
    auto* screens = uiManager();
    if (getAct() == "getGiftList") {
        // The last argument is true just for page 1, and "nextPage" tells the store whether more
        // pages follow.
        store->setCashGiftList(data()->array("giftList"), data()->text("nextPage") == "Y",
                               store->getGiftDataLastPage() == 1);
        return screens->showGiftOrderView();
    }
    // Stored before the label is updated, so the label can show what is left after the gift.
    if (auto* userInfo = data()->dictionary("userInfo")) reply::storeCounters(userInfo, {"gold", "cash"});
    screens->updateGiftShopMoneyLabel();
    callIf(screens->getGiftShopView(), &GiftShopView::DoInitTableView, screens->getSelectedGiftShopTabType());
    screens->showGiftShopMessageView(
        store->getTownUserName(), store->getLocaleItemName(data()->integer("objSeq")), GiftBanner::kObject);
}

// The shop is closed only if the player is in another town; the result is false in either case.
bool GiftItemReceiver::handleFailure()
{
    if (!dataManager()->isMyTown()) uiManager()->closeGiftShop(false);  // also returns to the friend's town
    return false;
}

void CashGiftListReceiver::setResult(const Dictionary* reply)
{
    // A failed parse or a missing giftInfo leaves the stored list as it is, and the view below is
    // shown all the same.
    auto* gifts = parseResult(reply) ? data()->array("giftInfo") : nullptr;
    if (gifts) {
        auto* store = dataManager();
        store->setCashGiftList(gifts, data()->text("next") == "Y", store->getGiftDataLastPage() == 1);
    }
    uiManager()->showGiftOrderView();
    BaseReceiver::setResult(reply);
}

void BillingGiftDeliveryReceiver::setResult(const Dictionary* reply)
{
    auto* store = dataManager();
    auto* result = parseResult(reply) ? data()->dictionary("result") : nullptr;
    // The alert covers a failed parse, a missing result block and any answer other than "Y".
    if (result && result->text("give") == "Y") {
        // Done before the new request, so the reset cannot wipe what that request brings in.
        store->resetGiftData();
        userState()->requestCashGiftList(1);
    } else {
        reply::alert(store->getLocaleString(Text::kPurchaseDelayed));
    }
    removeFromQueue();
}
