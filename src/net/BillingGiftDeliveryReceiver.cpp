/*
 * Settles the delivery of a cash gift: if the reply says it was given, the stored gift data is
 * reset and the gift list requested again.
 */
#include "net/BillingGiftDeliveryReceiver.h"

#include "data/DataManager.h"
#include "game/GameManager.h"
#include "game/UserStateManager.h"
#include "net/Reply.h"

void BillingGiftDeliveryReceiver::setResult(const Dictionary* reply)
{
    auto* store = DataManager::shareInstance();
    auto* result = parseResult(reply) ? data()->dictionary("result") : nullptr;
    if (result && result->text("give") == "Y") {
        store->resetGiftData();
        GameManager::sharedManager()->getUserStateManager()->requestCashGiftList(1);
    } else {
        // A failed reply, a missing result and a refusal share this alert.
        reply::alert(store->getLocaleString("9312"));
    }
    removeFromQueue();
}
