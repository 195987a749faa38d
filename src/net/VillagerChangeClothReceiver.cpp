#include "net/VillagerChangeClothReceiver.h"

void VillagerChangeClothReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
