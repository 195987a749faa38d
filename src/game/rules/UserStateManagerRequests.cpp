/*
 * Passes calls from the rest of the client to the GameRequest object behind request(). The
 * one-line methods hand over their arguments and return nothing, so a caller can't tell from them
 * whether the server agreed. Some methods do more: loginToGameSVR collects the device data first,
 * getFriendTown may send a second request, onceRequest picks the request by kind, and
 * requestDeleteMsgCenterData changes the local store. Nothing here calls spend, even for
 * purchases.
 */
#include "data/codes/BulkActions.h"
#include "data/store/DataManager.h"
#include "game/bridge/NativeBridge.h"
#include "game/bridge/PlatformCodes.h"
#include "game/rules/UserStateManager.h"
#include "net/requests/GameRequest.h"
#include "quest/model/QuestManager.h"

// Requests to the game server that change nothing on the client until the reply arrives.

GameRequest* UserStateManager::getGameRequest() const { return &request(); }

// The quest manager is owned or held by the request object, so it is reached through that instead
// of being stored here a second time.
QuestManager* UserStateManager::getQuestManager() const { return request().getQuestManager(); }

// Gathers the device data from the native side, one command for each value, and sends it with the
// caller's platform id and token in a single login request.
void UserStateManager::loginToGameSVR(const std::string& host, const std::string& platformId,
                                      const std::string& token)
{
    auto ask = [](const char* command) { return tovakStringCallbackJNIString(command); };
    std::string device = ask("get_device"), machine = ask("get_imei");
    // The MAC address stands in when the first command yields nothing. If both are empty, an empty
    // text is sent.
    if (machine.empty()) machine = ask("get_macaddress");
    std::string osVersion = ask("get_osversion"), uuid = ask("get_uuid"),
                version = ask("get_appversion_name");
    std::string telecom = ask("get_telecom"), country = ask("get_country"), deviceKey = ask("get_devkey");
    // Only a mobile connection is sent as "3g". Every other value the native side returns counts
    // as "wifi".
    bool mobile = tovakIntCallbackJNIString("get_internet_connection") == Network::kMobile;
    request().loginToGameSVR(host, device, uuid, machine, osVersion, platformId, token, version, telecom,
                             country, deviceKey, mobile ? "3g" : "wifi");
}

void UserStateManager::getFriendTown(const std::string& friendId)
{
    // The call may hand back quest progress made by loading the town. If it does, the progress is
    // sent on at once, and the Ref keeps the array alive meanwhile. A null result means that there
    // is nothing to send.
    if (Ref<Array> progress = request().getFriendTown(friendId)) requestQuestInfo(progress);
}

void UserStateManager::onceRequest(int kind, Dictionary* data)
{
    // Three kinds have a request of their own, and all others share doAtOnce. The kind is passed
    // on in each case, so a new bulk action works through the default unless it needs a different
    // request.
    switch (kind) {
        case BulkAction::kAcceptStays:
            return request().doAtOnceFarmStay(kind, data);
        case BulkAction::kHearts:
            return request().doAtOnceHeart(kind, data);
        case BulkAction::kSow:
            return request().doAtOnceCrop(kind, data);
        default:
            return request().doAtOnce(kind, data);
    }
}

void UserStateManager::setQuestData(Array* quests, bool answersReport)
{
    // The expiry check runs first, on the quests held so far. After setQuestData it would look at
    // the new list instead.
    getQuestManager()->weeklyQuestExpireCheck();
    getQuestManager()->setQuestData(quests, answersReport);
}

void UserStateManager::requestDeleteMsgCenterData(int messageId, const std::string& kind)
{
    // The message leaves the local store before the request goes out, without waiting for the
    // reply. The store wants the id as text, the request wants the number.
    dataManager()->deleteMsgData(formatText("%d", messageId));
    request().delMessageCenterData(messageId, kind);
}

