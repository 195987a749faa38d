/*
 * Passes what the game asks of its server to a single GameRequest, which request() creates when it
 * is first needed. Plain forwarders hand their arguments straight on. A few methods do more:
 * loginToGameSVR() gathers device facts, getFriendTown() follows up with a quest request,
 * onceRequest() picks a call by kind, and requestDeleteMsgCenterData() also tells DataManager. The
 * quest manager is reached through the same object.
 */
#include "data/DataManager.h"
#include "game/NativeBridge.h"
#include "game/UserStateManager.h"
#include "net/GameRequest.h"
#include "quest/QuestManager.h"

// Requests to the game server that change nothing on the client before the reply is there.

GameRequest* UserStateManager::getGameRequest() const { return &request(); }

// Creates the GameRequest on the first call and hands back the same one afterwards, so its state
// carries over from one request to the next. request_ keeps ownership, so a caller must not delete
// what it gets. The method is const yet fills request_, so that member has to stay mutable.
GameRequest& UserStateManager::request() const
{
    if (!request_) request_ = std::make_unique<GameRequest>();
    return *request_;
}

// Goes through request(), so merely asking for the quest manager can be what creates the
// GameRequest.
QuestManager* UserStateManager::getQuestManager() const { return request().getQuestManager(); }

// Asks the platform side for the device facts one by one, then sends them with the account's ID
// and token in one call. If no platform side is set, the text answers are empty strings and the
// login still goes out with those blanks.
void UserStateManager::loginToGameSVR(const std::string& host, const std::string& platformId,
                                      const std::string& token)
{
    auto ask = [](const char* command) { return tovakStringCallbackJNIString(command); };
    constexpr int kMobile = 2;
    std::string device = ask("get_device"), machine = ask("get_imei");
    // The second source is asked only when the first gives nothing, so the server receives one
    // identifier in the same place whichever source had it. If both are empty, the field stays
    // empty.
    if (machine.empty()) machine = ask("get_macaddress");
    std::string osVersion = ask("get_osversion"), uuid = ask("get_uuid"),
                version = ask("get_appversion_name");
    std::string telecom = ask("get_telecom"), country = ask("get_country"), deviceKey = ask("get_devkey");
    // Only the answer 2 counts as mobile. Any other number, including the -1 that the bridge gives
    // without a platform side, is sent as "wifi".
    bool mobile = tovakIntCallbackJNIString("get_internet_connection") == kMobile;
    // The arguments follow the order of the request, not that of the lookups: uuid comes before
    // machine, and the account's ID and token stand between osVersion and version. They are all
    // text, so a swapped pair would still compile.
    request().loginToGameSVR(host, device, uuid, machine, osVersion, platformId, token, version, telecom,
                             country, deviceKey, mobile ? "3g" : "wifi");
}

void UserStateManager::getFriendTown(const std::string& friendId)
{
    // The call hands back an array that may be null, and only a non-null one is sent on as quest
    // articles. progress lives until requestQuestInfo() returns, which keeps the array alive for
    // that call.
    if (Ref<Array> progress = request().getFriendTown(friendId)) requestQuestInfo(progress);
}

void UserStateManager::onceRequest(int kind, Dictionary* data)
{
    // Kinds 12, 13 and 14 have calls of their own, and every other number takes doAtOnce(): 13
    // goes to doAtOnceHeart(), 15 to doAtOnce(). The kind is passed along in each case, so the
    // receiver still sees it. A new special kind needs a case here, or it silently takes the
    // default.
    switch (kind) {
        case 12:
            return request().doAtOnceFarmStay(kind, data);
        case 13:
            return request().doAtOnceHeart(kind, data);
        case 14:
            return request().doAtOnceCrop(kind, data);
        default:
            return request().doAtOnce(kind, data);
    }
}

void UserStateManager::setQuestData(Array* quests)
{
    // The expiry check comes before the new list is handed over, so it cannot see the incoming
    // quests. Swapping the two lines would run it against the new list instead.
    getQuestManager()->weeklyQuestExpireCheck();
    getQuestManager()->setQuestData(quests);
}

