#include "net/LandMarkMixReceiver.h"

void LandMarkMixReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
