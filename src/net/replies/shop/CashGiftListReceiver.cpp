/*
 * Stores the gift list if the reply holds one, then shows the gift order view and runs the base
 * handler even if nothing was stored.
 */
#include "net/replies/shop/CashGiftListReceiver.h"

#include "data/store/DataManager.h"
#include "ui/screens/UIManager.h"

void CashGiftListReceiver::setResult(const Dictionary* reply)
{
    auto* gifts = parseResult(reply) ? data()->array("giftInfo") : nullptr;
    if (gifts) {
        auto* store = dataManager();
        // The last argument is true just for page 1; with page 2 the store receives false.
        store->setCashGiftList(gifts, data()->text("next") == "Y", store->getGiftDataLastPage() == 1);
    }
    uiManager()->showGiftOrderView();
    BaseReceiver::setResult(reply);
}
