/*
 * Offers the game's acts towards its server as plain functions, grouped by subject. The class
 * holds no data of its own: players, towns, quests and pending requests live in the shared
 * managers. In the field and login groups a call builds an Act, fills in its parameters and passes
 * it on, and the function returns before the reply has been handled. What the reply changes is
 * therefore the work of the receiver, and callers must not expect new data right after a call.
 */
#pragma once

#include <string>

#include "data/Prelude.h"

// Only pointers to these classes appear below, so their headers are not needed here.
class MapObj;
class MarketItemdata;
class QuestManager;
class TillhavenObject;

// The requests to the game server, with one function for each act. The act's reply handler gets the reply.
class GameRequest {
public:
    QuestManager* getQuestManager() const;
    // Each call draws a new id. It is not the id of a request that was built earlier.
    std::string getRequestId() const;
    // Follows the phone's language, not the one sent with requestSetLanguage(). A phone language
    // other than Korean or Chinese gives "en".
    std::string getCurrentLanguage() const;  // "ko", "zh" or "en"

    // --- Login, towns and the account (GameRequestLogin.cpp)
    void loginToGameSVR(const std::string& url, const std::string& device, const std::string& appid,
                        const std::string& macaddr, const std::string& osver, const std::string& kakaoID,
                        const std::string& token, const std::string& gcVer, const std::string& telecom,
                        const std::string& country, const std::string& devKey, const std::string& network);
    // Sends nothing while the stored user id is empty, so it has to follow the login.
    void sendDeviceToken(const std::string& token);
    // Sends neither user id nor token, so it can be asked before the login.
    void getPolicyAgreement(const std::string& url);
    // The request carries no parameters. The receiver is matched to it by the act's name and id.
    void requestGuestID(const std::string& url);
    // The currency goes out as "ordTp": "C" for cash, otherwise "G".
    void openMultiTown(int townObjectId, bool payWithCash);
    // Asks for the town on screen. `action` is kept by the receiver and is not sent to the server.
    void showMultiTown(LOADTOWN_ACTION action);
    // Asks for the player's first town, whichever town is on screen, and lets the quests in the
    // reply replace the client's list.
    void getRecentData(bool showLoading);
    // The same request as getRecentData(), but with the receiver in time mode and without
    // replacing the quest list.
    void getRecentTime();
    void getMissedCounters();
    // Sends the current user id next to `checkedId`. The receiver keeps `checkedId` too, for use
    // when the reply arrives.
    void requestAuthUsersInfo(const std::string& checkedId);
    // The records are worked out locally and returned at once, before the server has answered the
    // visit.
    Ref<Array> getFriendTown(const std::string& friendId);  // returns the quest records of the visit, or null
    // Resets the request manager right after sending, so requests that must still reach the server
    // have to be sent earlier.
    void setLogOut();
    // Differs from requestUnRegister() only in the user id, which the caller gives here and the
    // store gives there.
    void requestIdpUnRegister(const std::string& kakaoID, const std::string& userId);
    void requestUnRegister(const std::string& kakaoID);
    void requestSetLanguage(const std::string& code);

    // --- The actions queued by QueingManager (GameRequestField.cpp)
    void sendFAction(const Array* entries);
    // Shows the waiting indicator at once only during the tutorial.
    void sendSowData(const Array* entries);
    // Sends copies of the entries. `bulkStored` goes out as the flag "atoncestored", "Y" or "N".
    void sendFEdit(const Array* entries, bool bulkStored);
    // All entries are sent, but only those whose "where" is "I" count for quests.
    void sendSellItem(const Array* entries);
    // kInstallFromStorage is sent as "putItems", and any other action as "buyItems". Only
    // kInstallFromShop counts as buying for quests.
    void sendInstall(const Array* entries, FIELD_ACTION action);