void UserStateManager::requestDeleteMsgCenterData(int messageId, const std::string& kind)
{
    // DataManager is told first and does not wait for the server, so the client's side changes
    // whatever the request comes to. It takes the ID as text and the request takes the number: 17
    // goes out as "17" here and as 17 below.
    DataManager::shareInstance()->deleteMsgData(format("%d", messageId));
    request().delMessageCenterData(messageId, kind);
}

// --- Login
void UserStateManager::getAuthUsersInfo(const std::string& id) { request().requestAuthUsersInfo(id); }
void UserStateManager::getPolicyAgreement(const std::string& host) { request().getPolicyAgreement(host); }
void UserStateManager::sendDeviceToken(const std::string& token) { request().sendDeviceToken(token); }
// Ends in a different request from setIdpUnRegister(), which takes two strings, so one cannot
// stand in for the other.
void UserStateManager::setUnRegister(const std::string& id) { request().requestUnRegister(id); }
void UserStateManager::setIdpUnRegister(const std::string& value0, const std::string& value1)
{
    request().requestIdpUnRegister(value0, value1);
}
void UserStateManager::setLogout() { request().setLogOut(); }
void UserStateManager::requestSetLanguage(const std::string& code) { request().requestSetLanguage(code); }

// --- Town
void UserStateManager::getRecentData(bool showLoading) { request().getRecentData(showLoading); }
void UserStateManager::getRecentTime() { request().getRecentTime(); }
void UserStateManager::openMultiTown(int town, bool value1) { request().openMultiTown(town, value1); }
void UserStateManager::showMultiTown(LOADTOWN_ACTION action) { request().showMultiTown(action); }
void UserStateManager::dailyEventRequest() { request().requestDaily(); }
// Both arrays go on as raw pointers, unchecked and uncopied here, so a null reaches GameRequest as
// null. The same holds for the dictionaries and market items passed further down.
void UserStateManager::sendRecover(Array* records, Array* products)
{
    request().sendRecover(records, products);
}
// uid stays 64 bits wide on its way through; an int in between would cut off large IDs.
void UserStateManager::sendLAndMarkMixRequest(int64_t uid, MapObj* landmark, int count)
{
    request().sendLAndMarkMixRequest(uid, landmark, count);
}

// --- Store
void UserStateManager::requestParam() { request().requestBillParam(); }
// The three strings keep their order all the way to the request. As they share a type, only that
// order tells them apart.
void UserStateManager::sendBuyBegin(const std::string& value0, const std::string& value1,
                                    const std::string& value2)
{
    request().sendBuyBegin(value0, value1, value2);
}
void UserStateManager::sendGetAndTid(const std::string& value0) { request().sendGetAndTid(value0); }
// Takes the same six arguments as sendBackEndBuy() but ends in another request. A parameter added
// to one has to be added to the other by hand.
void UserStateManager::sendBuyCash(const std::string& value0, const std::string& value1,
                                   const std::string& value2, bool value3, int value4,
                                   const std::string& payload)
{
    request().sendBuyCash(value0, value1, value2, value3, value4, payload);
}
void UserStateManager::sendBuyCashConsume(const std::string& value0, const std::string& value1,
                                          const std::string& value2)
{
    request().sendBuyCashConsume(value0, value1, value2);
}
void UserStateManager::sendBackEndBuy(const std::string& value0, const std::string& value1,
                                      const std::string& value2, bool value3, int value4,
                                      const std::string& payload)
{
    request().sendBackEndBuy(value0, value1, value2, value3, value4, payload);
}
void UserStateManager::sendBuyCancel(const std::string& transactionId)
{
    request().sendBuyCancel(transactionId);
}
// The request has a different name from this method, so a search for callers has to cover both
// names.
void UserStateManager::BillingGiftError() { request().BillingGiftConsumeErrorChk(); }

