#pragma once

#include "ui/screens/UnbuiltWindow.h"

class MapObj;

class DetailedCouponInfo : public UnbuiltWindow {
public:
    explicit DetailedCouponInfo(MapObj*) : UnbuiltWindow("Coupon", &UIManager::closeDetailedCouponview)
    {
        NOT_BUILT();
    }
    void Doinit() {}
};
