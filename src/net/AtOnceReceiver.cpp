#include "net/AtOnceReceiver.h"

void AtOnceReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
