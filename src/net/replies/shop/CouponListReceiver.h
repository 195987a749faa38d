#pragma once

#include "net/replies/BaseReceiver.h"
#include "ui/dialogs/ITHAlertView.h"

// A coupon was used, bought or thrown away.
class CouponListReceiver : public BaseReceiver, public ITHAlertView {
public:
    using BaseReceiver::BaseReceiver;
    void setUsedCoupon(bool used) { used_ = used; }
    void setBuyCoupon(bool bought) { bought_ = bought; }
    void setObjID(int objectId) { objectId_ = objectId; }
    void setObjType(OBJECT_TYPE objectType) { objectType_ = objectType; }
    void setResult(const Dictionary* reply) override;
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;

private:
    void applyPlayer(Dictionary* userInfo);
    void showBought();
    void showUsed();

    bool used_ = false, bought_ = false;
    int objectId_ = 0;
    OBJECT_TYPE objectType_ = 0;
    int level_ = 0;  // new level after a coupon; shown when the player has closed the coupon's alert
    bool levelUp_ = false;
};
