#pragma once

#include "house/market/MarketItemBuy.h"

// Shows one of the player's own listings and withdraws it.
class MarketItemSellCancel : public MarketItemBuy {
public:
    void closePanel() override;

private:
    void MakePanel() override;
    void DoCancel();
};
