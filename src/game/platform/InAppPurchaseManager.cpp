#include "game/platform/InAppPurchaseManager.h"

#include "data/files/JsonUtil.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/text/LocaleLanguageManager.h"
#include "engine/scene/Director.h"
#include "game/bridge/NativeBridge.h"
#include "game/bridge/PlatformCodes.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "ui/screens/UIManager.h"

namespace {

// The id of the transaction with which the purchase was started. The store's receipt contains it.
std::string transactionOf(const std::string& purchase)
{
    auto record = JsonUtil::parse(purchase);
    return record ? record->text("developerPayload") : std::string();
}

}  // namespace

InAppPurchaseManager* InAppPurchaseManager::shareInstance() { return single<InAppPurchaseManager>(); }

void InAppPurchaseManager::waitFor(const std::string& transactionId)
{
    transaction_ = transactionId;
    uiManager()->showIndicatorView();
}

bool InAppPurchaseManager::begin(int productId, const std::string& friendId, const std::string& friendName)
{
    if (isUnderWay()) {
        uiManager()->showIndicatorView();  // it has closed if the town was loaded anew
        return false;
    }
    waitFor("");
    repeats_ = 0;
    userState()->sendBuyBegin(std::to_string(productId), friendId, friendName);
    return true;
}

void InAppPurchaseManager::purchase(MapObj* item, const std::string&, const std::string& transactionId)
{
    if (item) productId_ = LocaleLanguageManager::shared()->getInAppProductID(item->getObjID());
    DoInAppPurchase(transactionId);
}

void InAppPurchaseManager::DoInAppPurchase(const std::string& transactionId)
{
    waitFor(transactionId);
    std::string key = dataManager()->getParamKey();
    awaitsKey_ = key.empty();
    if (awaitsKey_)
        userState()->requestParam();
    else
        tovakCallbackJNISSSS("inapp_purchase", productId_, key, transactionId);
}

void InAppPurchaseManager::keyArrived()
{
    if (awaitsKey_) DoInAppPurchase(*transaction_);
}

void InAppPurchaseManager::keyFailed()
{
    if (awaitsKey_) paymentFail(std::string(*transaction_));
}

void InAppPurchaseManager::purchaseEnded(const std::string& purchase)
{
    if (transaction_ == transactionOf(purchase)) purchaseEnded();
}

void InAppPurchaseManager::purchaseEnded()
{
    transaction_.reset();
    awaitsKey_ = false;
    uiManager()->closeIndicatorView();
    // While the player waits, remainInventory repeats no report, so what is still open is reported now.
    if (!dataManager()->getConsumeUnfinished().empty()) {
        dataManager()->setCheckInventory(true);
        Director::shared().scheduler().scheduleOnce(this, {this, &InAppPurchaseManager::remainInventory}, 1);
    }
    // While the player buys the offer of the level-up sale, its window is closed but its menu mode stays.
    if (uiManager()->getMenuMode() != MenuMode::kLevelUpSale || uiManager()->getLvUpSaleEventView()) return;
    uiManager()->setMenuMode(MenuMode::kTown);
    uiManager()->refreshSaleMenu();
    uiManager()->updateVillagerOnOff();  // the villagers are gone if the app was in the background
}

void InAppPurchaseManager::paymentFail(const std::string& transactionId)
{
    purchaseEnded();
    if (!transactionId.empty()) {
        userState()->sendBuyCancel(transactionId);
        reportFailed();  // the store may have charged the player nevertheless, and then still lists the
                         // purchase
    }
    uiManager()->openReviewPopup();
}

void InAppPurchaseManager::paymentQueue(const std::string& purchase)
{
    std::string transaction = transactionOf(purchase);
    waitFor(transaction);
    dataManager()->setCheckInventory(true);  // stays set until the game server has credited the purchase
    if (uiManager()->getMenuMode() == MenuMode::kLevelUpSale) uiManager()->removePurchaseLvUpSaleEventView();
    userState()->sendBuyCash(purchase, "", "", false, 0, transaction);
}

void InAppPurchaseManager::paymentQueueConsume(const std::string& purchase, const std::string& currency,
                                               const std::string& country, bool consumed)
{
    std::string transaction = transactionOf(purchase);
    waitFor(transaction);
    // The store has consumed it before, and the report of that was lost. It is repeated once nobody waits.
    if (!consumed) return purchaseEnded();
    if (transaction.empty())
        userState()->sendBackEndBuy(purchase, currency, country, consumed, 0, "");
    else
        userState()->sendBuyCash(purchase, currency, country, consumed, 0, transaction);
}

void InAppPurchaseManager::remainInventory()
{
    constexpr size_t kShortestKey = 11;
    auto* store = dataManager();
    if (store->getParamKey().size() < kShortestKey) return;
    // A new login first forgets the player. The town that follows leads here again.
    if (store->getUserID().empty()) return store->setCheckInventory(true);
    // The store no longer lists a consumed purchase. If its report didn't reach the game server, the settings
    // still have it.
    std::string unreported = isUnderWay() ? std::string() : store->getConsumeUnfinished();
    store->setCheckInventory(false);
    tovakCallbackJNI(StoreCommand::kCheckInventory, 0, store->getParamKey(), "");
    if (!unreported.empty()) userState()->sendBuyCashConsume(unreported, "", "");
}

void InAppPurchaseManager::credited(const std::string& orderId)
{
    auto* store = dataManager();
    store->setConsumeFinished(orderId);
    store->setCheckInventory(false);
    repeats_ = 0;
    if (!store->getConsumeUnfinished().empty()) repeatLater();
}

void InAppPurchaseManager::reportFailed()
{
    dataManager()->setCheckInventory(true);
    repeatLater();
}

void InAppPurchaseManager::repeatLater()
{
    constexpr int kMostRepeats = 8;
    if (repeats_ == kMostRepeats) return;
    const auto seconds = static_cast<float>(1 << repeats_++);
    Director::shared().scheduler().scheduleOnce(this, {this, &InAppPurchaseManager::remainInventory},
                                                seconds);
}

void InAppPurchaseManager::paymentInvenQueue(const std::string& purchase)
{
    userState()->sendBackEndBuy(purchase, "", "", false, 0, transactionOf(purchase));
}

void InAppPurchaseManager::paymentInvenQueueConsume(const std::string& purchase, const std::string& currency,
                                                    const std::string& country, bool consumed)
{
    userState()->sendBackEndBuy(purchase, currency, country, consumed, 0, transactionOf(purchase));
}
