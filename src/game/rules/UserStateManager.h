/*
 * Turns what the player does in the town and its windows into changed records, a changed HUD and
 * messages to the server. An object action takes the TillhavenObject concerned, changes its MapObj
 * record, books costs and gains, and pushes an entry on queue_. The fire methods are for the
 * moments when queued entries have to go out before something else does. Other actions, such as
 * reviving a crop, are sent directly through request_. The bodies are split by subject: placing
 * and storing in one source, growing and harvesting in another, with queue_ and request_ shared
 * between them.
 */
#pragma once

#include <functional>
#include <memory>

#include "data/Prelude.h"
#include "ui/dialogs/ITHAlertView.h"
#include "ui/dialogs/NPCViewDelegate.h"

// Names are enough here because the header only handles these types through pointers, references
// and smart pointers. A source that calls their methods has to include the full definitions.
class GameRequest;
class MapObj;
class MarketItemdata;
class QueingManager;
class QuestManager;
class THArticle;
class TillhavenObject;
// A function declaration may take an incomplete type by value, so payAt compiles with this alone.
// Sources that define or call payAt need the whole struct.
struct Price;

// The rules for all actions of the player. An action changes the records and the HUD at once, then queues or
// sends its request.
class UserStateManager : public Object, public NPCViewDelegate, public ITHAlertView {
public:
    UserStateManager();
    // Has to be defined in a source that sees all of GameRequest: a unique_ptr can't delete an
    // incomplete type, so defaulting the destructor here would not compile for the files that
    // include only this header.
    ~UserStateManager() override;
    GameRequest* getGameRequest() const;
    QuestManager* getQuestManager() const;
    // Lends the raw pointer while queue_ keeps its reference, so a caller must not delete it.
    QueingManager* getQueue() const { return queue_.get(); }
    void setUiLayer();

    // --- Currencies, experience and level: refresh the HUD and windows from the records
    void updateUserGold();
    void updateUserCash();
    void updateUserHeart();
    void updateUserExp();
    void updateUserEco();
    void updateTodayCount();
    void updateUserLevel(int level, bool fromServer);
    void updateTrainQuestState(int oldLevel, int newLevel);
    void openCashShop();
    void npcBtnSelected() override;
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;
    void sendUnlockAchievement(int) {}

    // --- Objects on the field. A bulk action sends one request for all objects, so `inBulk` only changes the
    // records. A harvest returns false and changes nothing when the tables lack the product.
    void seedToEmptyField(TillhavenObject* field);
    // In bulk the crop starts to grow and the HUD's experience is refreshed, but no experience is
    // added and nothing is queued. The bulk caller has to see to both for the whole group.
    void waterToCrop(TillhavenObject* object, bool inBulk);
    // Hands its result over in the record's isGoodCrop flag. harvestCrop calls it before it works
    // out the amount and the experience.
    void harvestGoodCropRatio(MapObj* crop);
    bool harvestCrop(TillhavenObject* object, bool inBulk);
    void cleaningCrop(TillhavenObject* object, bool inBulk);
    // Changes nothing in the crop's record; it only sends a request, and only while the player has
    // revives left.
    void reviveCrop(TillhavenObject* object);
    // Differs from waterToCrop in bulk: it doesn't even refresh the experience in the HUD.
    void waterToTree(TillhavenObject* object, bool inBulk);
    bool harvestTree(TillhavenObject* object, bool inBulk);
    // Starts the production and takes its ingredients from the inventory. There is no result to
    // report a shortage, so the check for enough food belongs before the call.
    void generateItem(TillhavenObject* object);
    bool harvestItem(TillhavenObject* object, bool inBulk);
    // Has no result, unlike the other harvests. A vault may yield gold, cash or hearts, for which
    // there is no product to look up, so a missing product doesn't stop the harvest.
    void harvestVaultItem(TillhavenObject* object, bool inBulk);
    void cleaningItem(TillhavenObject* object, bool inBulk);
    // Covers two cases, an unfinished building and a running production, each with its own cash
    // price. It sends the queued field actions before its own request.
    void completeNow(TillhavenObject* object);
    // Confirms a move: the record must already hold the new location, from which the object's
    // position on the screen is worked out.
    void editFieldItemPosition(TillhavenObject* object);
    // The gold is what the player receives. With 0 nothing is credited, yet the object still
    // leaves the town and the sale is still queued.
    void sellFieldItem(TillhavenObject* object, int gold);
    // Stores the object without asking whether there is room, so the caller must have asked. The
    // bulk methods that go through storeIfRoom do ask.
    void addItemToStorage(TillhavenObject* object);
    // Takes all tiles whatever the kind; the kind only selects the message shown when there are
    // none.
    void moveFieldtileToStorage(int kind);
    void moveFieldItemToStorage(int kind);
    // The kind is one that idleKind returns, not simply an object type: otFactory stands for idle
    // sheds as well as idle factories.
    void moveProductionItemToStorage(int kind);
    // Covers tiles too, unlike moveFieldItemToStorage, which leaves them out.
    void moveAllFieldItemToStorage();
    void moveAllProductionItemToStorage();
    // Charges the first currency that has a price and that the player can pay, then offers another
    // copy or ends the edit mode.
    void addItemFromShop(TillhavenObject* object);
    // Also handles objects that don't come from the storage; for those it neither queues an
    // install nor takes anything from a stack.
    void installItemFromStorage(TillhavenObject* object);
    void fireSowing();
    void fireInstall();
    // completeNow calls this before its own request, so that the start of a production isn't still
    // waiting in the queue when its end is sent. A new request that depends on queued field
    // actions needs the same order.
    void fireFieldAction();
    void fireEdit();
    void fireAll();
    bool hasAction() const;
    void resetAllActions();

