/*
 * Stores the villagers after a change of clothes, then applies their buffs. Without a list of
 * villagers the buffs are skipped, too.
 */
#include "net/replies/town/VillagerChangeClothReceiver.h"

#include "data/store/DataManager.h"
#include "villager/rules/VilClothDataManager.h"

void VillagerChangeClothReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply)) {
        if (auto* villagers = data()->array("villagerInfo")) {
            dataManager()->setVillagerData(villagers, true);
            VilClothDataManager::shareInstance()->changeVilClothResult(data()->array("villagerBuff"));
        }
    }
    BaseReceiver::setResult(reply);
}
