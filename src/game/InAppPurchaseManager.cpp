#include "game/InAppPurchaseManager.h"

InAppPurchaseManager* InAppPurchaseManager::shareInstance() { return single<InAppPurchaseManager>(); }

void InAppPurchaseManager::purchase(MapObj*, const std::string&, const std::string&) { NOT_BUILT(); }

void InAppPurchaseManager::paymentQueue(const std::string&) { NOT_BUILT(); }

void InAppPurchaseManager::paymentQueueConsume(const std::string&, const std::string&, const std::string&,
                                               bool)
{
    NOT_BUILT();
}

void InAppPurchaseManager::paymentInvenQueue(const std::string&) { NOT_BUILT(); }

void InAppPurchaseManager::paymentInvenQueueConsume(const std::string&, const std::string&,
                                                    const std::string&, bool)
{
    NOT_BUILT();
}

void InAppPurchaseManager::remainInventory() { NOT_BUILT(); }

void InAppPurchaseManager::paymentFail(const std::string&) { NOT_BUILT(); }