    // --- Single objects, the town and actions on everything at once (GameRequestTown.cpp)
    void completeNow(MapObj* object);
    void continueNow(MapObj* object);
    void doAtOnce(int onceType, const Dictionary* data);
    void doAtOnceFarmStay(int onceType, const Dictionary* data);
    void doAtOnceHeart(int onceType, const Dictionary* data);
    void doAtOnceCrop(int onceType, const Dictionary* data);
    void sendRevive(TillhavenObject* crop, const std::string& friendId);
    void visitGetHeart(const Dictionary* object, const std::string& friendId);
    void rewardVillagerTouch(const std::string& villager, int touches);
    void upgradeHome(MapObj* house, int level, TILLHAVEN_CASH_TYPE currency);
    // `mode` is the menu mode, which tells whether it was bought in the shop.
    void changeBackground(MapObj* background, int mode);
    void changeTownTile(MapObj* tile, int mode);
    void mapExpand(MapObj* extension);
    void upgradeFactory(MapObj* landmark, bool payWithGold, int level);
    void sendLAndMarkMixRequest(int64_t landmarkId, MapObj* material, int quantity);
    void sendRecover(const Array* objects, const Array* products);

    // --- The phone's store (GameRequestStore.cpp). `purchase`: the store's record, a JSON text.
    void requestBillParam();
    void sendBuyBegin(const std::string& productId, const std::string& friendId,
                      const std::string& friendName);
    void sendBuyCash(const std::string& purchase, const std::string& currencyCode,
                     const std::string& payCountry, bool consumed, int, const std::string& transactionId);
    void sendBackEndBuy(const std::string& purchase, const std::string& currencyCode,
                        const std::string& payCountry, bool consumed, int, const std::string& transactionId);
    void sendBuyCashConsume(const std::string& orderId, const std::string& transactionId,
                            const std::string& kind);
    void sendBuyCancel(const std::string& transactionId);
    void sendGetAndTid(const std::string& orderId);
    void sendGiftDelivery(const Dictionary* purchase);

    // --- Shops, coupons, gifts and events (GameRequestShop.cpp)
    void requestBuyTradeItem(Dictionary* item, Call<bool> answered = {});
    void requestExchangeItem(int objectId);
    void requestGetRandomBoxList();
    void requestBuyRandombox(int boxId);
    // `answered` has the type that Act::undoneBy() takes, a callback told whether the server has
    // accepted the act.
    void requestBuyRandombox_EXT(int boxId, int count, int discount, Call<bool> answered = {});
    void requestGetVipRandomBoxList();
    void requestBuyVipRandombox(int boxId);
    void requestBuyVipShop(int itemId);
    void requestBuyVipRandombox_EXT(int boxId, int count, int discount, Call<bool> answered = {});
    void requestGetPackageList();
    void requestBuyPackage(int currency, int packageId, int packageObjectId, const std::string& packageName,
                           Call<bool> answered = {});
    void requestSetCouponList(int objectId, int64_t couponId, OBJECT_TYPE type);
    void requestDelCoupon(int objectId, int64_t couponId, int count);
    void requestBuyCoupon(int objectId, OBJECT_TYPE type);
    void requestShowCoupon();
    void requestFreeVideo();
    void requestFreeSeed();
    void getCashGiftList(int page);
    void requestSendGift(const std::string& friendId, const std::string& friendName, int itemId,
                         const std::string& itemType);
    void requestGetGiftList(int page);
    // Both functions add parameters to the caller's dictionary.
    void requestbuyHomeTheme(Dictionary* params, const Array* questRecords);
    void requestchangeHomeTheme(Dictionary* params, const Array* questRecords);
    void requestSetReviewReward();
    void requestDaily();
    int requestAttendStatus();
    int requestAttendReward();

