/*
 * Links the native store with the game server. A purchase goes out with the parameter key and a
 * transaction id, and comes back as a JSON record from which transactionOf reads that id. The
 * paymentQueue methods show an indicator while the server is asked; the paymentInven ones work
 * without it. The inventory flag in DataManager, set by paymentQueue and cleared by
 * remainInventory, carries the knowledge of an uncredited purchase over to a later call.
 */
#include "game/InAppPurchaseManager.h"

#include "data/DataManager.h"
#include "data/JsonUtil.h"
#include "data/LocaleLanguageManager.h"
#include "data/MapObj.h"
#include "game/GameManager.h"
#include "game/NativeBridge.h"
#include "game/UserStateManager.h"
#include "ui/UIManager.h"

namespace {

constexpr int kCheckInventory = 12;  // command to the store

UserStateManager* requests() { return GameManager::sharedManager()->getUserStateManager(); }
UIManager* screens() { return UIManager::shareInstance(); }

// The store gives back the transaction that the purchase was started with.
std::string transactionOf(const std::string& purchase)
{
    auto record = JsonUtil::parse(purchase);
    // A record that cannot be parsed gives an empty id, which paymentQueueConsume treats as a
    // purchase without a transaction.
    return record ? record->text("developerPayload") : std::string();
}

}  // namespace

InAppPurchaseManager* InAppPurchaseManager::shareInstance() { return single<InAppPurchaseManager>(); }

void InAppPurchaseManager::purchase(MapObj* item, const std::string&, const std::string& transactionId)
{
    // Without an item productId_ keeps its value, so the product chosen before is asked for again.
    if (item) productId_ = LocaleLanguageManager::shared()->getInAppProductID(item->getObjID());
    DoInAppPurchase(transactionId);
}

void InAppPurchaseManager::DoInAppPurchase(const std::string& transactionId)
{
    std::string key = DataManager::shareInstance()->getParamKey();
    // No key, no purchase: the call then ends without a word to the store. updateTown requests a
    // missing key.
    if (!key.empty()) tovakCallbackJNISSSS("inapp_purchase", productId_, key, transactionId);
}

void InAppPurchaseManager::paymentFail(const std::string& transactionId)
{
    screens()->closeIndicatorView();
    // An empty id means that the server has no transaction to be told about.
    if (!transactionId.empty()) requests()->sendBuyCancel(transactionId);
    screens()->openReviewPopup();
}

void InAppPurchaseManager::paymentQueue(const std::string& purchase)
{
    screens()->showIndicatorView();
    DataManager::shareInstance()->setCheckInventory(true);  // until it is credited
    if (screens()->getMenuMode() == MenuMode::kLevelUpSale) screens()->removePurchaseLvUpSaleEventView();
    requests()->sendBuyCash(purchase, "", "", false, 0, transactionOf(purchase));
}

void InAppPurchaseManager::paymentQueueConsume(const std::string& purchase, const std::string& currency,
                                               const std::string& country, bool consumed)
{
    screens()->showIndicatorView();
    std::string transaction = transactionOf(purchase);
    // With its transaction the purchase is credited as cash under that id; without one it takes
    // the back-end way with an empty id.
    if (transaction.empty())
        requests()->sendBackEndBuy(purchase, currency, country, consumed, 0, "");
    else
        requests()->sendBuyCash(purchase, currency, country, consumed, 0, transaction);
}

void InAppPurchaseManager::remainInventory()
{
    constexpr size_t kShortestKey = 11;
    auto* store = DataManager::shareInstance();
    // A key of ten characters or fewer ends the call before the flag is touched, so the recovery
    // is still open to a later call.
    if (store->getParamKey().size() < kShortestKey) return;
    // The store no longer has a purchase that it has handed out: the last run may have ended before the
    // game server heard of it.
    std::string handedOut = store->getCheckInventory() ? store->getConsumeUnfinished() : std::string();
    // Cleared only after the line above has read it, since the flag decides whether an unfinished
    // purchase is looked up at all.
    store->setCheckInventory(false);
    tovakCallbackJNI(kCheckInventory, 0, store->getParamKey(), "");
    if (!handedOut.empty()) requests()->sendBuyCashConsume(handedOut, "", "");
}

// Takes the back-end way whether or not there is a transaction id, and leaves the inventory flag
// alone, unlike paymentQueue.
void InAppPurchaseManager::paymentInvenQueue(const std::string& purchase)
{
    requests()->sendBackEndBuy(purchase, "", "", false, 0, transactionOf(purchase));
}

void InAppPurchaseManager::paymentInvenQueueConsume(const std::string& purchase, const std::string& currency,
                                                    const std::string& country, bool consumed)
{
    requests()->sendBackEndBuy(purchase, currency, country, consumed, 0, transactionOf(purchase));
}
