/*
 * Keeps what a market request was about until its reply is applied, so the setters must be called
 * before that.
 */
#pragma once

#include "data/records/shop/MarketItemdata.h"
#include "net/replies/ActReceiver.h"

// The player market: listings, searches, slots and purchases.
class SelfMarketReceiver : public ActReceiver {
public:
    using ActReceiver::ActReceiver;
    // How many goods move out of the inventory when listed, or back when cancelled.
    void setAmount(int amount) { amount_ = amount; }
    // The item that is listed, withdrawn or searched for.
    void setObjSeq(int objectId) { objectId_ = objectId; }
    // Set for a purchase at a friend's stall.
    void setFriendName(const std::string& friendName) { friendName_ = friendName; }
    // Without a listing, a purchase refreshes the stall instead of marking anything as sold.
    void setMarketItemData(MarketItemdata* listing) { listing_ = listing; }

private:
    void applySuccess() override;
    bool handleFailure() override;

    void showStall();
    void applyListed();
    void applyCancelled();
    void applyNewSlot();
    void showMarketPlace();
    void showSearch();
    void applySearchTicket();
    void showSeller();
    void applyBought();

    void storeStall();
    void storeSearchTime();
    void markListingGone();

    int amount_ = 0, objectId_ = 0;
    std::string friendName_;
    Ref<MarketItemdata> listing_;
};
