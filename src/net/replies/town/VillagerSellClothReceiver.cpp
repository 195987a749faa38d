/*
 * Stores the money after a successful sale, then the wardrobe if the reply has one. Failed replies
 * go to the base class, too.
 */
#include "net/replies/town/VillagerSellClothReceiver.h"

#include "net/replies/Reply.h"
#include "villager/rules/VilClothDataManager.h"

void VillagerSellClothReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply)) {
        reply::storeMoney(data());
        if (auto* wardrobe = data()->array("villagerWardrobe"))
            VilClothDataManager::shareInstance()->sellVilClothResult(wardrobe);
    }
    BaseReceiver::setResult(reply);
}
