#pragma once

#include "data/Prelude.h"

class MapObj;

// Starts store purchases of cash and hands every purchase that the store reports to the game server.
class InAppPurchaseManager : public Object {
public:
    static InAppPurchaseManager* shareInstance();

    // Opens the store's screen. The game server has already started the transaction.
    void purchase(MapObj* item, const std::string& friendId, const std::string& transactionId);
    void DoInAppPurchase(const std::string& transactionId);
    void purchaseEnded();  // after success and failure: removes the waiting indicator
    void paymentFail(const std::string& transactionId);

    // Handles a purchase that the store reports. `purchase` is the receipt as JSON. It is passed on unchanged
    // and must not be logged.
    void paymentQueue(const std::string& purchase);
    void paymentQueueConsume(const std::string& purchase, const std::string& currency,
                             const std::string& country, bool consumed);

    // Handles purchases that an earlier run of the game didn't finish.
    void remainInventory();
    void paymentInvenQueue(const std::string& purchase);
    void paymentInvenQueueConsume(const std::string& purchase, const std::string& currency,
                                  const std::string& country, bool consumed);

    // Without effect on this phone's store.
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
