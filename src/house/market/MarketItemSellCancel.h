#pragma once

#include "house/market/MarketItemBuy.h"

// The panel that shows one of the player's own listings and can withdraw it.
class MarketItemSellCancel : public MarketItemBuy {
public:
    void closePanel() override;

private:
    void MakePanel() override;
    void DoCancel();
};