// --- Login
void UserStateManager::requestGuestID(const std::string& host) { request().requestGuestID(host); }
void UserStateManager::getAuthUsersInfo(const std::string& checkedId)
{
    request().requestAuthUsersInfo(checkedId);
}
void UserStateManager::getPolicyAgreement(const std::string& host) { request().getPolicyAgreement(host); }
void UserStateManager::sendDeviceToken(const std::string& token) { request().sendDeviceToken(token); }
void UserStateManager::setUnRegister(const std::string& platformId)
{
    request().requestUnRegister(platformId);
}
// Unlike setUnRegister, this needs the user id besides the platform id. Both are texts, so the
// compiler won't notice if they are swapped.
void UserStateManager::setIdpUnRegister(const std::string& platformId, const std::string& userId)
{
    request().requestIdpUnRegister(platformId, userId);
}
void UserStateManager::setLogout() { request().setLogOut(); }
void UserStateManager::requestSetLanguage(const std::string& code) { request().requestSetLanguage(code); }

// --- Town
void UserStateManager::getRecentData(bool showLoading) { request().getRecentData(showLoading); }
void UserStateManager::getRecentTime() { request().getRecentTime(); }
// payWithCash only tells the server how to charge. The purse isn't touched here.
void UserStateManager::openMultiTown(int townObjectId, bool payWithCash)
{
    request().openMultiTown(townObjectId, payWithCash);
}
void UserStateManager::showMultiTown(LOADTOWN_ACTION action) { request().showMultiTown(action); }
void UserStateManager::dailyEventRequest() { request().requestDaily(); }
void UserStateManager::sendRecover(Array* records, Array* products)
{
    request().sendRecover(records, products);
}
// The landmark is named by its 64-bit uid, the material by its record. Narrowing the uid to an int
// would spoil values above 2,147,483,647.
void UserStateManager::sendLAndMarkMixRequest(int64_t landmarkUid, MapObj* material, int count)
{
    request().sendLAndMarkMixRequest(landmarkUid, material, count);
}

// --- Store
void UserStateManager::requestParam() { request().requestBillParam(); }
// Three texts in a row: product, friend's id, friend's name. Only their order tells them apart.
void UserStateManager::sendBuyBegin(const std::string& productId, const std::string& friendId,
                                    const std::string& friendName)
{
    request().sendBuyBegin(productId, friendId, friendName);
}
void UserStateManager::sendGetAndTid(const std::string& orderId) { request().sendGetAndTid(orderId); }
// Takes the same six values in the same order as sendBackEndBuy. A bool and an int stand side by
// side and convert into each other silently, so swapping consumed and number would still compile.
void UserStateManager::sendBuyCash(const std::string& purchase, const std::string& currencyCode,
                                   const std::string& payCountry, bool consumed, int number,
                                   const std::string& transactionId)
{
    request().sendBuyCash(purchase, currencyCode, payCountry, consumed, number, transactionId);
}
// The order id comes first here, while sendBuyCash ends with the transaction id and has no order
// id. sendBuyCancel needs the transaction id alone.
void UserStateManager::sendBuyCashConsume(const std::string& orderId, const std::string& transactionId,
                                          const std::string& kind)
{
    request().sendBuyCashConsume(orderId, transactionId, kind);
}
void UserStateManager::sendBackEndBuy(const std::string& purchase, const std::string& currencyCode,
                                      const std::string& payCountry, bool consumed, int number,
                                      const std::string& transactionId)
{
    request().sendBackEndBuy(purchase, currencyCode, payCountry, consumed, number, transactionId);
}
void UserStateManager::sendBuyCancel(const std::string& transactionId)
{
    request().sendBuyCancel(transactionId);
}

// --- Villager
void UserStateManager::villagerOnOff() { request().sendVillOnOff(); }
void UserStateManager::sendVillagerBuyCloth(const std::string& cloth) { request().sendbuyCloth(cloth); }
// The villager comes before the cloth. Buying and selling take the cloth alone, as they concern no
// particular villager.
void UserStateManager::sendVillagerChangeCloth(const std::string& villager, const std::string& cloth)
{
    request().sendChangeCloth(villager, cloth);
}
void UserStateManager::sendVillagerSellCloth(const std::string& cloth) { request().sendSellCloth(cloth); }

