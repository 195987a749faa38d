/*
 * Books a bought outfit: first the money, then the wardrobe. The base receiver finishes the
 * request in any case.
 */
#include "net/VillagerBuyClothReceiver.h"

#include "net/Reply.h"
#include "ui/UIManager.h"
#include "villager/VilClothData.h"
#include "villager/VilClothDataManager.h"

void VillagerBuyClothReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply)) {
        reply::storeMoney(data());
        if (auto* wardrobe = data()->array("villagerWardrobe")) {
            auto* clothes = VilClothDataManager::shareInstance();
            clothes->buyVilClothResult(wardrobe);
            // Looked up after the wardrobe was applied; if the outfit isn't found, no panel opens.
            if (auto* outfit = clothes->getVilClothData(data()->text("clothSeq")))
                UIManager::shareInstance()->showVillagerClothBuyPanel(outfit);
        }
    }
    BaseReceiver::setResult(reply);
}
