/*
 * Applies replies about currency exchange, free rewards and the key for purchases. Each receiver
 * parses the reply first, updates the stored data and then the views, and finally leaves the queue
 * on success. The key receiver also tells the purchase manager how the wait for the key ended.
 */
#include "net/replies/shop/ShopReceivers.h"

#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/platform/InAppPurchaseManager.h"
#include "net/replies/Reply.h"
#include "shop/main/ShopView.h"
#include "ui/screens/UIManager.h"

void ExchangeItemReceiver::setResult(const Dictionary* reply)
{
    auto* userInfo = parseResult(reply) ? data()->dictionary("userInfo") : nullptr;
    // A refusal, or a reply without user data, is left to the base class. The path below removes
    // the receiver from the queue itself.
    if (!userInfo) return BaseReceiver::setResult(reply);
    reply::storeLevel(userInfo);
    reply::storeCounters(userInfo, {"gold", "cash", "heart", "exp"});
    reply::storeMembership(userInfo);
    reply::refreshPurseAndExperience();
    callIf(uiManager()->getShopView(), &ShopView::updateCashShopView, ShopTab::kGoldExchange);
    removeFromQueue();
}

void FreeSeedReceiver::setResult(const Dictionary* reply)
{
    if (!parseResult(reply)) return reportError(ErrorCode::kRefused);
    auto* screens = uiManager();
    // This act only updates the button. Any other stores the reply and goes on to the video.
    if (getAct() == "checktapjoy") {
        screens->checkTapJoyBtn(data()->boolean("available"), data()->integer("todayCount"),
                                data()->integer("maxCount"));
    } else {
        dataManager()->setTapJoyInfoData(data());
        screens->tapJoyBtnRefresh();
        gameManager()->showVideoTapjoy();
    }
    removeFromQueue();
}

void ReceiveBillParam::setResult(const Dictionary* reply)
{
    if (parseResult(reply) && data()->get<String>("pk")) {
        auto* store = dataManager();
        store->setParamKey(data()->text("pk"));
        // The login requested this check before the key was available.
        if (store->getCheckInventory()) purchaseManager()->remainInventory();
        // The key is stored before this call, so a purchase that continues now can read it.
        purchaseManager()->keyArrived();
    } else if (purchaseManager()->awaitsKey()) {
        // A failure is shown only if a purchase waits for the key. Otherwise it passes silently.
        purchaseManager()->keyFailed();
        reply::alert(reply::messageOrUnexplained(data()));
    }
    removeFromQueue();
}

// No reply will be applied, so a purchase that waits for the key is ended here.
void ReceiveBillParam::dropped()
{
    if (purchaseManager()->awaitsKey()) purchaseManager()->purchaseEnded();
}
