#include "net/BillingGiftDeliveryReceiver.h"

void BillingGiftDeliveryReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