// --- Quest
void UserStateManager::requestQuestInfo(Array* articles) { request().sendQuestArticle(articles); }
void UserStateManager::rewardQuest(int quest) { request().sendQuestComplete(quest); }
// Needs the following quest as well as the finished one, whereas rewardQuest sends just the
// finished one.
void UserStateManager::rewardWeeklyQuest(int quest, int next)
{
    request().sendWeeklyQuestComplete(quest, next);
}
void UserStateManager::setCinemaView(int quest) { request().setQuestView(quest); }
void UserStateManager::setQuestMark(int quest, QUEST_MARK mark) { request().setQuestMark(quest, mark); }
// Shares the mark type with setQuestMark but goes out as a separate request, so the two can't
// replace each other.
void UserStateManager::setWeeklyBadge(int quest, QUEST_MARK mark) { request().setWeeklyBadge(quest, mark); }
void UserStateManager::requestAttendStatus() { request().requestAttendStatus(); }
void UserStateManager::requestAttendReward() { request().requestAttendReward(); }
void UserStateManager::requestOpenTrainQuestSlot(int slot) { request().requestOpenTrainQuestSlot(slot); }
// The train has a 64-bit uid, while slot and reward are plain ints: the slot comes first.
void UserStateManager::requestTrainQuestReward(int64_t train, int slot, int reward)
{
    request().requestTrainQuestReward(train, slot, reward);
}
void UserStateManager::requestTrainQuestArticle(int64_t train, int slot, int article, bool useSeed)
{
    request().requestTrainQuestArticle(train, slot, article, useSeed);
}
// Here passSeed stands before slot, unlike in the other train requests, where the slot follows the
// train directly. Both are ints, so a swapped call compiles and names the wrong slot.
void UserStateManager::requestTrainQuestComplete(int64_t train, int passSeed, int slot)
{
    request().requestTrainQuestComplete(train, passSeed, slot);
}

// --- Social
void UserStateManager::requestGetMsgCenterData(int page) { request().getMessageCenterData(page); }
void UserStateManager::requestGetGuestBookData(int post) { request().getGuestBookData(post); }
// The secret flag can be given only when a post is written. requestModifyGuestBookData sends the
// text and the post number without it.
void UserStateManager::requestWriteGuestBookData(const std::string& text, bool secret)
{
    request().sendWriteGuestBook(text, secret);
}
void UserStateManager::requestModifyGuestBookData(const std::string& text, int post)
{
    request().sendModifyGuestBook(text, post);
}
void UserStateManager::requestDeleteGuestBookDataAll() { request().sendDeleteGuestBookAll(); }
// The post is named by text here but by a number when it is read or modified, so callers have to
// convert it.
void UserStateManager::requestDeleteGuestBookData(const std::string& post)
{
    request().sendDeleteGuestBook(post);
}
void UserStateManager::requestAddNotice(const std::string& text) { request().sendPostNotice(text); }
void UserStateManager::requestDelNotice(const std::string& post) { request().delPostNotice(post); }
void UserStateManager::requestChkGuestBook() { request().requestGuestBookReadChk(); }
// The item needs both its id and its type. The friend's id comes before the name, as in
// requestCancelCouple.
void UserStateManager::requestSendGift(const std::string& friendId, const std::string& friendName, int itemId,
                                       const std::string& itemType)
{
    request().requestSendGift(friendId, friendName, itemId, itemType);
}
void UserStateManager::requestGetGiftList(int page) { request().requestGetGiftList(page); }
void UserStateManager::requestCashGiftList(int page) { request().getCashGiftList(page); }
void UserStateManager::requestAcceptcouple(const std::string& friendId)
{
    request().requestAcceptcouple(friendId);
}
void UserStateManager::requestSetMakeCouple(const std::string& friendId)
{
    request().requestSetMakeCouple(friendId);
}
void UserStateManager::requestCancelCouple(const std::string& friendId, const std::string& friendName,
                                           COUPLE_TOWN_REQUEST_TYPE kind)
{
    request().requestCancelCouple(friendId, friendName, kind);
}
void UserStateManager::requestSeeCoupleNoti(const std::string& noticeId)
{
    request().requestSeeCoupleNoti(noticeId);
}
void UserStateManager::requestgetCoupleInfo(int page) { request().requestgetCoupleInfo(page); }

