#pragma once

#include "house/market/MarketItem.h"

// The cell of a listing from the market of all players, or from a search result.
class MarketSearchItem : public MarketItem {
public:
    using MarketItem::setIteminfo;
    bool setIteminfo(Dictionary* listing) override;
    void SetState(bool available);

private:
    void Regi() override;
    void tapped() override;
};
