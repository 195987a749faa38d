#pragma once

#include "ui/screens/UnbuiltWindow.h"

class MarketItemdata;

class MarketItemSellCancel : public UnbuiltWindow {
public:
    MarketItemSellCancel() : UnbuiltWindow("Take a listing back", &UIManager::closeMarketItemCancel)
    {
        NOT_BUILT();
    }
    void DoInit(MarketItemdata* /*item*/) { NOT_BUILT(); }
};
