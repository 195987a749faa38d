#include "net/EmptyReceiver.h"

void EmptyReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
