#include "data/codes/CashCodes.h"
#include "data/codes/texts/Start.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/TimeUnits.h"
#include "engine/core/Clock.h"
#include "host/server/LocalContent.h"
#include "host/server/LocalGameServer.h"
#include "host/server/LocalNeighbours.h"

// Purchases with money. The phone's store reports an order twice: bought, and consumed. Only a consumed one
// is credited, and only once.

namespace {

constexpr int kRewardGold = 1;  // reward type of a cash pack
constexpr std::pair<int, int> kMemberships[] = {{42050, 7}, {42051, 30}, {42052, 30}, {42053, 90}};  // days

// The store asks for this key with every purchase.
LocalReply getAndpk(LocalAccount&, const Dictionary&)
{
    return LocalReply::success(record({{"pk", "desktop-store-key"}}));
}

LocalReply andBuyBegin(LocalAccount& account, const Dictionary& parameters)
{
    std::string product = parameters.text("productId");
    Ref<MapObj> pack = dataManager()->getObjectInfoByID(toInt(product));
    if (holds(LocalAccount::list(account.user(), "donotbuyseed"), product))
        return LocalReply::refusal(Refusal::kUnavailable, StartText::kOnlyOnce);
    if (!pack || pack->getObjType() != otCashPack)
        return LocalReply::refusal(Refusal::kUnavailable, StartText::kNotPossible);
    if (pack->getObjID() == LocalAccount::kSalePack && !account.runningSale())
        return LocalReply::refusal(Refusal::kUnavailable, StartText::kNotPossible);
    std::string id = std::to_string(account.nextNumber());
    account.part("transactions")
        ->set(id, record({{"productId", product},
                          {"fuid", parameters.text("fuid")},
                          {"fnick", parameters.text("fnick")}}));
    return LocalReply::success(
        record({{"transactionID", id}, {"productId", product}, {"fuid", parameters.text("fuid")}}));
}

void credit(LocalAccount& account, const Dictionary& order, const std::string& orderId)
{
    int product = order.integer("productId");
    Ref<MapObj> pack = dataManager()->getObjectInfoByID(product);
    if (!pack) return;
    if (isGiftProduct(product)) {
        auto gift = record({{"orderId", orderId},
                            {"time", Clock::now().seconds},
                            {"fuid", order.text("fuid")},
                            {"fnick", order.text("fnick")},
                            {"give", true},
                            {"productId", product},
                            {"transactionID", order.text("transactionID")},
                            {"type", "G"}});
        if (auto* receiver = localNeighbour(order.text("fuid"))) gift->set("fpic", receiver->photo());
        return account.list("cashGifts")->insert(0, gift);
    }
    account.give("C", pack->getSell_hardcash());
    if (pack->getRewardType() == kRewardGold) account.give("G", pack->getRewardValue());
    auto contents = dataManager()->getCashReward(product);
    for (auto& reward : all<Dictionary>(contents ? contents->array("rewards") : nullptr)) {
        std::string type = reward->text("type");  // its money has come with the pack
        Ref<MapObj> thing = dataManager()->getObjectInfoByID(reward->integer("id"));
        // The store's reply carries only the purse, so things come by post.
        if (type == "I" || type == "P")
            writeMessage(account, "R", localText("pack.title"), localText("pack.text"),
                         {type, reward->integer("id"), reward->integer("value")});
        if (type == "U" && thing) giveCoupon(account, thing);
    }
    if (product == LocalAccount::kSalePack) account.endSale();
    for (auto& [membership, days] : kMemberships) {
        if (product == membership) account.extendMembership(days);
    }
    if (pack->getBuy_limit() > 0) {
        LocalAccount::list(account.user(), "donotbuyseed")->add(std::to_string(product));
    }
}

LocalReply andBuyCash(LocalAccount& account, const Dictionary& parameters)
{
    std::string orderId = parameters.text("orderId");
    auto* orders = account.part("orders");
    auto* order = orders->dictionary(orderId);
    bool consumed = parameters.boolean("ConsumingResult");
    if (!order) {
        // A purchase that is found later only brings along what the store was given.
        bool hasTransaction = parameters.has("transactionID");
        std::string transaction = parameters.text(hasTransaction ? "transactionID" : "developerPayload");
        auto* begun = account.part("transactions")->dictionary(transaction);
        if (consumed || orderId.empty() || !begun) return LocalReply::unknown();
        auto opened = begun->copy();
        opened->set("transactionID", transaction);
        orders->set(orderId, opened);
        order = orders->dictionary(orderId);
    }
    if (consumed && !order->has("credited")) {
        credit(account, *order, orderId);
        order->set("credited", "Y");
        account.part("transactions")->remove(order->text("transactionID"));
    }
    bool complete = order->has("credited");
    auto user = account.purse();
    if (auto* once = account.user()->array("donotbuyseed")) user->set("donotbuyseed", once->copy());
    auto result =
        record({{"complete", complete}, {"give", complete}, {"productId", order->text("productId")}});
    auto data = record({{"result", result}, {"userInfo", user}});
    writeCoupons(account, *data);  // a pack may hold one
    return LocalReply::success(data);
}

// The transaction stays: a purchase that looked cancelled to the game may have been paid all the same.
LocalReply andBuyCancel(LocalAccount&, const Dictionary&) { return LocalReply::success(); }

LocalReply getAndTid(LocalAccount& account, const Dictionary& parameters)
{
    auto* order = account.part("orders")->dictionary(parameters.text("orderId"));
    if (!order) return LocalReply::unknown();
    return LocalReply::success(
        record({{"transactionID", order->text("transactionID")}, {"uid", account.id()}}));
}

}  // namespace

// Begun and never heard of again: the phone's store may know more.
bool hasOpenPurchase(LocalAccount& account) { return !account.part("transactions")->empty(); }

void addStoreActs(LocalActs& acts)
{
    acts["getAndpk"] = getAndpk;
    acts["andBuyBegin"] = andBuyBegin;
    acts["andBuyCash"] = andBuyCash;
    acts["andBackEndBuy"] = andBuyCash;
    acts["andGiftCash"] = andBuyCash;
    acts["andBuyCancel"] = andBuyCancel;
    acts["getAndTid"] = getAndTid;
}
