#include "net/VipSystemReceiver.h"

void VipSystemReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
