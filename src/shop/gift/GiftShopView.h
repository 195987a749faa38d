#pragma once

#include "ui/screens/UnbuiltWindow.h"

class GiftShopView : public UnbuiltWindow {
public:
    GiftShopView() : UnbuiltWindow("Gift shop", &UIManager::closeGiftShop) { NOT_BUILT(); }
    void DoInitial() { NOT_BUILT(); }
    void DoRelease() { NOT_BUILT(); }
    void updateGoldLabel() { NOT_BUILT(); }
    void updateCashLabel() { NOT_BUILT(); }
    virtual void DoInitTableView(int /*tab*/) { NOT_BUILT(); }
};
