#pragma once

#include "house/market/MarketItemdata.h"
#include "net/replies/TwoWayReceiver.h"

// The player market: listings, searches, slots and purchases.
class SelfMarketReceiver : public TwoWayReceiver {
public:
    using TwoWayReceiver::TwoWayReceiver;
    void setAmount(int amount) { amount_ = amount; }
    void setObjSeq(int objectId) { objectId_ = objectId; }
    void setFriendName(const std::string& friendName)
    {
        friendName_ = friendName;
    }  // bought from a friend's stall
    void setMarketItemData(MarketItemdata* listing) { listing_ = listing; }

private:
    void applySuccess() override;
    void refreshStall();
    void refreshMarketPlace();
    void storeSearchTime();
    void showSearch();
    void bought();
    void markListingGone();
    bool handleFailure() override;

    int amount_ = 0, objectId_ = 0;
    std::string friendName_;
    Ref<MarketItemdata> listing_;
};
