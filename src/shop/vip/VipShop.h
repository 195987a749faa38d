#pragma once

#include "ui/screens/UnbuiltWindow.h"

class VipShop : public UnbuiltWindow {
public:
    explicit VipShop(VIPSHOP_TYPE) : UnbuiltWindow("Members' shop", &UIManager::closeVipShop) { NOT_BUILT(); }
    void UpdateuserStatePanel() { NOT_BUILT(); }
};
