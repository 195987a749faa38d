/*
 * Carries store purchases and gifts of cash through their server acts. A purchase is announced,
 * then reported with the store's own record, and later confirmed as consumed or cancelled. The two
 * ways of reporting a purchase share one helper, which also keeps the raw purchase and its order
 * id in the data manager.
 */
#include "data/files/JsonUtil.h"
#include "data/store/DataManager.h"
#include "net/replies/shop/GiftReceivers.h"
#include "net/replies/shop/ShopReceivers.h"
#include "net/replies/shop/billingreQuestReceiver.h"
#include "net/requests/Act.h"
#include "net/requests/GameRequest.h"
#include "ui/screens/UIManager.h"

namespace {

void sendPurchase(const char* name, Act::Kind kind, const std::string& purchase,
                  const std::string& currencyCode, const std::string& payCountry, bool consumed,
                  const std::string& transactionId)
{
    auto* store = dataManager();
    // The sale data is cleared before the request goes out, and only when the level-up sale is the
    // open menu.
    if (uiManager()->getMenuMode() == MenuMode::kLevelUpSale) store->setLvUpSaleData(nullptr);
    Act act(name, kind);
    // The purchase is kept as raw text, and the receiver later gets the same text. The parsed
    // record serves the act's parameters and the order id.
    store->setNativeParam(purchase);
    auto record = JsonUtil::parse(purchase);
    act.add(record).user();
    if (!transactionId.empty()) act.set("transactionID", transactionId);
    act.token();
    if (!store->getBillAccount().empty()) act.set("email", store->getBillAccount());
    act.reqID().flag("ConsumingResult", consumed);
    // Currency and country are sent blank until the purchase is consumed. The country still
    // matters on this side, because isOwned below tests it.
    act.set("currencyCode", consumed ? currencyCode : "").set("payCountry", consumed ? payCountry : "");
    // A purchase without a record gives an empty order id, which is then stored and passed on like
    // a real one.
    std::string orderId = record ? record->text("orderId") : "";
    if (!consumed) store->setorderID(orderId);
    // An unconsumed purchase with no country counts as owned; an unconsumed one with a country
    // does not.
    const bool isOwned = !consumed && payCountry.empty();  // otherwise the store has failed to consume it
    act.send(act.handler<billingreQuestReceiver>(false, orderId, purchase, isOwned));
}

}  // namespace

void GameRequest::requestBillParam()
{
    Act act("getAndpk", Act::AsksInBackground);
    act.user().ids();
    act.send(act.handler<ReceiveBillParam>(false));
}

void GameRequest::sendBuyBegin(const std::string& productId, const std::string& friendId,
                               const std::string& friendName)
{
    Act act("andBuyBegin", Act::AsksInBackground);
    act.user().set("fnick", friendName).set("fuid", friendId).set("productId", productId).ids();
    act.send(act.handler<billingreQuestReceiver>(false));
}

void GameRequest::sendBuyCash(const std::string& purchase, const std::string& currencyCode,
                              const std::string& payCountry, bool consumed, int,
                              const std::string& transactionId)
{
    sendPurchase("andBuyCash", Act::AsksInBackground, purchase, currencyCode, payCountry, consumed,
                 transactionId);
}

void GameRequest::sendBackEndBuy(const std::string& purchase, const std::string& currencyCode,
                                 const std::string& payCountry, bool consumed, int,
                                 const std::string& transactionId)
{
    sendPurchase("andBackEndBuy", Act::Asks, purchase, currencyCode, payCountry, consumed, transactionId);
}

void GameRequest::sendBuyCashConsume(const std::string& orderId, const std::string& transactionId,
                                     const std::string& kind)
{
    Act act("andBuyCash", Act::AsksInBackground);
    // The consumption is confirmed by order id alone, with no purchase record, under the act name
    // that sendBuyCash also uses.
    act.set("orderId", orderId).user().set("ConsumingResult", "Y").token();
    if (!transactionId.empty()) act.set("transactionID", transactionId);
    act.reqID();
    // The kind is not sent. It decides who handles the reply: "G" goes to the gift receiver, and
    // other kinds go to the billing receiver together with the order id.
    const bool isGift = kind == "G";
    if (isGift)
        act.send(act.handler<BillingGiftDeliveryReceiver>(false));
    else
        act.send(act.handler<billingreQuestReceiver>(false, orderId));
}

void GameRequest::sendBuyCancel(const std::string& transactionId)
{
    Act act("andBuyCancel", Act::Asks);
    act.user().set("transactionID", transactionId).ids();
    act.send(act.handler<billingreQuestReceiver>(false));
}

void GameRequest::sendGetAndTid(const std::string& orderId)
{
    Act act("getAndTid", Act::AsksInBackground);
    act.user().set("orderId", orderId).ids();
    act.send(act.handler<billingreQuestReceiver>(false));
}

void GameRequest::sendGiftDelivery(const Dictionary* purchase)
{
    Act act("andGiftCash", Act::Asks);
    // The purchase's entries become the act's parameters, and the result is sent as consumed.
    act.add(purchase).reqID().set("ConsumingResult", "Y").token();
    act.send(act.handler<BillingGiftDeliveryReceiver>(false));
}
