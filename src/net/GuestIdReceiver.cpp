#include "net/GuestIdReceiver.h"

void GuestIdReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
