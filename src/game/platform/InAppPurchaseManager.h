#pragma once

#include <optional>
#include <string>

#include "data/Prelude.h"

class MapObj;

// Starts store purchases of cash and hands every purchase that the store reports to the game server.
class InAppPurchaseManager : public Object {
public:
    static InAppPurchaseManager* shareInstance();

    // Every purchase with real money starts here, and the player waits until it has ended. Meanwhile this
    // returns false and orders nothing, so a second tap can't buy twice. With a friend's id and name the
    // purchase becomes a gift.
    bool begin(int productId, const std::string& friendId = "", const std::string& friendName = "");
    bool isUnderWay() const { return transaction_.has_value(); }

    // Opens the store's screen, as soon as the key for it is known. The game server has already started the
    // transaction.
    void purchase(MapObj* item, const std::string& friendId, const std::string& transactionId);
    void DoInAppPurchase(const std::string& transactionId);
    bool awaitsKey() const { return awaitsKey_; }
    void keyArrived();
    void keyFailed();

    void purchaseEnded();  // after success and failure: removes the waiting indicator
    // Has no effect unless the player waits for the purchase of this receipt. Before the store has been
    // called, the receipt is empty.
    void purchaseEnded(const std::string& purchase);
    void paymentFail(const std::string& transactionId);

    // Handles a purchase that the store reports. `purchase` is the receipt as JSON. It is passed on unchanged
    // and must not be logged.
    void paymentQueue(const std::string& purchase);
    void paymentQueueConsume(const std::string& purchase, const std::string& currency,
                             const std::string& country, bool consumed);

    // Handles purchases that the game server hasn't credited, also those of an earlier run of the game.
    void remainInventory();
    void paymentInvenQueue(const std::string& purchase);
    void paymentInvenQueueConsume(const std::string& purchase, const std::string& currency,
                                  const std::string& country, bool consumed);

    void credited(const std::string& orderId);
    // There may be a paid purchase that the game server doesn't know: it has refused the report, or a reply
    // got lost. What isn't credited is reported again a few times, at growing intervals. After that, each
    // start and each load of the town does it.
    void reportFailed();
    bool isRepeating() const { return repeats_ > 0; }

private:
    void repeatLater();
    void waitFor(const std::string& transactionId);

    std::string productId_ = "tst";
    // The purchase for which the player waits; empty until the game server has started its transaction.
    std::optional<std::string> transaction_;
    bool awaitsKey_ = false;
    int repeats_ = 0;
};

inline InAppPurchaseManager* purchaseManager() { return InAppPurchaseManager::shareInstance(); }
