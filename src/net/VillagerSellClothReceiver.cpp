#include "net/VillagerSellClothReceiver.h"

void VillagerSellClothReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
