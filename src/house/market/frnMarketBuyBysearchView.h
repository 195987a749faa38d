#pragma once

#include "data/codes/texts/Shop.h"
#include "house/market/MarketItemBuy.h"

// The same for a listing of the market place or the search, with its seller beside it.
class frnMarketBuyBysearchView : public MarketItemBuy {
private:
    void MakePanel() override;
    const char* noticeKey() const override { return Text::kMarketSearchComesByMail; }
    void avatarSelect();
};
