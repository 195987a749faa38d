#include "net/MultiTownReceiver.h"

void MultiTownReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
