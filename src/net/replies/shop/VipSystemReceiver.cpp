#include "net/replies/shop/VipSystemReceiver.h"

#include "data/store/DataManager.h"
#include "net/replies/shop/BoxList.h"
#include "ui/screens/UIManager.h"

namespace {
constexpr VIPSHOP_TYPE kBoxes = 2;
}

void VipSystemReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply)) {
        auto* store = dataManager();
        auto* screens = uiManager();
        if (auto* list = data()->array("rndShopList"); list && getAct() == "getrandomboxlist2") {
            store->clearVipRandomBoxList();
            auto boxes = BoxList::read(list, BoxList::Kind::Vip);
            store->setVipRandomBoxList(boxes);
            if (!screens->getRandomBoxOpeningView()) screens->openVipShop(kBoxes);
        } else if (auto* rewards = data()->array("reward"); rewards && getAct() == "buyrandombox2") {
            screens->setRandomBoxReward(rewards);
        }
    }
    BaseReceiver::setResult(reply);
}
