#pragma once

#include "ui/screens/UnbuiltWindow.h"

class MyHouseView : public UnbuiltWindow {
public:
    MyHouseView() : UnbuiltWindow("My house", &UIManager::closeMyHouse) { NOT_BUILT(); }
    void Show(Point) {}
    void updateViltable() { NOT_BUILT(); }
    void openGiftOrderView() { NOT_BUILT(); }
    void openCouponView() { NOT_BUILT(); }
    Node* getItemTableView() const
    {
        NOT_BUILT();
        return {};
    }
    void updateUserGoldPanel() { NOT_BUILT(); }
    void updateUserCashPanel() { NOT_BUILT(); }
    void updateUserSocialPanel() { NOT_BUILT(); }
};
