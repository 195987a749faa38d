/*
 * Passes a title and a closing call to UnbuiltWindow and ignores its arguments.
 */
#pragma once

#include "ui/UnbuiltWindow.h"

class MapObj;

class TradeItemInfoView : public UnbuiltWindow {
public:
    TradeItemInfoView(Dictionary*, MapObj*, Array*)
        : UnbuiltWindow("Trade", &UIManager::closeTradeItemInfoView)
    {
        NOT_BUILT();
    }
};
