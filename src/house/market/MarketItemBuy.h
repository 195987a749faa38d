#pragma once

#include <optional>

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
    virtual const char* noticeKey() const { return "4155"; }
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

// The same for a listing of the market place or the search, with its seller beside it.
class frnMarketBuyBysearchView : public MarketItemBuy {
private:
    void MakePanel() override;
    const char* noticeKey() const override { return "4185"; }
    void avatarSelect();
};

// Shows one of the player's own listings and withdraws it.
class MarketItemSellCancel : public MarketItemBuy {
public:
    void closePanel() override;

private:
    void MakePanel() override;
    void DoCancel();
};
