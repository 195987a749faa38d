#pragma once

#include "net/replies/BaseReceiver.h"

// Whether coupons can be entered.
class ShowCouponReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setResult(const Dictionary* reply) override;
};
