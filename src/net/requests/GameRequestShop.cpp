/*
 * Sends the shop's requests: trades, random boxes, packages, coupons, gifts, home themes and daily
 * or attendance rewards. Templates and small helpers build the acts that differ just in name or
 * receiver, and the public methods supply those differences. Some purchases take an answer
 * callback, which is attached to the act before it is sent. Attendance requests are the exception
 * in that they return a number telling whether anything was sent.
 */
#include "data/codes/ActionCodes.h"
#include "data/codes/Currency.h"
#include "data/store/UpdateConfig.h"
#include "net/replies/account/AccountReceivers.h"
#include "net/replies/quest/EventReceivers.h"
#include "net/replies/shop/CouponListReceiver.h"
#include "net/replies/shop/GiftReceivers.h"
#include "net/replies/shop/RandomBoxReceiver.h"
#include "net/replies/shop/ShopReceivers.h"
#include "net/replies/shop/TradeShopReceiver.h"
#include "net/replies/shop/VipSystemReceiver.h"
#include "net/replies/town/ObjectReceivers.h"
#include "net/requests/Act.h"
#include "net/requests/GameRequest.h"
#include "quest/events/AttendEventManager.h"

namespace {

// Sends an act whose only parameter is the user.
template <class Receiver>
void sendBare(const char* name)
{
    // The receiver type must be named by the caller, as it cannot be deduced from the arguments.
    Act act(name, Act::Asks);
    act.user().ids();
    act.send(act.handler<Receiver>(false));
}

// Requests a reward of the offer wall.
void sendOffer(const char* name)
{
    Act act(name, Act::Asks);
    act.user().token().reqID();
    act.send(act.handler<FreeSeedReceiver>(false));
}

// Two shops sell random boxes. Their requests are the same, but the reply handlers differ.
template <class Receiver>
void buyBox(int boxId)
{
    // This form buys without a count or discount; boxesAct below uses another act for those.
    Act act("buyrandombox", Act::Asks);
    act.user().reqID().set("objSeq", boxId).token();
    act.send(act.handler<Receiver>(false));
}

// Prepares a purchase of several boxes but leaves the receiver and the sending to the caller,
// because the two shops differ there. The callback is moved into the act, so the caller's copy
// must not be used afterwards.
Act boxesAct(int boxId, int count, int discount, Call<bool> answered)
{
    Act act("buyrandombox2", Act::Reports);
    act.user().reqID().set("objSeq", boxId).set("objCnt", count).set("objDc", discount).token();
    return act.undoneBy(std::move(answered));
}

void sendHomeTheme(const char* name, Dictionary* params, const Array* questRecords)
{
    // The given dictionary supplies the act's parameters from the start, and the common ones are
    // added to it.
    Act act(name, Act::Reports, params);
    act.reqID().town().token().user();
    auto receiver = act.handler<MyhouseSkinChangeReceiver>(false);
    // The quest records and the receiver's accept mark go together: without records neither is
    // set.
    if (questRecords) {
        act.set("questInfo", questRecords);
        receiver->setQuestAccept();
    }
    act.send(receiver);
}

int sendAttendance(const char* name)
{
    // With the event switched off no act is built, and the 0 tells the caller not to wait for a
    // reply. A sent request returns 1.
    if (!UpdateConfig::getATTEND_EVENT()) return 0;
    Act act(name, Act::Asks);
    act.user().set("evt_idx", AttendEventManager::shareManager()->getEventId()).ids();
    act.send(act.handler<AttendEventReceiver>(false));
    return 1;
}

}  // namespace

void GameRequest::requestBuyTradeItem(Dictionary* item, Call<bool> answered)
{
    Act act("buyTradeItem", Act::Reports);
    // The item is wrapped in a list of one, as "obj" holds a list here.
    act.reqID().town().token().user().set("obj", listOf(item));
    // The callback has to be attached before the send in the same chain.
    act.undoneBy(std::move(answered)).send(act.handler<TradeShopReceiver>(false));
}

void GameRequest::requestExchangeItem(int objectId)
{
    Act act("exchangeitems", Act::Asks);
    act.user().reqID().set("objId", objectId).token();
    act.send(act.handler<ExchangeItemReceiver>(false));
}

void GameRequest::requestGetRandomBoxList() { sendBare<RandomBoxReceiver>("getrandomboxlist2"); }
// Asks for the same list as the method above, but the reply goes to the members' receiver.
void GameRequest::requestGetVipRandomBoxList() { sendBare<VipSystemReceiver>("getrandomboxlist2"); }
void GameRequest::requestGetPackageList() { sendBare<RandomBoxReceiver>("getpkgboxlist"); }
void GameRequest::requestBuyRandombox(int boxId) { buyBox<RandomBoxReceiver>(boxId); }
void GameRequest::requestBuyVipRandombox(int boxId) { buyBox<VipSystemReceiver>(boxId); }
// Shop items are bought through the same act as boxes, with the item id in place of the box id.
void GameRequest::requestBuyVipShop(int itemId) { buyBox<VipSystemReceiver>(itemId); }

void GameRequest::requestBuyRandombox_EXT(int boxId, int count, int discount, Call<bool> answered)
{
    Act act = boxesAct(boxId, count, discount, std::move(answered));
    act.send(act.handler<RandomBoxReceiver>(false));
}

