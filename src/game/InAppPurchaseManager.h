#pragma once

#include "data/Prelude.h"

class MapObj;

// Starts store purchases of cash and hands every purchase that the store reports to the game server.
class InAppPurchaseManager : public Object {
public:
    static InAppPurchaseManager* shareInstance();
    void purchase(MapObj* item, const std::string& friendId, const std::string& transactionId);
    void paymentQueue(const std::string& purchase);
    void paymentQueueConsume(const std::string& purchase, const std::string& currency,
                             const std::string& country, bool consumed);
    void paymentInvenQueue(const std::string& purchase);
    void paymentInvenQueueConsume(const std::string& purchase, const std::string& currency,
                                  const std::string& country, bool consumed);
    void remainInventory();
    void paymentFail(const std::string& transactionId);
};
