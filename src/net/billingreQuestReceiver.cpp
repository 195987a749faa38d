/*
 * Takes a store purchase through its server steps. The act andBuyBegin starts the platform's
 * purchase; andBuyCash and andBackEndBuy both lead to bought, which either has the store consume
 * the purchase or credits it. The order id and the purchase text, fixed in the constructor, tie
 * the steps to one order. The indicator view is opened and closed along the way, so each exit has
 * to leave it in the right state.
 */
#include "net/billingreQuestReceiver.h"

#include "data/DataManager.h"
#include "data/MapObj.h"
#include "game/GameManager.h"
#include "game/NativeBridge.h"
#include "game/UserStateManager.h"
#include "net/Reply.h"
#include "shop/ShopView.h"
#include "ui/Tell.h"
#include "ui/UIManager.h"

namespace {

constexpr int kConsume = 11, kConsumePending = 14;  // commands to the store
// Both ends belong to the range: 41101 and 41106 are gifts, 41107 isn't.
constexpr int kFirstGift = 41101, kLastGift = 41106;
constexpr int kOncePack = 41300;  // its reply tells which seeds can't be bought any more
constexpr int kNotNow = 500;      // tag of the alert of a refused purchase
constexpr SHOP_TAB_TYPE kCashTab = 7;

void rebuildCashTab()
{
    tell(UIManager::shareInstance()->getShopView(), &ShopView::updateCashShopView, kCashTab);
}

}  // namespace

billingreQuestReceiver::billingreQuestReceiver(const std::string& act, const std::string& requestId,
                                               bool userUpdate, const std::string& orderId,
                                               const std::string& purchase)
    : BaseReceiver(act, requestId, userUpdate), orderId_(orderId), purchase_(purchase)
{}

void billingreQuestReceiver::setResult(const Dictionary* reply)
{
    const std::string& act = getAct();
    if (!parseResult(reply)) {
        // Closed before the failure is sorted out, so that each of the ways below leaves the
        // screen free.
        UIManager::shareInstance()->closeIndicatorView();
        if (act == "andBuyBegin") return failedToBegin();
        if (confirmsOnly()) {
            // Perhaps another player's of this phone: kept for him, behind the others.
            DataManager::shareInstance()->setConsumeFinished(orderId_);
            DataManager::shareInstance()->setConsumeReady(orderId_);
            return removeFromQueue();
        }
    } else if (act == "andBuyBegin") {
        begin();
    } else if (act == "andBuyCash") {
        bought(kConsume);
    } else if (act == "andBackEndBuy") {
        bought(kConsumePending);
    }
    // A failed begin and a failed confirmation return earlier, since they remove the request
    // themselves.
    BaseReceiver::setResult(reply);
}

void billingreQuestReceiver::begin()
{
    auto* store = DataManager::shareInstance();
    Ref<MapObj> product = store->getObjectInfoByID(data()->integer("productId"));
    if (!product || store->getParamKey().empty()) {
        // The store can't be asked, and nobody would close the indicator.
        UIManager::shareInstance()->closeIndicatorView();
        // The product is known and only the key is missing, so the key is requested; this purchase
        // still ends here.
        if (product) GameManager::sharedManager()->getUserStateManager()->requestParam();
        return;
    }
    UIManager::shareInstance()->showIndicatorView();
    GameManager::sharedManager()->inAppPurchase(product, data()->text("fuid"), data()->text("transactionID"));
}

void billingreQuestReceiver::bought(int consumeCommand)
{
    auto* store = DataManager::shareInstance();
    auto* screens = UIManager::shareInstance();
    auto* result = data()->dictionary("result");
    // Without a complete field the state of the purchase is unknown, so nothing is consumed or
    // credited.
    if (!result || !result->get<String>("complete")) return screens->closeIndicatorView();
    // Only the exact text "N" leads to the consume command; any other value goes on to the credit
    // below.
    if (result->text("complete") == "N") {
        if (confirmsOnly()) return screens->closeIndicatorView();  // the store still has it, and reports it
        if (consumeCommand == kConsume) screens->showIndicatorView();  // the player waits for this one
        tovakCallbackJNI(consumeCommand, 0, purchase_, "");
        // The order is marked ready here and finished only when a reply gets past this branch.
        store->setConsumeReady(orderId_);
        return;
    }
    screens->closeIndicatorView();
    store->setConsumeFinished(orderId_);
    store->setCheckInventory(false);
    int product = result->integer("productId");
    credit(product);
    // Purchases that came through andBackEndBuy are credited but not logged.
    if (consumeCommand != kConsume) return;
    if (Ref<MapObj> definition = store->getObjectInfoByID(product)) {
        auto* game = GameManager::sharedManager();
        game->adbrixBuyLog(product, "");
        // Two decimals are written at all times: a price of 4.9 is logged as "4.90".
        game->adXBuyLog(format("%0.2f", definition->getBuy_money()));
    }
}

void billingreQuestReceiver::credit(int product)
{
    auto* store = DataManager::shareInstance();
    auto* screens = UIManager::shareInstance();
    // Gifts return before the counters are touched: product 41103 shows a message in a friend's
    // town and nothing at all in the player's own.
    if (product >= kFirstGift && product <= kLastGift) {
        if (!store->isMyTown()) {
            screens->showGiftShopMessageView(store->getTownUserName(), store->getLocaleItemName(product), 1);
        }
        return;
    }
    if (screens->getMenuMode() == MenuMode::kLevelUpSale) {
        screens->removePurchaseLvUpSaleEventView();
        screens->openReviewPopup();
    }
    auto* userInfo = data()->dictionary("userInfo");
    if (!userInfo) return;
    // The amounts are stored first, then the two updates below are run for them.
    reply::storeCounters(userInfo, {"gold", "cash"});
    auto* state = GameManager::sharedManager()->getUserStateManager();
    state->updateUserGold();
    state->updateUserCash();
    // Needs both the list and product 41300. The list is stored before the tab is rebuilt, so that
    // the tab can take it into account.
    if (auto* seeds = userInfo->array("donotbuyseed"); seeds && product == kOncePack) {
        store->setDoNotBuySeed(seeds);
        rebuildCashTab();
    }
}

void billingreQuestReceiver::failedToBegin()
{
    // Only ER001 with a message raises the alert; other failures just drop the request.
    if (data() && data()->text("errcode") == "ER001" && data()->get<String>("message")) {
        reply::alert(reply::messageOf(data()->text("message")), this, kNotNow);
    }
    removeFromQueue();
}

void billingreQuestReceiver::callbackTHAlertView(int tag, THAlertView_ButtonType button)
{
    // Button 0 of the refusal alert rebuilds the cash tab; other buttons and tags do nothing.
    if (tag == kNotNow && button == 0) rebuildCashTab();
}
