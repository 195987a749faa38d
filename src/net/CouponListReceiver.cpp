#include "net/CouponListReceiver.h"

void CouponListReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
