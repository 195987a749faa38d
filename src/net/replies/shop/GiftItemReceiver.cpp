/*
 * Handles gift replies in three ways: a failure may close the gift shop, getGiftList stores and
 * shows a page of the history, and any other act counts as a gift that was sent. The base handler
 * runs at the end of each path.
 */
#include "net/replies/shop/GiftItemReceiver.h"

#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "net/replies/Reply.h"
#include "shop/gift/GiftShopView.h"
#include "ui/screens/UIManager.h"

void GiftItemReceiver::setResult(const Dictionary* reply)
{
    auto* store = dataManager();
    auto* screens = uiManager();
    if (!parseResult(reply)) {
        if (!store->isMyTown()) screens->closeGiftShop(false);  // which leads back to the friend's town
    } else if (getAct() == "getGiftList") {
        store->setCashGiftList(data()->array("giftList"), data()->text("nextPage") == "Y",
                               store->getGiftDataLastPage() == 1);
        screens->showGiftOrderView();
    } else {
        // The counters are stored before the money label is updated, so the label can show the
        // balance after the purchase.
        if (auto* userInfo = data()->dictionary("userInfo")) reply::storeCounters(userInfo, {"gold", "cash"});
        screens->updateGiftShopMoneyLabel();
        // The table is set up again with the tab already selected, so the player stays on it.
        callIf(screens->getGiftShopView(), &GiftShopView::DoInitTableView,
               screens->getSelectedGiftShopTabType());
        screens->showGiftShopMessageView(store->getTownUserName(),
                                         store->getLocaleItemName(data()->integer("objSeq")), 1);
    }
    BaseReceiver::setResult(reply);
}