// --- Villager
void UserStateManager::villagerOnOff() { request().sendVillOnOff(); }
void UserStateManager::sendVillagerBuyCloth(const std::string& cloth) { request().sendbuyCloth(cloth); }
void UserStateManager::sendVillagerChangeCloth(const std::string& villager, const std::string& cloth)
{
    request().sendChangeCloth(villager, cloth);
}
void UserStateManager::sendVillagerSellCloth(const std::string& cloth) { request().sendSellCloth(cloth); }

// --- Quest
void UserStateManager::requestQuestInfo(Array* articles) { request().sendQuestArticle(articles); }
void UserStateManager::rewardQuest(int quest) { request().sendQuestComplete(quest); }
// Sends a second number beside the quest, which rewardQuest() does not have, so the two rewards
// cannot share one path.
void UserStateManager::rewardWeeklyQuest(int quest, int next)
{
    request().sendWeeklyQuestComplete(quest, next);
}
void UserStateManager::setCinemaView(int quest) { request().setQuestView(quest); }
void UserStateManager::setQuestMark(int quest, QUEST_MARK mark) { request().setQuestMark(quest, mark); }
// Takes the same argument types as setQuestMark(), so the compiler will not notice if one is
// called in place of the other.
void UserStateManager::setWeeklyBadge(int quest, QUEST_MARK mark) { request().setWeeklyBadge(quest, mark); }
void UserStateManager::requestAttendStatus() { request().requestAttendStatus(); }
void UserStateManager::requestAttendReward() { request().requestAttendReward(); }
void UserStateManager::requestOpenTrainQuestSlot(int slot) { request().requestOpenTrainQuestSlot(slot); }
void UserStateManager::requestTrainQuestReward(int64_t train, int value1, int value2)
{
    request().requestTrainQuestReward(train, value1, value2);
}
// Has one flag more than requestTrainQuestReward() and requestTrainQuestComplete(), whose
// parameters match each other exactly. In all three the train is a 64-bit number and the next two
// values are plain ints.
void UserStateManager::requestTrainQuestArticle(int64_t train, int value1, int value2, bool value3)
{
    request().requestTrainQuestArticle(train, value1, value2, value3);
}
void UserStateManager::requestTrainQuestComplete(int64_t train, int value1, int value2)
{
    request().requestTrainQuestComplete(train, value1, value2);
}

// --- Social
void UserStateManager::requestGetMsgCenterData(int page) { request().getMessageCenterData(page); }
void UserStateManager::requestGetGuestBookData(int post) { request().getGuestBookData(post); }
void UserStateManager::requestWriteGuestBookData(const std::string& text, bool secret)
{
    request().sendWriteGuestBook(text, secret);
}
// The post is a number here but text in requestDeleteGuestBookData(). Neither method converts it,
// so a caller that holds one form must convert it for the other.
void UserStateManager::requestModifyGuestBookData(const std::string& text, int post)
{
    request().sendModifyGuestBook(text, post);
}
// Takes no post and asks for no confirmation, so the request starts as soon as this is called; any
// question to the player has to come before.
void UserStateManager::requestDeleteGuestBookDataAll() { request().sendDeleteGuestBookAll(); }
void UserStateManager::requestDeleteGuestBookData(const std::string& post)
{
    request().sendDeleteGuestBook(post);
}
void UserStateManager::requestAddNotice(const std::string& text) { request().sendPostNotice(text); }
void UserStateManager::requestDelNotice(const std::string& post) { request().delPostNotice(post); }
void UserStateManager::requestChkGuestBook() { request().requestGuestBookReadChk(); }
void UserStateManager::requestSendGift(const std::string& friendId, const std::string& nick, int kind,
                                       const std::string& item)
{
    request().requestSendGift(friendId, nick, kind, item);
}
void UserStateManager::requestGetGiftList(int page) { request().requestGetGiftList(page); }
// The page goes on unchecked, as in requestGetGiftList(), so keeping it in range is up to the
// caller.
void UserStateManager::requestCashGiftList(int page) { request().getCashGiftList(page); }
void UserStateManager::requestAcceptcouple(const std::string& friendId)
{
    request().requestAcceptcouple(friendId);
}
void UserStateManager::requestSetMakeCouple(const std::string& friendId)
{
    request().requestSetMakeCouple(friendId);
}
// Does not branch on the type. GameRequest receives it as it came, so a new type needs no change
// here.
void UserStateManager::requestCancelCouple(const std::string& value0, const std::string& value1,
                                           COUPLE_TOWN_REQUEST_TYPE type)
{
    request().requestCancelCouple(value0, value1, type);
}
void UserStateManager::requestSeeCoupleNoti(const std::string& friendId)
{
    request().requestSeeCoupleNoti(friendId);
}
void UserStateManager::requestgetCoupleInfo(int page) { request().requestgetCoupleInfo(page); }

