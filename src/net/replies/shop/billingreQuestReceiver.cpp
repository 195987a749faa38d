#include "net/replies/shop/billingreQuestReceiver.h"

#include "data/codes/CashCodes.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "game/bridge/NativeBridge.h"
#include "game/bridge/PlatformCodes.h"
#include "game/flow/GameManager.h"
#include "game/platform/InAppPurchaseManager.h"
#include "game/rules/UserStateManager.h"
#include "net/replies/Reply.h"
#include "shop/main/ShopView.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/parts/Price.h"
#include "ui/screens/UIManager.h"

namespace {

// After this purchase the reply lists the packs that can't be bought again.
constexpr int kStarterPack = 41300;
constexpr int kRefusedAlert = 500;

void rebuildCashTab() { callIf(uiManager()->getShopView(), &ShopView::updateCashShopView, ShopTab::kCash); }

}  // namespace

billingreQuestReceiver::billingreQuestReceiver(const std::string& act, const std::string& requestId,
                                               bool userUpdate, const std::string& orderId,
                                               const std::string& purchase, bool isOwned)
    : BaseReceiver(act, requestId, userUpdate), orderId_(orderId), purchase_(purchase), isOwned_(isOwned)
{}

void billingreQuestReceiver::setResult(const Dictionary* reply)
{
    const std::string& act = getAct();
    if (!parseResult(reply)) {
        endPurchase();
        if (act == "andBuyBegin") return failedToBegin();
        const bool isRepeated = !orderId_.empty() && purchaseManager()->isRepeating();
        if (!orderId_.empty()) purchaseManager()->reportFailed();
        if (confirmsOnly()) {
            // The order may belong to another account on this phone. It is kept and moved to the end of the
            // list.
            dataManager()->setConsumeFinished(orderId_);
            dataManager()->setConsumeReady(orderId_);
            return removeFromQueue();
        }
        if (isRepeated) return removeFromQueue();  // the player has read of the first failure
    } else if (act == "andBuyBegin") {
        begin();
    } else if (act == "andBuyCash") {
        bought(StoreCommand::kConsume);
    } else if (act == "andBackEndBuy") {
        bought(StoreCommand::kConsumePending);
    }
    // Already applied above; a purchase for a friend changes no counters.
    if (data()) data()->remove("userInfo");
    BaseReceiver::setResult(reply);
}

void billingreQuestReceiver::dropped()
{
    endPurchase();
    if (!orderId_.empty()) purchaseManager()->reportFailed();
}

void billingreQuestReceiver::begin()
{
    Ref<MapObj> product = dataManager()->getObjectInfoByID(data()->integer("productId"));
    if (!product || product->getObjID() == 0) return endPurchase();  // 0 is the empty field
    gameManager()->inAppPurchase(product, data()->text("fuid"), data()->text("transactionID"));
}

// The other requests of a purchase, such as its cancellation, are sent when the player no longer waits.
void billingreQuestReceiver::endPurchase()
{
    if (getAct() == "andBuyBegin" || !purchase_.empty()) purchaseManager()->purchaseEnded(purchase_);
}

void billingreQuestReceiver::bought(int consumeCommand)
{
    auto* store = dataManager();
    auto* screens = uiManager();
    auto* result = data()->dictionary("result");
    if (!result || !result->get<String>("complete")) return endPurchase();
    if (result->text("complete") == "N") {
        if (confirmsOnly()) return;  // the store still has the purchase and will report it again
        if (consumeCommand == StoreCommand::kConsume)
            screens->showIndicatorView();  // the player waits until the store has consumed the purchase
        tovakCallbackJNI(consumeCommand, 0, purchase_, "");
        store->setConsumeReady(orderId_);
        return;
    }
    purchaseManager()->credited(orderId_);
    // Only its report was missing here. The store sells the product again once this one is consumed.
    if (isOwned_) tovakCallbackJNI(StoreCommand::kConsumePending, 0, purchase_, "");
    int product = result->integer("productId");
    credit(product);
    endPurchase();
    if (consumeCommand != StoreCommand::kConsume) return;
    if (Ref<MapObj> definition = store->getObjectInfoByID(product))
        gameManager()->adXBuyLog(formatText("%0.2f", definition->getBuy_money()));
}

void billingreQuestReceiver::credit(int product)
{
    auto* store = dataManager();
    auto* screens = uiManager();
    if (isGiftProduct(product)) {
        Ref<MapObj> pack = store->getObjectInfoByID(product);
        if (pack && !store->isMyTown()) {
            screens->showGiftShopMessageView(store->getTownUserName(),
                                             amountText({Currency::Cash, pack->getSell_hardcash()}),
                                             GiftBanner::kCash);
        }
        return;
    }
    if (auto* sale = store->getLvUpSaleData(); sale && sale->integer("Product") == product) {
        store->setLvUpSaleData(nullptr);
        screens->refreshSaleMenu();
    }
    if (screens->getMenuMode() == MenuMode::kLevelUpSale) {
        screens->removePurchaseLvUpSaleEventView();
        screens->openReviewPopup();
    }
    auto* userInfo = data()->dictionary("userInfo");
    if (!userInfo) return;
    reply::storeCounters(userInfo, {"gold", "cash"});
    reply::storeMembership(userInfo);
    auto* state = userState();
    state->updateUserGold();
    state->updateUserCash();
    if (auto* seeds = userInfo->array("donotbuyseed"); seeds && product == kStarterPack) {
        store->setDoNotBuySeed(seeds);
        rebuildCashTab();
    }
}

void billingreQuestReceiver::failedToBegin()
{
    if (isReplyLost()) THAlertView::notify(reply::unexplained());
    if (errorCode() == Refusal::kUnavailable && hasErrorMessage()) {
        reply::alert(reply::messageOf(data()->text("message")), this, kRefusedAlert);
    }
    removeFromQueue();
}

void billingreQuestReceiver::callbackTHAlertView(int tag, THAlertView_ButtonType button)
{
    if (tag == kRefusedAlert && button == AlertButton::kOk) rebuildCashTab();
}
