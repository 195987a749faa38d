#pragma once

#include <optional>

#include "data/codes/texts/Shop.h"
#include "data/records/shop/MarketItemdata.h"
#include "house/market/GoodsPanel.h"

// The panel that shows another player's listing and buys it. A listing can only be bought as a whole.
class MarketItemBuy : public GoodsPanel {
public:
    void DoInit(MarketItemdata* listing);
    // `seller` says whether the listing is still available
    void DoInit(MarketItemdata* listing, const Dictionary* seller);
    bool UpdateValue();  // called when a PIN was entered; false: the PIN is wrong and the keypad stays open
    void closePanel() override;
    void onExit() override;

protected:
    virtual void MakePanel();
    virtual const char* noticeKey() const { return Text::kMarketComesByMail; }
    void openListing(const std::string& title);
    const MarketItemdata& listing() const { return *listing_; }
    MarketItemdata* heldListing() const { return listing_.get(); }

    static constexpr Spot kButtonSpot{Anchor::kBottom, {0, 24}};
    std::string sellerLevel_, sellerPicture_;

private:
    void MakeButton();
    void DoBuy();

    Ref<MarketItemdata> listing_;
    std::optional<int> pin_;  // set once the player has entered the right PIN
    bool available_ = true;
};
