#include "data/codes/CashCodes.h"
#include "data/codes/texts/Start.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/TimeUnits.h"
#include "engine/core/Clock.h"
#include "host/server/LocalContent.h"
#include "host/server/LocalGameServer.h"
#include "host/server/LocalNeighbours.h"

// Purchases with real money. The phone's store reports each order twice: when it is bought, and when it is
// consumed. The server credits an order once, when it is consumed.

namespace {

constexpr int kRewardGold = 1;  // reward type of a cash pack
constexpr std::pair<int, int> kMemberships[] = {{42050, 7}, {42051, 30}, {42052, 30}, {42053, 90}};  // days

// The game asks for this key before every purchase, to pass it to the phone's store.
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
        std::string type = reward->text("type");  // the pack's gold and cash were credited above
        Ref<MapObj> thing = dataManager()->getObjectInfoByID(reward->integer("id"));
        // The reply to a purchase contains only the balances, so objects are sent by letter.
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
        // When the store reports a purchase from an earlier session, the transaction is in
        // "developerPayload".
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
    writeCoupons(account, *data);  // the pack may contain a coupon
    return LocalReply::success(data);
}

// The transaction is kept, as the store may have charged the player although the game saw the purchase fail.
LocalReply andBuyCancel(LocalAccount&, const Dictionary&) { return LocalReply::success(); }

LocalReply getAndTid(LocalAccount& account, const Dictionary& parameters)
{
    auto* order = account.part("orders")->dictionary(parameters.text("orderId"));
    if (!order) return LocalReply::unknown();
    return LocalReply::success(
        record({{"transactionID", order->text("transactionID")}, {"uid", account.id()}}));
}

}  // namespace

// Whether a purchase was begun but never reported as bought. The phone's store may know its result.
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