    // --- The town as a whole, and sales
    void extendMap(MapObj* extension);
    void upgradeMyHouse(TILLHAVEN_CASH_TYPE currency);
    void upgradeSizeMyHouse(TILLHAVEN_CASH_TYPE currency);
    // Takes no currency because the choice made in upgradeSizeMyHouse waits in houseCurrency_
    // until the preview is confirmed.
    void upgradeSizeMyHouseOK();
    void upgradeSizeMyHouseCancel();
    void changeBackground(MapObj* background, int mode);
    void changeTownTile(MapObj* tile, int mode);
    void upgradeFactory(MapObj* factory, bool payWithGold);
    void sellInvenItem(MapObj* item, int count);
    void sellStorageItem(MapObj* item, int value);

    // --- Login and towns
    void loginToGameSVR(const std::string& host, const std::string& platformId, const std::string& token);
    void requestGuestID(const std::string& host);
    void getAuthUsersInfo(const std::string& checkedId);
    void getPolicyAgreement(const std::string& host);
    void sendDeviceToken(const std::string& token);
    void setUnRegister(const std::string& platformId);
    void setIdpUnRegister(const std::string& platformId, const std::string& userId);
    void setLogout();
    void requestSetLanguage(const std::string& code);
    void getRecentData(bool showLoading);
    void getRecentTime();
    void getFriendTown(const std::string& userId);
    void openMultiTown(int townObjectId, bool payWithCash);
    void showMultiTown(LOADTOWN_ACTION action);
    void dailyEventRequest();
    void sendRecover(Array* records, Array* products);
    // The uid is 64 bits wide, here and in the other methods that take one. Passing it through an
    // int on the way would cut it off without an error.
    void sendLAndMarkMixRequest(int64_t landmarkUid, MapObj* material, int count);
    void onceRequest(int kind, Dictionary* data);

    // --- Store
    void requestParam();
    void sendBuyBegin(const std::string& productId, const std::string& friendId,
                      const std::string& friendName);
    void sendGetAndTid(const std::string& orderId);
    void sendBuyCash(const std::string& purchase, const std::string& currencyCode,
                     const std::string& payCountry, bool consumed, int number,
                     const std::string& transactionId);
    void sendBuyCashConsume(const std::string& orderId, const std::string& transactionId,
                            const std::string& kind);
    void sendBackEndBuy(const std::string& purchase, const std::string& currencyCode,
                        const std::string& payCountry, bool consumed, int number,
                        const std::string& transactionId);
    void sendBuyCancel(const std::string& transactionId);
    void BillingError() {}

