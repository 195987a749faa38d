#include "net/GCMRegisterReceiver.h"

void GCMRegisterReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
