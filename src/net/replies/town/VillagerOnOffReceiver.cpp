/*
 * Stores the villagers of a successful reply and moves the game on. In the tutorial this reply
 * completes it and leads to the update check; otherwise the villagers' displays are refreshed.
 */
#include "net/replies/town/VillagerOnOffReceiver.h"

#include "data/store/DataManager.h"
#include "data/store/UpdateConfig.h"
#include "game/flow/GameManager.h"
#include "ui/screens/UIManager.h"
#include "villager/rules/VilClothDataManager.h"

void VillagerOnOffReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply)) {
        auto* store = dataManager();
        auto* villagers = data()->array("villagerInfo");
        if (villagers) store->setVillagerData(villagers, false);
        // Wardrobe and buffs count only while this setting is on; the villagers above are stored
        // regardless.
        if (UpdateConfig::getVILLAGER_BUFF()) {
            if (auto* clothes = data()->array("villagerWardrobe")) store->setVilClothCntData(clothes);
            store->updateVilClothData();
            if (auto* buffs = data()->array("villagerBuff")) {
                // The same list is stored a second time, now with true, after the clothes data is
                // up to date and before the buffs are applied.
                if (villagers) store->setVillagerData(villagers, true);
                VilClothDataManager::shareInstance()->changeVilClothResult(buffs);
            }
        }
        auto* game = gameManager();
        auto* screens = uiManager();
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
