/*
 * Gives its base a title and closing call; both methods run NOT_BUILT().
 */
#pragma once

#include "ui/UnbuiltWindow.h"

class VipShop : public UnbuiltWindow {
public:
    explicit VipShop(VIPSHOP_TYPE) : UnbuiltWindow("Members' shop", &UIManager::closeVipShop) { NOT_BUILT(); }
    void UpdateuserStatePanel() { NOT_BUILT(); }
};
