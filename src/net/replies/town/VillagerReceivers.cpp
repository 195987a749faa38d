/*
 * Applies the successful replies to villager actions: switching them on, and buying, changing or
 * selling clothes. Switching on and changing clothes alter the villagers' data only while the town
 * of the request is shown. Buying and selling take over purse and wardrobe wherever the player is.
 */
#include "net/replies/town/VillagerReceivers.h"

#include "data/records/VilClothData.h"
#include "data/store/DataManager.h"
#include "data/store/UpdateConfig.h"
#include "game/flow/GameManager.h"
#include "net/replies/Reply.h"
#include "ui/screens/UIManager.h"
#include "villager/rules/VilClothDataManager.h"

namespace {

// Works in a fixed order: villagers, wardrobe, clothes data, then the villagers again and the
// buffs. With the buff setting off, it ends after the villagers.
void storeVillagers(const Dictionary* data)
{
    auto* store = dataManager();
    auto* villagers = data->array("villagerInfo");
    if (villagers) store->setVillagerData(villagers, false);
    if (!UpdateConfig::getVILLAGER_BUFF()) return;
    if (auto* clothes = data->array("villagerWardrobe")) store->setVilClothCntData(clothes);
    store->updateVilClothData();
    if (auto* buffs = data->array("villagerBuff")) {
        if (villagers) store->setVillagerData(villagers, true);
        VilClothDataManager::shareInstance()->changeVilClothResult(buffs);
    }
}

// The counters are stored before the purse is refreshed, so that it can show the new amounts. A
// reply without userInfo changes neither.
void storePayment(const Dictionary* data)
{
    auto* userInfo = data->dictionary("userInfo");
    if (!userInfo) return;
    reply::storeCounters(userInfo, {"gold", "cash", "heart"});
    reply::refreshPurse();
}

}  // namespace

void VillagerOnOffReceiver::applySuccess()
{
    auto* game = gameManager();
    auto* screens = uiManager();
    // Only the data depends on the town. The tutorial has to be completed even if the player is
    // elsewhere by now.
    if (isSameTown()) storeVillagers(data());
    if (game->isTutorial()) {
        game->setTutorialComplete();
        dataManager()->resetLimit();
        screens->resetTownmenu();
        game->setTutoAfterUpdate(true);
        game->updateCheck(false);
    } else {
        screens->updateVillagerOnOff();
        screens->updateViltable();
    }
}

void VillagerBuyClothReceiver::applySuccess()
{
    storePayment(data());
    auto* wardrobe = data()->array("villagerWardrobe");
    if (!wardrobe) return;
    auto* clothes = VilClothDataManager::shareInstance();
    clothes->buyVilClothResult(wardrobe);
    if (auto* outfit = clothes->getVilClothData(data()->text("clothSeq")))
        uiManager()->showVillagerClothBuyPanel(outfit);
}

void VillagerChangeClothReceiver::applySuccess()
{
    auto* villagers = data()->array("villagerInfo");
    // Buffs are applied only together with a list of villagers.
    if (!villagers || !isSameTown()) return;
    dataManager()->setVillagerData(villagers, true);
    VilClothDataManager::shareInstance()->changeVilClothResult(data()->array("villagerBuff"));
}

void VillagerSellClothReceiver::applySuccess()
{
    // The payment counts even if the reply has no wardrobe.
    storePayment(data());
    if (auto* wardrobe = data()->array("villagerWardrobe"))
        VilClothDataManager::shareInstance()->sellVilClothResult(wardrobe);
}
