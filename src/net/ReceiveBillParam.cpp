#include "net/ReceiveBillParam.h"

void ReceiveBillParam::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
