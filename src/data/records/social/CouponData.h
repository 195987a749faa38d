#pragma once

#include "data/Prelude.h"

class CouponData : public Object {
public:
    void setCouponData(Ref<Array> coupons) { coupons_ = std::move(coupons); }
    Array* getCouponData() const { return coupons_; }

private:
    Ref<Array> coupons_;
};
