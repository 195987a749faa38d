#include "net/replies/shop/ReceiveBillParam.h"

#include "data/store/DataManager.h"
#include "game/platform/InAppPurchaseManager.h"

void ReceiveBillParam::setResult(const Dictionary* reply)
{
    if (parseResult(reply) && data()->get<String>("pk")) {
        auto* store = dataManager();
        store->setParamKey(data()->text("pk"));
        // The login asked for this check when there was no key yet.
        if (store->getCheckInventory()) purchaseManager()->remainInventory();
    }
    removeFromQueue();
}
