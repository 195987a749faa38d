/*
 * Handles two acts of the VIP shop: getrandomboxlist2 replaces the stored boxes, and buyrandombox2
 * passes the rewards to the screens. Each needs its own list in the reply, otherwise only the base
 * receiver acts.
 */
#include "net/VipSystemReceiver.h"

#include "data/DataManager.h"
#include "net/BoxList.h"
#include "ui/UIManager.h"

namespace {
constexpr VIPSHOP_TYPE kBoxes = 2;
}

void VipSystemReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply)) {
        auto* store = DataManager::shareInstance();
        auto* screens = UIManager::shareInstance();
        if (auto* list = data()->array("rndShopList"); list && getAct() == "getrandomboxlist2") {
            store->clearVipRandomBoxList();
            auto boxes = BoxList::read(list, BoxList::Kind::Vip);
            store->setVipRandomBoxList(boxes);
            // While a box opening view exists, the list is renewed but the shop isn't opened.
            if (!screens->getRandomBoxOpeningView()) screens->openVipShop(kBoxes);
        } else if (auto* rewards = data()->array("reward"); rewards && getAct() == "buyrandombox2") {
            screens->setRandomBoxReward(rewards);
        }
    }
    BaseReceiver::setResult(reply);
}
