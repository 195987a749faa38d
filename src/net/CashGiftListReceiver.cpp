#include "net/CashGiftListReceiver.h"

#include "data/DataManager.h"
#include "ui/UIManager.h"

void CashGiftListReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply)) {
        auto* store = DataManager::shareInstance();
        store->setCashGiftList(data()->array("giftInfo"), data()->text("next") == "Y",
                               store->getGiftDataLastPage() == 1);
    }
    UIManager::shareInstance()->showGiftOrderView();
    BaseReceiver::setResult(reply);
}
