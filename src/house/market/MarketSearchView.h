#pragma once

#include "ui/screens/UnbuiltWindow.h"

class MarketSearchView : public UnbuiltWindow {
public:
    explicit MarketSearchView(int) : UnbuiltWindow("Search the market", &UIManager::closeMarketSearchView)
    {
        NOT_BUILT();
    }
    void releaseschedule() { NOT_BUILT(); }
    void initList(int /*kind*/) { NOT_BUILT(); }
};
