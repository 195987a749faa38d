#pragma once

#include "ui/parts/Card.h"

// The card of a coupon: its value, how long it is valid, and the button that uses it.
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

    bool busy_ = false;  // true from the request until its reply rebuilds the list
};
