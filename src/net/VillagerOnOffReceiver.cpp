/*
 * Applies the villagers' new on or off state. The villager data is stored first, and if villager
 * buffs are enabled, the clothes and buffs follow. During the tutorial the reply also completes it
 * and starts the update check; otherwise the villager views are refreshed.
 */
#include "net/VillagerOnOffReceiver.h"

#include "data/DataManager.h"
#include "data/UpdateConfig.h"
#include "game/GameManager.h"
#include "ui/UIManager.h"
#include "villager/VilClothDataManager.h"

void VillagerOnOffReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply)) {
        auto* store = DataManager::shareInstance();
        auto* villagers = data()->array("villagerInfo");
        if (villagers) store->setVillagerData(villagers, false);
        if (UpdateConfig::getVILLAGER_BUFF()) {
            if (auto* clothes = data()->array("villagerWardrobe")) store->setVilClothCntData(clothes);
            store->updateVilClothData();
            if (auto* buffs = data()->array("villagerBuff")) {
                // The same list is set a second time, now with true, after the clothes data has
                // been updated and before the buffs are applied.
                if (villagers) store->setVillagerData(villagers, true);
                VilClothDataManager::shareInstance()->changeVilClothResult(buffs);
            }
        }
        auto* game = GameManager::sharedManager();
        auto* screens = UIManager::shareInstance();
        if (game->isTutorial()) {
            game->setTutorialComplete();
            store->resetLimit();
            screens->resetTownmenu();
            game->setTutoAfterUpdate(true);
            game->updateCheck(false);
        } else {
            screens->updateVillagerOnOff();
            screens->updateViltable();
        }
    }
    BaseReceiver::setResult(reply);
}