void GameRequest::requestBuyVipRandombox_EXT(int boxId, int count, int discount, Call<bool> answered)
{
    Act act = boxesAct(boxId, count, discount, std::move(answered));
    QuestProgress progress;
    // A purchase counts once for the quest, whatever the number of boxes: buying 5 of box 70 adds
    // (acBuyMembersBox, 70, 1). The progress must be in the act before it is sent.
    progress.add(acBuyMembersBox, boxId, 1);
    act.quests(progress);
    act.send(act.questHandler<VipSystemReceiver>(false));
}

void GameRequest::requestBuyPackage(int currency, int packageId, int packageObjectId,
                                    const std::string& packageName, Call<bool> answered)
{
    auto package = make<Dictionary>();
    package->set("objSeq", formatText("%d", packageId));
    // The currency arrives in the box numbering and is sent as a letter, so it is decoded and then
    // encoded again. If the number is unknown, "ordTp" is left out and the package is still
    // requested.
    if (auto paidWith = Coding::kBox.decode(currency))
        package->set("ordTp", std::string(Coding::kLetter.encode(*paidWith)));
    Act act("buypkgbox", Act::Reports);
    act.user().reqID().town().set("obj", listOf(package)).token();
    act.undoneBy(std::move(answered));
    auto receiver = act.handler<RandomBoxReceiver>(false);
    // The name and the package's object id are not part of the request; they go to the receiver
    // alone.
    receiver->setPackage(packageName, packageObjectId);
    act.send(receiver);
}

void GameRequest::requestSetCouponList(int objectId, int64_t couponId, OBJECT_TYPE type)
{
    Act act("setcoupon", Act::Asks);
    act.user().town().set("objSeq", objectId).set("objId", couponId).token().reqID();
    auto receiver = act.handler<CouponListReceiver>(false);
    // The same receiver type serves using, buying and deleting coupons, so this mark tells it
    // which reply to expect. Buying sets a different mark, and deleting sets none.
    receiver->setUsedCoupon(true);
    receiver->setObjID(objectId);
    receiver->setObjType(type);
    act.send(receiver);
}

void GameRequest::requestDelCoupon(int objectId, int64_t couponId, int count)
{
    // The three values are sent as text inside "require", unlike the use of a coupon above, where
    // the ids are direct parameters.
    auto coupon = make<Dictionary>();
    coupon->set("objSeq", formatText("%d", objectId));
    coupon->set("objId", formatText("%lld", couponId));
    coupon->set("objCnt", formatText("%d", count));
    Act act("delcoupon", Act::Asks);
    act.user().token().set("require", coupon).reqID();
    act.send(act.handler<CouponListReceiver>(false));
}

void GameRequest::requestBuyCoupon(int objectId, OBJECT_TYPE type)
{
    Act act("buycoupon", Act::Asks);
    act.user().town().set("objSeq", objectId).token().reqID();
    auto receiver = act.handler<CouponListReceiver>(false);
    receiver->setBuyCoupon(true);
    receiver->setObjID(objectId);
    receiver->setObjType(type);
    act.send(receiver);
}

void GameRequest::requestShowCoupon()
{
    Act act("optView", Act::Asks);
    act.user().set("type", "aos").ids();
    act.send(act.handler<ShowCouponReceiver>(false));
}

void GameRequest::requestFreeVideo() { sendOffer("settapjoyplaytime"); }
void GameRequest::requestFreeSeed() { sendOffer("checktapjoy"); }

void GameRequest::getCashGiftList(int page)
{
    Act act("getCashGiftList", Act::Asks);
    act.user().ids().set("page", page);
    act.send(act.handler<CashGiftListReceiver>(false));
}

void GameRequest::requestSendGift(const std::string& friendId, const std::string& friendName, int itemId,
                                  const std::string& itemType)
{
    Act act("sendGift", Act::Asks);
    act.ids()
        .user()
        .set("fuid", friendId)
        .set("fnick", friendName)
        .set("objType", itemType)
        .set("objSeq", itemId);
    // Sending a gift and listing gifts share this receiver type.
    act.send(act.handler<GiftItemReceiver>(false));
}

void GameRequest::requestGetGiftList(int page)
{
    Act act("getGiftList", Act::Asks);
    act.ids().user().set("page", page);
    act.send(act.handler<GiftItemReceiver>(false));
}

void GameRequest::requestbuyHomeTheme(Dictionary* params, const Array* questRecords)
{
    sendHomeTheme("buyHomeTheme", params, questRecords);
}

void GameRequest::requestchangeHomeTheme(Dictionary* params, const Array* questRecords)
{
    sendHomeTheme("changeHomeTheme", params, questRecords);
}

void GameRequest::requestSetReviewReward() { sendBare<ReviewRewardReceiver>("setreviewreward"); }

void GameRequest::requestDaily()
{
    Act act("getDailygift", Act::Asks);
    act.user().town().ids();
    act.send(act.handler<DailyEventReceiver>(false));
}

// Both attendance calls pass on the helper's result, 1 for a sent request and 0 when the event is
// off.
int GameRequest::requestAttendStatus() { return sendAttendance("getattendcalendar"); }
int GameRequest::requestAttendReward() { return sendAttendance("setattendcalendar"); }