// --- Farm stay
void UserStateManager::requestFarmStay(const std::string& friendId, int64_t uid, const std::string& stay,
                                       const std::string& text, bool coupon, bool secret,
                                       const std::string& pin)
{
    // The coupon flag becomes the number 1 or 0, while secret stays a bool: a stay with a coupon
    // that is not secret sends 1 and false. The pin is sent in either case.
    request().requestFarmStay(friendId, uid, stay, text, coupon ? 1 : 0, secret, pin);
}
void UserStateManager::requestSecretFarmStay(int64_t uid, bool secret, const std::string& pin,
                                             const std::string& mode)
{
    // The pin and the mode are passed on even when secret is false, so the caller decides what
    // they hold then.
    request().secretFarmStay(uid, secret, pin, mode);
}
void UserStateManager::acceptFarmStay(int64_t uid, const std::string& value1)
{
    request().acceptFarmStay(uid, value1);
}
void UserStateManager::rejectFarmStay(int64_t uid) { request().rejectFarmStay(uid); }
void UserStateManager::requestFarmStayInviteList(int objectId)
{
    request().requestFarmStayInviteList(objectId);
}
void UserStateManager::sendFarmStayInvitedId(const std::string& friendId)
{
    request().sendFarmStayInvitedId(friendId);
}

// --- Market
void UserStateManager::requestRegiMarketItem(int value0, int64_t value1, float value2, float value3,
                                             int value4, const std::string& value5)
{
    // The two floats stand between a 64-bit number and an int. Numbers convert into one another
    // without an error, so a shifted argument list could still compile.
    request().requestRegiMarketItem(value0, value1, value2, value3, value4, value5);
}
void UserStateManager::requestGetMakrketItem(const std::string& userId)
{
    request().requestGetMakrketItem(userId);
}
void UserStateManager::requestGetMarketPlace(const std::string& value0)
{
    request().requestGetMarketPlace(value0);
}
void UserStateManager::requestGetMarketSearch(const std::string& value0, int value1, int value2)
{
    request().requestGetMarketSearch(value0, value1, value2);
}
void UserStateManager::requestGetMarketSeller(const std::string& userId, MarketItemdata* item)
{
    // The item is not copied at this step, so it has to stay valid at least until the call
    // returns.
    request().requestGetMarketSeller(userId, item);
}
void UserStateManager::requestBuyMarketSearchTicket(const std::string& value0)
{
    request().requestBuyMarketSearchTicket(value0);
}
void UserStateManager::requestCancelMakrketItem(MarketItemdata* item)
{
    request().requestCancelMakrketItem(item);
}
void UserStateManager::requestBuyMakrketItem(int value0, const std::string& value1, int value2, int value3,
                                             int value4, const std::string& value5, int value6,
                                             MarketItemdata* item)
{
    // None of the seven values is read from the item here, so the caller has to supply them as
    // well as the item.
    request().requestBuyMakrketItem(value0, value1, value2, value3, value4, value5, value6, item);
}
void UserStateManager::requestInviteMarket(const std::string& value0, const std::string& value1)
{
    request().requestInviteMarket(value0, value1);
}
void UserStateManager::requestAddMarketSlot(const std::string& value0, int slot)
{
    request().requestAddMarketSlot(value0, slot);
}

