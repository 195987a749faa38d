#include "net/VillagerBuyClothReceiver.h"

void VillagerBuyClothReceiver::setResult(const Dictionary* reply)
{
    NOT_BUILT();
    BaseReceiver::setResult(reply);
}
