/*
 * Stores the money and then the wardrobe after a sale; without villagerWardrobe only the money
 * step runs.
 */
#include "net/VillagerSellClothReceiver.h"

#include "net/Reply.h"
#include "villager/VilClothDataManager.h"

void VillagerSellClothReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply)) {
        reply::storeMoney(data());
        if (auto* wardrobe = data()->array("villagerWardrobe"))
            VilClothDataManager::shareInstance()->sellVilClothResult(wardrobe);
    }
    BaseReceiver::setResult(reply);
}
