#pragma once

#include "data/codes/texts/Shop.h"
#include "house/market/MarketItemBuy.h"

// The panel that buys a listing found on the market or by a search. It also shows the seller.
class frnMarketBuyBysearchView : public MarketItemBuy {
public:
    void closePanel() override;

private:
    void MakePanel() override;
    const char* noticeKey() const override { return Text::kMarketSearchComesByMail; }
    void avatarSelect();
};
