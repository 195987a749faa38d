/*
 * Applies replies about the random boxes of the VIP shop. It answers to the same acts as
 * RandomBoxReceiver but stores its boxes in a list of their own.
 */
#include "net/replies/shop/VipSystemReceiver.h"

#include "data/codes/BoxCodes.h"
#include "data/store/DataManager.h"
#include "net/replies/shop/BoxList.h"
#include "ui/screens/UIManager.h"

void VipSystemReceiver::applySuccess()
{
    auto* store = dataManager();
    auto* screens = uiManager();
    // A list reply without "rndShopList" matches neither branch and changes nothing.
    if (auto* list = data()->array("rndShopList"); list && getAct() == "getrandomboxlist2") {
        store->clearVipRandomBoxList();
        auto boxes = BoxList::read(list, BoxList::Kind::Vip);
        store->setVipRandomBoxList(boxes);
        if (mayOpenWindow() && !screens->getRandomBoxOpeningView()) screens->openVipShop(VipTab::kBoxes);
    } else if (getAct() == "buyrandombox2") {
        BoxList::open(data()->array("reward"));
    }
}
