/*
 * Opens the option view after success and failure alike. The coupon flag is true only if options
 * is there and sets it; the message comes from rejoin, or is text 0244 after a failure.
 */
#include "net/ShowCouponReceiver.h"

#include "data/DataManager.h"
#include "ui/UIManager.h"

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
        message = DataManager::shareInstance()->getLocaleString("0244");
    }
    UIManager::shareInstance()->showOptionView(coupons, message, "");
    removeFromQueue();
}
