#pragma once

#include "ui/screens/UnbuiltWindow.h"

class ShopView : public UnbuiltWindow {
public:
    ShopView() : UnbuiltWindow("Shop", &UIManager::closeShop) { NOT_BUILT(); }
    void DoInitial() { NOT_BUILT(); }
    virtual void DoInitTableView(int /*tab*/) { NOT_BUILT(); }
    void DoRelease() { NOT_BUILT(); }
    void openTapjoyView(bool /*available*/, int /*today*/, int /*most*/) { NOT_BUILT(); }
    void tapJoyShopBtnRefresh() { NOT_BUILT(); }
    void tapJoyShopTimeLabel(int /*seconds*/) { NOT_BUILT(); }
    void updateCashShopView(int /*tab*/) { NOT_BUILT(); }
    void updateUserGoldPanel() { NOT_BUILT(); }
    void updateUserCashPanel() { NOT_BUILT(); }
    void updateUserSocialPanel() { NOT_BUILT(); }
};
