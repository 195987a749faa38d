#pragma once

#include "ui/screens/UnbuiltWindow.h"

class TradeShopView : public UnbuiltWindow {
public:
    TradeShopView() : UnbuiltWindow("Trade shop", &UIManager::closeTradeShopView) { NOT_BUILT(); }
};
