#pragma once

#include "house/market/MarketItemdata.h"
#include "net/replies/BaseReceiver.h"

// The player market: listings, searches, slots and purchases.
class SelfMarketReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setAmount(int amount) { amount_ = amount; }
    void setObjSeq(int objectId) { objectId_ = objectId; }
    void setFriendName(const std::string& friendName)
    {
        friendName_ = friendName;
    }  // bought from a friend's stall
    void setMarketItemData(MarketItemdata* listing) { listing_ = listing; }
    void setResult(const Dictionary* reply) override;

private:
    void applySuccess();
    void refreshStall();
    void refreshMarketPlace();
    void storeSearchTime();
    void showSearch();
    void bought();
    void markListingGone();
    bool handleFailure();  // false: the common way

    int amount_ = 0, objectId_ = 0;
    std::string friendName_;
    Ref<MarketItemdata> listing_;
};
