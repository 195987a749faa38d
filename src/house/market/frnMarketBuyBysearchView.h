#pragma once

#include "ui/screens/UnbuiltWindow.h"

class MarketItemdata;

class frnMarketBuyBysearchView : public UnbuiltWindow {
public:
    frnMarketBuyBysearchView()
        : UnbuiltWindow("Buy a found listing", &UIManager::closeFrnMarketItemBySearching)
    {
        NOT_BUILT();
    }
    void DoInit(MarketItemdata* /*item*/, Dictionary* /*seller*/) { NOT_BUILT(); }
};
