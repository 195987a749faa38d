/*
 * Opens the options window after success and failure alike. Coupons need the "coupon" option to be
 * set, and the message comes from "rejoin" or, after a failure, from a fixed text.
 */
#include "net/replies/account/ShowCouponReceiver.h"

#include "data/store/DataManager.h"
#include "ui/screens/UIManager.h"

void ShowCouponReceiver::setResult(const Dictionary* reply)
{
    bool coupons = false;
    std::string message;
    if (parseResult(reply)) {
        auto* options = data()->dictionary("options");
        auto* rejoin = data()->dictionary("rejoin");
        coupons = options && options->boolean("coupon");
        if (rejoin) message = rejoin->text("msg");
    } else {
        message = dataManager()->getLocaleString("0244");
    }
    uiManager()->showOptionView(coupons, message, "");
    removeFromQueue();
}
