#include "net/CashGiftListReceiver.h"

void CashGiftListReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
