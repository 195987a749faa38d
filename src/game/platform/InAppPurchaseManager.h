#pragma once

#include "data/Prelude.h"

class MapObj;

// Starts store purchases of cash and hands every purchase that the store reports to the game server.
class InAppPurchaseManager : public Object {
public:
    static InAppPurchaseManager* shareInstance();

    // The game server has opened the transaction; the store's screen comes next.
    void purchase(MapObj* item, const std::string& friendId, const std::string& transactionId);
    void DoInAppPurchase(const std::string& transactionId);
    void purchaseEnded();  // bought or not: nothing waits for it any more
    void paymentFail(const std::string& transactionId);

    // What the store reports. `purchase` is its receipt, JSON that travels on unchanged and is never logged.
    void paymentQueue(const std::string& purchase);
    void paymentQueueConsume(const std::string& purchase, const std::string& currency,
                             const std::string& country, bool consumed);

    // The same for purchases that an earlier run of the game left with the store.
    void remainInventory();
    void paymentInvenQueue(const std::string& purchase);
    void paymentInvenQueueConsume(const std::string& purchase, const std::string& currency,
                                  const std::string& country, bool consumed);

    // The phone's store has no use for these.
    void DoInitial() {}
    void DoStartChargeCash() {}
    void DoCanelChargeCash() {}
    void DoChargeCash() {}
    void DoPurchaseNPCMessage() {}
    void DoNotPurchaseNPCMessage() {}
    void DoCancelChargeCashNPCMessage() {}
    void DoSetUserCashIDWithEmpty() {}
    void DoSendCashPurchased(Dictionary*, int) {}

private:
    std::string productId_ = "tst";
};

inline InAppPurchaseManager* purchaseManager() { return InAppPurchaseManager::shareInstance(); }
