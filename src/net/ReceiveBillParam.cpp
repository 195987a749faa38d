#include "net/ReceiveBillParam.h"

#include "data/DataManager.h"
#include "game/InAppPurchaseManager.h"

void ReceiveBillParam::setResult(const Dictionary* reply)
{
    if (parseResult(reply) && data()->get<String>("pk")) {
        auto* store = DataManager::shareInstance();
        store->setParamKey(data()->text("pk"));
        // The login asked for this check when there was no key yet.
        if (store->getCheckInventory()) InAppPurchaseManager::shareInstance()->remainInventory();
    }
    removeFromQueue();
}
