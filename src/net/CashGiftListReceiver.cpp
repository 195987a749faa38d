/*
 * Stores the received cash gifts and opens the gift view, which is shown even when the reply
 * failed or held no list.
 */
#include "net/CashGiftListReceiver.h"

#include "data/DataManager.h"
#include "ui/UIManager.h"

void CashGiftListReceiver::setResult(const Dictionary* reply)
{
    auto* gifts = parseResult(reply) ? data()->array("giftInfo") : nullptr;
    if (gifts) {
        auto* store = DataManager::shareInstance();
        store->setCashGiftList(gifts, data()->text("next") == "Y", store->getGiftDataLastPage() == 1);
    }
    UIManager::shareInstance()->showGiftOrderView();
    BaseReceiver::setResult(reply);
}
