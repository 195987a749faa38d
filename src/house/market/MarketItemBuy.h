#pragma once

#include "ui/screens/UnbuiltWindow.h"

class MarketItemdata;

class MarketItemBuy : public UnbuiltWindow {
public:
    MarketItemBuy() : UnbuiltWindow("Buy a listing", &UIManager::closeFrnMarketItembuy) { NOT_BUILT(); }
    void DoInit(MarketItemdata* /*item*/) { NOT_BUILT(); }
    bool UpdateValue()
    {
        NOT_BUILT();
        return {};
    }  // the PIN that was entered is that of the listing
};
