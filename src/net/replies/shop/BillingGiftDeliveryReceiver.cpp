/*
 * Once a gift's delivery is confirmed, clears the gift data and requests the cash gift list again;
 * otherwise it tells the player with an alert.
 */
#include "net/replies/shop/BillingGiftDeliveryReceiver.h"

#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "net/replies/Reply.h"

void BillingGiftDeliveryReceiver::setResult(const Dictionary* reply)
{
    auto* store = dataManager();
    // A failed parse and a missing block both give null, which ends in the same alert as any
    // answer other than "Y".
    auto* result = parseResult(reply) ? data()->dictionary("result") : nullptr;
    if (result && result->text("give") == "Y") {
        store->resetGiftData();
        userState()->requestCashGiftList(1);
    } else {
        reply::alert(store->getLocaleString("9312"));
    }
    removeFromQueue();
}
