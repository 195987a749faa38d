#include "net/VillagerOnOffReceiver.h"

void VillagerOnOffReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