// --- Farm stay
void UserStateManager::requestFarmStay(const std::string& friendId, int64_t uid, const std::string& farmInfo,
                                       const std::string& farmName, bool useCoupon, bool secret,
                                       const std::string& pin)
{
    // The request takes the coupon choice as a number, so true becomes 1 and false 0. The secret
    // flag stays a bool and goes along with its pin.
    request().requestFarmStay(friendId, uid, farmInfo, farmName, useCoupon ? 1 : 0, secret, pin);
}
// Addresses the stay by its uid alone, without the friend's id that requestFarmStay needs.
void UserStateManager::requestSecretFarmStay(int64_t uid, bool secret, const std::string& pin,
                                             const std::string& mode)
{
    request().secretFarmStay(uid, secret, pin, mode);
}
// Accepting also sends the map info, which rejecting a stay doesn't need.
void UserStateManager::acceptFarmStay(int64_t uid, const std::string& mapInfo)
{
    request().acceptFarmStay(uid, mapInfo);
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
void UserStateManager::requestRegiMarketItem(int objectId, int64_t value, float ratio, float quantity,
                                             int panel, const std::string& pin)
{
    // The value is a 64-bit integer, but ratio and quantity are floats, which hold whole numbers
    // exactly only up to 16,777,216.
    request().requestRegiMarketItem(objectId, value, ratio, quantity, panel, pin);
}
void UserStateManager::requestGetMakrketItem(const std::string& userId, bool unnoticed)
{
    request().requestGetMakrketItem(userId, unnoticed);
}
void UserStateManager::requestGetMarketPlace(const std::string& userId)
{
    request().requestGetMarketPlace(userId);
}
void UserStateManager::requestGetMarketSearch(const std::string& userId, int objectId, int paid)
{
    request().requestGetMarketSearch(userId, objectId, paid);
}
// The listing is passed on as a raw pointer and isn't kept here. The same goes for
// requestCancelMakrketItem and requestBuyMakrketItem.
void UserStateManager::requestGetMarketSeller(const std::string& userId, MarketItemdata* listing)
{
    request().requestGetMarketSeller(userId, listing);
}
void UserStateManager::requestBuyMarketSearchTicket(const std::string& userId)
{
    request().requestBuyMarketSearchTicket(userId);
}
void UserStateManager::requestCancelMakrketItem(MarketItemdata* listing)
{
    request().requestCancelMakrketItem(listing);
}
// Listing, object, quantity and place are all ints, so only their order protects them from being
// mixed up. The seller's id is 64 bits wide.
void UserStateManager::requestBuyMakrketItem(int listingId, const std::string& friendName, int objectId,
                                             int quantity, int place, const std::string& pin,
                                             int64_t sellerId, MarketItemdata* listing)
{
    request().requestBuyMakrketItem(listingId, friendName, objectId, quantity, place, pin, sellerId, listing);
}
// The listing id is a text here, although requestBuyMakrketItem takes it as an int.
void UserStateManager::requestInviteMarket(const std::string& listingId, const std::string& invitedId)
{
    request().requestInviteMarket(listingId, invitedId);
}
void UserStateManager::requestAddMarketSlot(const std::string& userId, int slot)
{
    request().requestAddMarketSlot(userId, slot);
}

// --- Coupons
void UserStateManager::requestSetCouponList(int objectId, int64_t couponId, int type)
{
    request().requestSetCouponList(objectId, couponId, type);
}
void UserStateManager::requestBuyCoupon(int objectId, int type)
{
    request().requestBuyCoupon(objectId, type);
}
// Deleting names the coupon by its 64-bit id and gives a count. requestBuyCoupon has no coupon id
// and sends only the object and the type.
void UserStateManager::requestDelCoupon(int objectId, int64_t couponId, int count)
{
    request().requestDelCoupon(objectId, couponId, count);
}
void UserStateManager::requestShowCoupon() { request().requestShowCoupon(); }

// --- Shop
void UserStateManager::requestSetReviewReward() { request().requestSetReviewReward(); }
void UserStateManager::requestFreeSeed() { request().requestFreeSeed(); }
void UserStateManager::requestFreeVideo() { request().requestFreeVideo(); }
void UserStateManager::requestExchangeItem(int objectId) { request().requestExchangeItem(objectId); }
void UserStateManager::requestGetRandomBoxList() { request().requestGetRandomBoxList(); }
void UserStateManager::requestBuyRandombox(int boxId) { request().requestBuyRandombox(boxId); }
// Unlike requestBuyRandombox, this takes a count, a discount and a callback that receives a bool.
void UserStateManager::requestBuyRandombox_EXT(int boxId, int count, int discount, Call<bool> answered)
{
    // The callback is moved into the request, so it mustn't be used after this line.
    request().requestBuyRandombox_EXT(boxId, count, discount, std::move(answered));
}
void UserStateManager::requestGetPackageList() { request().requestGetPackageList(); }
// The currency is a plain int here, not the Currency type of the local purchases, and it is passed
// on without decoding.
void UserStateManager::requestBuyPackage(int currency, int packageId, int packageObjectId,
                                         const std::string& packageName, Call<bool> answered)
{
    request().requestBuyPackage(currency, packageId, packageObjectId, packageName, std::move(answered));
}
void UserStateManager::requestGetVipRandomBoxList() { request().requestGetVipRandomBoxList(); }
void UserStateManager::requestBuyVipRandombox(int boxId) { request().requestBuyVipRandombox(boxId); }
// Takes the same arguments as requestBuyRandombox_EXT but uses the VIP request, so a box id has to
// come from the matching list.
void UserStateManager::requestBuyVipRandombox_EXT(int boxId, int count, int discount, Call<bool> answered)
{
    request().requestBuyVipRandombox_EXT(boxId, count, discount, std::move(answered));
}
void UserStateManager::requestBuyVipShop(int itemId) { request().requestBuyVipShop(itemId); }
// The whole item goes along as a dictionary, so its keys must already be those that the request
// expects.
void UserStateManager::requestBuyTradeItem(Dictionary* item, Call<bool> answered)
{
    request().requestBuyTradeItem(item, std::move(answered));
}

// --- Cooking
void UserStateManager::requestbuyStuff(Dictionary* item, Array* questRecords)
{
    // The quest records travel with the purchase in one request. The other cooking calls do the
    // same, so the caller collects the records beforehand and needn't send them through
    // requestQuestInfo.
    request().requestbuyStuff(item, questRecords);
}
void UserStateManager::requestbuyRecipe(Dictionary* item, Array* questRecords)
{
    request().requestbuyRecipe(item, questRecords);
}
void UserStateManager::requestrequestCook(Dictionary* entry, Array* questRecords)
{
    request().requestrequestCook(entry, questRecords);
}
// Has the same parameters as requestrequestCook. Only the choice of method tells the server that
// the dish is to be cooked instantly.
void UserStateManager::requestinstantCook(Dictionary* entry, Array* questRecords)
{
    request().requestinstantCook(entry, questRecords);
}
// Finishing names the dish by the 64-bit uid of the cooking as well as by the text in cook.
// Villagers and quest records are both arrays, so their order matters.
void UserStateManager::requestcompletecook(int64_t cookUid, const std::string& cook, Array* villagers,
                                           Array* questRecords)
{
    request().requestcompletecook(cookUid, cook, villagers, questRecords);
}

// --- House
void UserStateManager::requestbuyHomeTheme(Dictionary* params, Array* questRecords)
{
    request().requestbuyHomeTheme(params, questRecords);
}
// Takes the same two arguments as requestbuyHomeTheme. Changing to a theme and buying one are
// separate requests, and neither updates the house or its eco points here.
void UserStateManager::requestchangeHomeTheme(Dictionary* params, Array* questRecords)
{
    request().requestchangeHomeTheme(params, questRecords);
}
