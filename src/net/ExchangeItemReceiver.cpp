#include "net/ExchangeItemReceiver.h"

void ExchangeItemReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
