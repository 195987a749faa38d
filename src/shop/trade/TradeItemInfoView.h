#pragma once

#include "ui/screens/UnbuiltWindow.h"

class MapObj;

class TradeItemInfoView : public UnbuiltWindow {
public:
    TradeItemInfoView(Dictionary*, MapObj*, Array*)
        : UnbuiltWindow("Trade", &UIManager::closeTradeItemInfoView)
    {
        NOT_BUILT();
    }
};