    // --- Villagers and quests
    void villagerOnOff();
    // Sends the player's answer (button 1 or 2) to a villager's wish. The caller has already given the
    // reward.
    void villagerActionRequest(Dictionary* action, Array* all, Array* current, int button,
                               const std::string& badCount, int rewardCount);
    void villagerActListRequest(Array* all, Array* current, const std::string& badCount,
                                const std::string& seconds);
    // The letter is the kind of reward: "H" hearts, "G" gold, "C" cash, "I" or "P" an object, else
    // experience.
    void visitGetHeart(const std::string& villager, const std::string& letter, int count);
    void rewardVillagerTouch(const std::string& villager, int touches, const std::string& letter, int count);
    void sendVillagerBuyCloth(const std::string& cloth);
    void sendVillagerChangeCloth(const std::string& villager, const std::string& cloth);
    void sendVillagerSellCloth(const std::string& cloth);
    void requestQuest() {}  // no request needed: other replies contain the quests
    void requestQuestInfo(Array* articles);
    void setQuestData(Array* quests, bool answersReport = false);
    void rewardQuest(int quest);
    void rewardWeeklyQuest(int quest, int next);
    void setCinemaView(int quest);
    void setQuestMark(int quest, QUEST_MARK mark);
    void setWeeklyBadge(int quest, QUEST_MARK mark);
    bool cashPass(THArticle* task);  // completes a task for cash; then blocked until setCanCashPass(true)
    void setCanCashPass(bool can) { canCashPass_ = can; }
    void requestAttendStatus();
    void requestAttendReward();
    void requestOpenTrainQuestSlot(int slot);
    void requestTrainQuestReward(int64_t train, int slot, int reward);
    void requestTrainQuestArticle(int64_t train, int slot, int article, bool useSeed);
    void requestTrainQuestComplete(int64_t train, int passSeed, int slot);

    // --- Social
    void requestGetMsgCenterData(int page);
    void requestDeleteMsgCenterData(int message, const std::string& type);
    void requestGetGuestBookData(int post);
    void requestWriteGuestBookData(const std::string& text, bool secret);
    void requestModifyGuestBookData(const std::string& text, int post);
    void requestDeleteGuestBookDataAll();
    void requestDeleteGuestBookData(const std::string& post);
    void requestAddNotice(const std::string& text);
    void requestDelNotice(const std::string& post);
    void requestChkGuestBook();
    void requestSendGift(const std::string& friendId, const std::string& friendName, int itemId,
                         const std::string& itemType);
    void requestGetGiftList(int page);
    void requestCashGiftList(int page);
    void requestAcceptcouple(const std::string& friendId);
    void requestSetMakeCouple(const std::string& friendId);
    void requestCancelCouple(const std::string& friendId, const std::string& friendName,
                             COUPLE_TOWN_REQUEST_TYPE kind);
    void requestSeeCoupleNoti(const std::string& noticeId);
    void requestgetCoupleInfo(int page);

    // --- Farm stays and market
    void requestFarmStay(const std::string& friendId, int64_t uid, const std::string& farmInfo,
                         const std::string& farmName, bool useCoupon, bool secret, const std::string& pin);
    void acceptFarmStay(int64_t uid, const std::string& mapInfo);
    void rejectFarmStay(int64_t uid);
    void requestSecretFarmStay(int64_t uid, bool secret, const std::string& pin, const std::string& mode);
    void requestFarmStayInviteList(int objectId);
    void sendFarmStayInvitedId(const std::string& friendId);
    void requestRegiMarketItem(int objectId, int64_t value, float ratio, float quantity, int panel,
                               const std::string& pin);
    void requestGetMakrketItem(const std::string& userId, bool unnoticed = false);
    void requestGetMarketPlace(const std::string& userId);
    void requestGetMarketSearch(const std::string& userId, int objectId, int paid);
    void requestGetMarketSeller(const std::string& userId, MarketItemdata* listing);
    void requestBuyMarketSearchTicket(const std::string& userId);
    void requestCancelMakrketItem(MarketItemdata* listing);
    // objectId, quantity and place are neighbouring ints, so swapped arguments still compile.
    // Check the order at each call.
    void requestBuyMakrketItem(int listingId, const std::string& friendName, int objectId, int quantity,
                               int place, const std::string& pin, int64_t sellerId, MarketItemdata* listing);
    void requestInviteMarket(const std::string& listingId, const std::string& invitedId);
    void requestAddMarketSlot(const std::string& userId, int slot);
    void requestSetCouponList(int objectId, int64_t couponId, int type);
    void requestBuyCoupon(int objectId, int type);
    void requestDelCoupon(int objectId, int64_t couponId, int count);
    void requestShowCoupon();

