#include "net/VillagerBuyClothReceiver.h"

#include "net/Reply.h"
#include "ui/UIManager.h"
#include "villager/VilClothData.h"
#include "villager/VilClothDataManager.h"

void VillagerBuyClothReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply) && data()) {
        reply::storeMoney(data());
        if (auto* wardrobe = data()->array("villagerWardrobe")) {
            auto* clothes = VilClothDataManager::shareInstance();
            clothes->buyVilClothResult(wardrobe);
            UIManager::shareInstance()->showVillagerClothBuyPanel(
                clothes->getVilClothData(data()->text("clothSeq")));
        }
    }
    BaseReceiver::setResult(reply);
}
