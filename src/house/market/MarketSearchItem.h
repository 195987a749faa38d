#pragma once

#include "house/market/MarketItem.h"

// A listing of the market place, or one that the search has found.
class MarketSearchItem : public MarketItem {
public:
    using MarketItem::setIteminfo;
    bool setIteminfo(Dictionary* listing) override;
    void SetState(bool available);

private:
    void Regi() override;
    void tapped() override;
};
