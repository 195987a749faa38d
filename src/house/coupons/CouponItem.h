#pragma once

#include "ui/parts/Card.h"

// A coupon: what it is worth, how long it holds, and the button that uses it.
class CouponItem : public Card {
public:
    using Card::setIteminfo;
    bool setIteminfo(MapObj* coupon) override;

private:
    bool CheckExpired() const;
    void makeCouponCNT();
    void makeDueDate();
    void requestcouponUse();
    void use();

    bool busy_ = false;  // until the reply builds the list anew
};
