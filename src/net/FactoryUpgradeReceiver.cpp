#include "net/FactoryUpgradeReceiver.h"

void FactoryUpgradeReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