    // --- Shops, cooking and house
    void requestSetReviewReward();
    void requestFreeSeed();
    void requestFreeVideo();
    void requestExchangeItem(int objectId);
    void requestGetRandomBoxList();
    void requestBuyRandombox(int boxId);
    // The callback may be left out, so whoever reports the answer has to allow for an empty one.
    void requestBuyRandombox_EXT(int boxId, int count, int discount, Call<bool> answered = {});
    void requestGetPackageList();
    void requestBuyPackage(int currency, int packageId, int packageObjectId, const std::string& packageName,
                           Call<bool> answered = {});
    void requestGetVipRandomBoxList();
    void requestBuyVipRandombox(int boxId);
    void requestBuyVipRandombox_EXT(int boxId, int count, int discount, Call<bool> answered = {});
    void requestBuyVipShop(int itemId);
    void requestBuyTradeItem(Dictionary* item, Call<bool> answered = {});
    void requestbuyStuff(Dictionary* item, Array* questRecords);
    void requestbuyRecipe(Dictionary* item, Array* questRecords);
    void requestrequestCook(Dictionary* entry, Array* questRecords);
    void requestinstantCook(Dictionary* entry, Array* questRecords);
    void requestcompletecook(int64_t cookUid, const std::string& cook, Array* villagers, Array* questRecords);
    void requestbuyHomeTheme(Dictionary* params, Array* questRecords);
    void requestchangeHomeTheme(Dictionary* params, Array* questRecords);

private:
    // Dereferences without a test, so request_ must be set before an action uses it. A const
    // method can still send, because the constness of a unique_ptr doesn't extend to what it
    // points to.
    GameRequest& request() const { return *request_; }
    // Pays, and shows the amount floating over the object.
    static void payAt(TillhavenObject* object, Price price);
    // Takes the experience as a parameter because its source depends on the action: watering and
    // cleaning read a fixed value from the record, while a harvest has it calculated.
    void addExpAndQueue(const MapObj* record, FIELD_ACTION action, int experience);
    // Queues the change, removes the object from the town and books it in the storage, but leaves
    // the HUD alone. That way storeAll can store many objects and call showChangedTown once.
    void putInStorage(TillhavenObject* object);
    bool takeFromStorage(const MapObj* record);  // returns whether the stack has more objects
    // Works on all or nothing: if one of the objects found has no room, none is stored and a
    // notice appears. The result is true in that case too, since something was found.
    bool storeIfRoom(const std::function<bool(const MapObj*)>& wanted);
    // The vector's references keep the objects alive while they are taken off the field one by
    // one. The definition calls this type PlacedObjects, and the two must remain the same type.
    void storeAll(const std::vector<Ref<TillhavenObject>>& objects);
    // Pass true if a tile may be among the changes, since the tile layer is refreshed only then.
    void showChangedTown(bool tilesChanged);
    bool raiseHouseTo(int level, TILLHAVEN_CASH_TYPE currency);

    std::unique_ptr<GameRequest> request_;
    Ref<QueingManager> queue_;
    // The currency chosen for a larger house, until the player confirms its preview.
    TILLHAVEN_CASH_TYPE houseCurrency_ = 0;
    // Starts open, so the first cashPass needs no earlier call of setCanCashPass.
    bool canCashPass_ = true;
};
