#include "net/ShowCouponReceiver.h"

void ShowCouponReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
