#pragma once

#include "ui/screens/UnbuiltWindow.h"

class MapObj;

class InventorySellView : public UnbuiltWindow {
public:
    InventorySellView() : UnbuiltWindow("Sell", &UIManager::closeMarketSellView) { NOT_BUILT(); }
    static Ref<InventorySellView> node() { return make<InventorySellView>(); }
    void DoInitialWith(MapObj* /*item*/, Point /*from*/, INENTORY_TAB /*tab*/, int /*count*/) { NOT_BUILT(); }
    void UpdateValue() { NOT_BUILT(); }
};