    // --- Quests, villagers and trains (GameRequestQuest.cpp)
    void sendQuestArticle(const Array* records);
    void sendQuestComplete(int questId);
    void sendWeeklyQuestComplete(int questId, int nextId);
    void sendQuestPass(int questId, int task);
    void setQuestView(int questId);
    void setQuestMark(int questId, int status);
    void setWeeklyBadge(int questId, int status);
    void sendVillOnOff();
    void sendVilActList(const Dictionary* actions);
    void sendVilActResult(const Dictionary* result);
    void sendbuyCloth(const std::string& clothId);
    void sendChangeCloth(const std::string& villager, const std::string& clothId);
    void sendSellCloth(const std::string& clothId);
    void requestTrainQuestComplete(int64_t trainId, int passSeed, int slot);
    void requestTrainQuestReward(int64_t trainId, int slot, int reward);
    void requestTrainQuestArticle(int64_t trainId, int slot, int article, bool useSeed);
    void requestOpenTrainQuestSlot(int slot);

    // --- Guest book, messages, farm stays and couples (GameRequestSocial.cpp)
    void getGuestBookData(int lastPostId);
    void sendWriteGuestBook(const std::string& text, bool secret);
    void sendModifyGuestBook(const std::string& text, int postId);
    // Post ids are text here and in the other delete function, but a number in
    // sendModifyGuestBook(), so callers have to convert.
    void delPostNotice(const std::string& postId);
    void sendPostNotice(const std::string& postId);
    void sendDeleteGuestBookAll();
    void sendDeleteGuestBook(const std::string& postId);
    void requestGuestBookReadChk();
    void getMessageCenterData(int lastMessageId);
    void delMessageCenterData(int messageId, const std::string& kind);
    void requestFarmStay(const std::string& friendId, int64_t objectUid, const std::string& farmInfo,
                         const std::string& farmName, int useCoupon, bool secret, const std::string& pin);
    // The stay is named by the 64-bit uid of one object, as in the next two functions.
    // requestFarmStayInviteList() takes an int object id, which several objects can share.
    void acceptFarmStay(int64_t objectUid, const std::string& mapInfo);
    void rejectFarmStay(int64_t objectUid);
    void secretFarmStay(int64_t objectUid, bool secret, const std::string& pin, const std::string& mode);
    void requestFarmStayInviteList(int objectId);
    void sendFarmStayInvitedId(const std::string& invitedId);
    void requestAcceptcouple(const std::string& friendId);
    void requestSetMakeCouple(const std::string& friendId);
    void requestCancelCouple(const std::string& friendId, const std::string& friendName,
                             COUPLE_TOWN_REQUEST_TYPE kind);
    void requestSeeCoupleNoti(const std::string& noticeId);
    void requestgetCoupleInfo(int page);  // 0 loads the first page and opens the couple's window

    // --- Market and restaurant (GameRequestMarket.cpp)
    void requestRegiMarketItem(int objectId, int64_t value, float ratio, float quantity, int panel,
                               const std::string& pin);
    // An unnoticed request keeps the list until the reply, and its failure is no matter.
    void requestGetMakrketItem(const std::string& userId, bool unnoticed = false);
    void requestGetMarketPlace(const std::string& userId);
    void requestGetMarketSearch(const std::string& userId, int objectId, int paid);
    void requestGetMarketSeller(const std::string& userId, MarketItemdata* listing);
    void requestBuyMarketSearchTicket(const std::string& userId);
    void requestAddMarketSlot(const std::string& userId, int slot);
    void requestCancelMakrketItem(MarketItemdata* listing);
    void requestBuyMakrketItem(int listingId, const std::string& friendName, int objectId, int quantity,
                               int place, const std::string& pin, int64_t sellerId, MarketItemdata* listing);
    // The listing's id is text here, while requestBuyMakrketItem() takes it as a number.
    void requestInviteMarket(const std::string& listingId, const std::string& invitedId);
    // This function and the next three take a dictionary they are free to change, while the quest
    // records are read-only. Pass a copy if the original has to stay as it is.
    void requestbuyStuff(Dictionary* item, const Array* questRecords);
    void requestbuyRecipe(Dictionary* item, const Array* questRecords);
    void requestrequestCook(Dictionary* entry, const Array* questRecords);
    void requestinstantCook(Dictionary* entry, const Array* questRecords);
    void requestcompletecook(int64_t cookUid, const std::string& cook, const Array* villagers,
                             const Array* questRecords);
};
