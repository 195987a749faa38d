#include "net/CashPassReceiver.h"

void CashPassReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
