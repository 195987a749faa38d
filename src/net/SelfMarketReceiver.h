/*
 * Keeps the details of a market request beside the handler of its reply. Each has its own setter
 * and is zero, empty or null until that is called.
 */
#pragma once

#include "house/MarketItemdata.h"
#include "net/BaseReceiver.h"

// The player market: listings, searches, slots and purchases.
class SelfMarketReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setAmount(int amount) { amount_ = amount; }
    void setObjSeq(int objectId) { objectId_ = objectId; }
    void setFriendName(const std::string& friendName) { friendName_ = friendName; }
    void setMarketItemData(MarketItemdata* listing) { listing_ = listing; }
    void setResult(const Dictionary* reply) override;

private:
    int amount_ = 0;
    int objectId_ = 0;
    std::string friendName_;
    // Held through a Ref, although the setter takes a plain pointer.
    Ref<MarketItemdata> listing_;
};
