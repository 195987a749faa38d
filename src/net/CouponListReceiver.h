/*
 * Carries which coupon a request is about and what is done with it, so that setResult can choose
 * what to tell the player. The flags start false.
 */
#pragma once

#include "net/BaseReceiver.h"

// A coupon was used, bought or thrown away.
class CouponListReceiver : public BaseReceiver {
public:
    using BaseReceiver::BaseReceiver;
    void setUsedCoupon(bool used) { used_ = used; }
    void setDelCoupon(bool deleted) { deleted_ = deleted; }
    void setBuyCoupon(bool bought) { bought_ = bought; }
    void setObjID(int objectId) { objectId_ = objectId; }
    void setObjType(OBJECT_TYPE objectType) { objectType_ = objectType; }
    void setResult(const Dictionary* reply) override;

private:
    bool used_ = false;
    bool deleted_ = false;
    bool bought_ = false;
    int objectId_ = 0;
    // Decides between an alert and the message view, and which shop tab is updated.
    OBJECT_TYPE objectType_ = 0;
};
