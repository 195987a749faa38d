/*
 * Routes gift shop replies by act. A getGiftList reply stores a page of gifts and opens the order
 * view; any other successful act is treated as a sent gift, so the money is updated and a message
 * names the gift and the town's owner. The base receiver finishes the request in each case,
 * failures included.
 */
#include "net/GiftItemReceiver.h"

#include "data/DataManager.h"
#include "net/Reply.h"
#include "shop/GiftShopView.h"
#include "ui/Tell.h"
#include "ui/UIManager.h"

void GiftItemReceiver::setResult(const Dictionary* reply)
{
    auto* store = DataManager::shareInstance();
    auto* screens = UIManager::shareInstance();
    if (!parseResult(reply)) {
        if (!store->isMyTown()) screens->closeGiftShop(false);  // which leads back to the friend's town
    } else if (getAct() == "getGiftList") {
        store->setCashGiftList(data()->array("giftList"), data()->text("nextPage") == "Y",
                               store->getGiftDataLastPage() == 1);
        screens->showGiftOrderView();
    } else {
        // The counters go in before the money label is updated, so that it can show the new
        // amounts.
        if (auto* userInfo = data()->dictionary("userInfo")) reply::storeCounters(userInfo, {"gold", "cash"});
        screens->updateGiftShopMoneyLabel();
        tell(screens->getGiftShopView(), &GiftShopView::DoInitTableView,
             screens->getSelectedGiftShopTabType());
        screens->showGiftShopMessageView(store->getTownUserName(),
                                         store->getLocaleItemName(data()->integer("objSeq")), 1);
    }
    BaseReceiver::setResult(reply);
}
