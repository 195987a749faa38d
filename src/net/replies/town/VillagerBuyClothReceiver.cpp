/*
 * Stores the money and the wardrobe after a successful purchase, then shows the outfit. The base
 * class receives the reply in either case.
 */
#include "net/replies/town/VillagerBuyClothReceiver.h"

#include "net/replies/Reply.h"
#include "ui/screens/UIManager.h"
#include "villager/rules/VilClothData.h"
#include "villager/rules/VilClothDataManager.h"

void VillagerBuyClothReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply)) {
        reply::storeMoney(data());
        if (auto* wardrobe = data()->array("villagerWardrobe")) {
            auto* clothes = VilClothDataManager::shareInstance();
            clothes->buyVilClothResult(wardrobe);
            // Looked up after the wardrobe has been taken over. If no outfit is found for
            // clothSeq, the purchase still counts and only the panel is left out.
            if (auto* outfit = clothes->getVilClothData(data()->text("clothSeq")))
                uiManager()->showVillagerClothBuyPanel(outfit);
        }
    }
    BaseReceiver::setResult(reply);
}
