/*
 * Stores the villagers before the buffs are applied; without villagerInfo the buffs are left alone
 * too. The base receiver finishes the request.
 */
#include "net/VillagerChangeClothReceiver.h"

#include "data/DataManager.h"
#include "villager/VilClothDataManager.h"

void VillagerChangeClothReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply)) {
        if (auto* villagers = data()->array("villagerInfo")) {
            DataManager::shareInstance()->setVillagerData(villagers, true);
            VilClothDataManager::shareInstance()->changeVilClothResult(data()->array("villagerBuff"));
        }
    }
    BaseReceiver::setResult(reply);
}