// --- Coupons
void UserStateManager::requestSetCouponList(int value0, int64_t value1, int value2)
{
    // The middle value is 64 bits wide, as in requestDelCoupon(). Held in an int by the caller, it
    // could not go above 2147483647.
    request().requestSetCouponList(value0, value1, value2);
}
void UserStateManager::requestBuyCoupon(int value0, int value1)
{
    request().requestBuyCoupon(value0, value1);
}
void UserStateManager::requestDelCoupon(int value0, int64_t value1, int value2)
{
    request().requestDelCoupon(value0, value1, value2);
}
void UserStateManager::requestShowCoupon() { request().requestShowCoupon(); }

// --- Shop
void UserStateManager::requestFreeSeed() { request().requestFreeSeed(); }
void UserStateManager::requestFreeVideo() { request().requestFreeVideo(); }
void UserStateManager::requestExchangeItem(int item) { request().requestExchangeItem(item); }
void UserStateManager::requestGetRandomBoxList() { request().requestGetRandomBoxList(); }
void UserStateManager::requestBuyRandombox(int box) { request().requestBuyRandombox(box); }
// Sends three numbers where requestBuyRandombox() sends one. The VIP pair below is split in the
// same way, so a change to one pair probably concerns the other.
void UserStateManager::requestBuyRandombox_EXT(int value0, int value1, int value2)
{
    request().requestBuyRandombox_EXT(value0, value1, value2);
}
void UserStateManager::requestGetPackageList() { request().requestGetPackageList(); }
void UserStateManager::requestBuyPackage(int value0, int value1, int value2, const std::string& value3)
{
    request().requestBuyPackage(value0, value1, value2, value3);
}
void UserStateManager::requestGetVipRandomBoxList() { request().requestGetVipRandomBoxList(); }
void UserStateManager::requestBuyVipRandombox(int box) { request().requestBuyVipRandombox(box); }
void UserStateManager::requestBuyVipRandombox_EXT(int value0, int value1, int value2)
{
    request().requestBuyVipRandombox_EXT(value0, value1, value2);
}
void UserStateManager::requestBuyVipShop(int item) { request().requestBuyVipShop(item); }
// The offer goes on whole: no field is picked out or checked, so an incomplete dictionary is not
// noticed at this step.
void UserStateManager::requestBuyTradeItem(Dictionary* offer) { request().requestBuyTradeItem(offer); }

// --- Cooking
void UserStateManager::requestbuyStuff(Dictionary* item, Array* value1)
{
    request().requestbuyStuff(item, value1);
}
void UserStateManager::requestbuyRecipe(Dictionary* recipe, Array* value1)
{
    request().requestbuyRecipe(recipe, value1);
}
// Takes the same pointer types as requestinstantCook(), so only the method name keeps one kind of
// cooking from being sent as the other.
void UserStateManager::requestrequestCook(Dictionary* recipe, Array* value1)
{
    request().requestrequestCook(recipe, value1);
}
void UserStateManager::requestinstantCook(Dictionary* cook, Array* value1)
{
    request().requestinstantCook(cook, value1);
}
// Here the cook is a 64-bit number, not a Dictionary as in requestinstantCook(). The two arrays at
// the end share a type, so swapping them would still compile.
void UserStateManager::requestcompletecook(int64_t cook, const std::string& value1, Array* value2,
                                           Array* value3)
{
    request().requestcompletecook(cook, value1, value2, value3);
}

// --- House
void UserStateManager::requestbuyHomeTheme(Dictionary* theme, Array* value1)
{
    request().requestbuyHomeTheme(theme, value1);
}
// Sends only the change. It does not call requestbuyHomeTheme() first, so buying a theme is a
// separate step for the caller.
void UserStateManager::requestchangeHomeTheme(Dictionary* theme, Array* value1)
{
    request().requestchangeHomeTheme(theme, value1);
}
