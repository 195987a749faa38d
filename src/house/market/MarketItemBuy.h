#pragma once

#include <optional>

#include "data/codes/texts/Shop.h"
#include "house/market/GoodsPanel.h"
#include "house/market/MarketItemdata.h"

// Shows somebody else's listing and buys it, as a whole.
class MarketItemBuy : public GoodsPanel {
public:
    void DoInit(MarketItemdata* listing);
    void DoInit(MarketItemdata* listing, const Dictionary* seller);  // who says whether it is still there
    bool UpdateValue();  // a PIN was typed; false: a wrong one, the pad stays open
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
    std::optional<int> pin_;  // once the right one was typed
    bool available_ = true;
};
