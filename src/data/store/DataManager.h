/*
 * Joins the client's state behind one object: reply handlers store what the server sends, and the
 * rest of the game reads it back. The calls have an order. installDefaultAssets() leads to
 * completeInstallAssets(), which makes the texts available; setKDHost() must precede
 * setUserInfo(), which looks up the player's server in that table; updateTownData() then builds
 * the towns. Several setters write to whichever town is shown, so the town has to be selected
 * before its values are set. Log-out empties the records but leaves what was learnt before login.
 */
#pragma once

#include <memory>
#include <utility>

#include "data/Prelude.h"
#include "data/codes/CookCodes.h"
#include "data/codes/HouseCodes.h"
#include "data/codes/ShopCodes.h"
#include "data/tables/GameDataLoader.h"
#include "data/util/Field.h"
#include "data/util/Masked.h"

// Declarations are enough for the pointers below. The constructor and destructor must stay in the
// .cpp file, though, because std::unique_ptr needs the complete types there to create and delete
// its objects.
class AESUtil;
class AssetManager;
class CouponData;
class DefineStrings;
class FriendItem;
class FriendsData;
class FuncLimit;
class GiftData;
class KDSettings;
class LocaleLanguageManager;
class MessageData;
class FarmStayInfo;
class ReviveData;
class SecretFarmStayInfo;
class THRandomBoxReward;
class TrainInfo;
class UserData;
class VilClothData;
class VilClothDataManager;

// The client's data: the player's record, the town on screen, the server's lists and the game's tables.
// Windows, rules and reply handlers read and change the player's state only through this class.
//
// own_ is the player's record. shown_ is the record of the town on screen: own_, or during a visit the record
// of the visited player. Town operations work on the current town of shown_.
//
// A returned pointer belongs to this class and may be null; a returned Ref belongs to the caller. A missing
// text is returned as an empty one.
class DataManager {
public:
    static DataManager* shareInstance();
    // Releases the shared locale manager, to which locale_ is just a plain pointer.
    virtual ~DataManager();

    // --- Values that stay when a window closes, until the game ends
    FIELD(int, AgoBgId, 0);  // the town's background and field before a preview
    FIELD(int, AgoFieldId, 0);
    FIELD(bool, IsTooltip, false);
    FIELD(bool, IsReEntrance, false);    // a returning player, who can't name a recommender
    FIELD(bool, CheckInventory, false);  // ask the store for unconsumed purchases
    FIELD(std::string, orderID);         // the purchase in progress
    // The constructor sets this at once, so the null default isn't seen by callers unless someone
    // stores null again, which initGameData() wouldn't survive.
    FIELD(VilClothDataManager*, VilClothManager, nullptr);
    FIELD(bool, RemainMarketSlot, false);
    FIELD(int, RegiMarketLimit, 3);  // the most listings and searches at a time
    FIELD(int, MarkeSearchLimit, 5);
    FIELD(int, RegiSlot, -1);  // the market slot being listed
    FIELD(bool, checkNOTOpenedWebview, true);
    FIELD(std::string, NativeParam);
    FIELD(std::string, Password);  // PINs being entered: market, secret farm stay
    FIELD(std::string, FarmStayPassword);
    FIELD(SHOPSORT_ENUM, ShopSortType, ShopSort::kAsLoaded);
    FIELD(SHOPSORT_ENUM, StorageSortType, ShopSort::kAsLoaded);
    FIELD(bool, IsNextRequestCouple, false);
    FIELD(bool, IsCookingAni, false);
    FIELD(int, ReceivedProposeCount, 0);
    FIELD(int64_t, MarketPlaceMakeTime, 0);
    FIELD(int64_t, MarketPlaceExpireTime, 0);
    FIELD(int64_t, MarketSearchMakeTime, 0);
    FIELD(int64_t, MarketSearchExpireTime, 0);
    FIELD(int64_t, MarketSearchNextTime, 0);
    FIELD(int64_t, MarketLastSearchTime, 0);
    FIELD(int, MarketSearchType, 0);
    FIELD(int, DefaultMarketSearchInterval, 3600);
    FIELD(int, DefaultMarketSearchTime, 180);
    FIELD(int, DefaultMarketSearchSEED, 2);
    FIELD(bool, MarketSearchExpired, false);
    FIELD(INENTORY_TAB, inventoryTabType, InventoryTab::kGoods);
    FIELD(COOKSORT_ENUM, CookSortType, CookSort::kNone);
    FIELD(COOKING_TAB_TYPE, CookMenuTab, CookTab::kDishes);
    FIELD(COOKING_NATIONAL_TYPE, CookNationalType, Cuisine::kAll);
    FIELD(LASTOPENSHOP_TYPE, LastOpenshop, LastShop::kMain);
    FIELD(int64_t, RecommendRefreshTime, 0);
    FIELD(INVENTORY_SUBTAB_TYPE, InventorySelectedType, GoodsFilter::kAll);
    // Copied from the record on screen by updateTownData(), but not during a visit, so it goes on
    // giving the player's own count while another town is shown.
    FIELD(int, MyTownCountForGift, 0);
    FIELD(std::string, ChangeIdp);
    FIELD(bool, ShowReviewPopup, false);
    FIELD(bool, AuthViewPopup, false);
    // The answer of the latest unionMember() call. It doesn't turn false by itself when the
    // membership runs out.
    FIELD(bool, IsUnionMember, false);
    // 0 or less means no membership. It is compared with the server's clock, not the device's.
    FIELD(int64_t, UnionExpireTime, 0);  // seconds

public:
    // --- Life cycle
    // Unpacks the game's files on the first run, then calls completeInstallAssets.
    void installDefaultAssets();
    // Also called directly when the files are already installed and the first run is finished.
    // Before it has run, locale_ is null.
    void completeInstallAssets();
    // Replaces the FuncLimit object and the locale manager, so pointers taken from getLimit() or
    // getLocaleManager() before this call must not be used after it.
    void initGameData();  // after login: reloads limits, texts and tables
    // Stops an unpacking that may still be running.
    void enterBackground();
    // The player's records are emptied in place, while the friend and message lists are dropped
    // and made anew when next needed. Texts are gone as well until completeInstallAssets() runs
    // again.
    void reset();  // log-out: forgets the player, keeps hosts, versions and tokens
    // Fetch it for each use: resetLimit() deletes the object and makes another.
    FuncLimit* getLimit() const { return limit_.get(); }
    void resetLimit();

    // --- Loading and switching towns
    // Parses the login's reply; false when required keys are missing.
    bool setUserInfo(const Dictionary* user);
    // Refreshes the player's record without emptying it first, and brings the player's town on
    // screen. It returns false for null alone, so missing keys aren't reported.
    bool setRecentTownData(const Dictionary* user);
    // Stores the reply in the visitor record and shows it; the player's own record isn't touched.
    // updateTownData() has to follow before the towns can be used.
    void updateFriendTown(const Dictionary* user);
    // Shows the built-in neighbour's town, or the player's if the neighbour's file is missing.
    void updateZarerTown();
    // The visited record isn't deleted; the next visit empties and reuses it. Before login there
    // is no record to show, and shown_ becomes null.
    void loadMyTown();
    // Does nothing while no town is selected.
    void updateTownData();  // builds the towns from the latest reply
    // Goes home first, so the new town is added to the player and not to the neighbour being
    // visited. False without a player's record.
    bool setNewTownData(const Dictionary* data);
    void initTown();
    // True implies that own_ exists. setUserHeart(), setUserExp() and setDailyCount() rely on this
    // and use own_ without a further test.
    bool isMyTown() const { return shown_ && shown_ == own_.get(); }
    // Null until the first login reply. After that log-out and a new login empty the same object,
    // so the pointer stays valid but its contents change.
    UserData* getMyUserData() const { return own_.get(); }
    bool hasTownData() const;
    bool hasMultiTown() const;
    bool hasMultiTown(int townObjID) const;
    bool setNextTown(int townObjID);
    int getMyTownCount() const;
    bool isDefaultTown() const;
    std::string getTownID() const { return townID_; }
    // The id follows the town on screen. When the player comes home, loadMyTown() calls
    // showDefaultTown(), since the id would otherwise still name a town of the visited player.
    void setTownID(const std::string& id) { townID_ = id; }
    int getTownObjID() const { return townObjID_; }
    void setTownObjID(int id) { townObjID_ = id; }
    std::string getDefaultTownID() const { return defaultTownID_; }
    void setDefaultTownID(const std::string& id) { defaultTownID_ = id; }

    // --- The player
    std::string getUserID() const;  // empty before login
    std::string getUserPic() const;
    void setUserPic(const std::string& url);
    std::string getMyUserName() const;
    // An address taken from the host table, not the name that the login reply carries. It keeps
    // its earlier value when a login fails before the lookup succeeds.
    std::string getUserHost() const { return userHost_; }
    int getMyLevel() const;
    void setUserLevel(const std::string& level);
    int getHouseLevel() const;  // of the town on screen
    // Writes to the town on screen, which may be a neighbour's. Select the town first, or the
    // level lands in the wrong record.
    void setHouseLevel(const std::string& level);
    int getUserGold() const;
    void setUserGold(const std::string& gold);
    // A negative amount spends. The result is held between 0 and kMostGold, so overspending gives
    // 0 and reports nothing; check the balance beforehand.
    void plusUserGold(int amount);
    int getUserCash() const;
    void setUserCash(const std::string& cash);
    // Held between 0 and the largest int.
    void plusUserCash(int amount);
    int getUserHeart() const;  // 0 while the player visits another town
    // Ignored during a visit, as is setUserExp(); gold and cash are accepted whatever town is
    // shown.
    void setUserHeart(const std::string& hearts);
    // Works during a visit too, unlike setUserHeart(). Hearts above getMaxHeartCount() are lost:
    // with a limit of 5000, 4990 plus 20 gives 5000.
    void plusUserHeart(int amount);
    void setUserExp(const std::string& exp);
    // Doesn't raise the level; setUserLevel() does that separately.
    void plusUserExp(int amount);
    // Takes the amount from the game's tables, so initAESGameData() must have loaded them. Each
    // call credits it again, so call it once for a level.
    void setLevelUpBonusCash();  // credits the cash for a new level
    int getUserMarket() const;
    void setUserMarket(const std::string& count);
    int getUserCoupon() const;
    void setUserCoupon(const std::string& count);
    int getDailyCount() const;
    // An empty text is ignored and the old count kept; during a visit nothing is stored.
    void setDailyCount(const std::string& count);
    int getGoodCrop() const;
    void setGoodCrop(int amount);
    // Until setServerTime() has been called the offset is 0, and the device clock decides.
    bool unionMember();  // whether the membership is valid now; getIsUnionMember returns the result later

    // --- The owner of the town on screen
    std::string getFUID() const;
    int getUserLevel() const;
    int64_t getUserExp() const;
    std::string getTownUserName() const;
    std::string getTownUserPic() const;
    std::string getTownWord() const;
    int64_t getTownUserGradeEnd() const;
    int getTownUserTodayCount() const;
    void setTownUserTodayCount(int count);
    void updateBuddyRevivalCount();

    // --- Limits
    // The hour at which the villagers' daily actions start again.
    int getVillActResetTime() const { return villagerHour_; }
    void setVillActResetTime(int hour) { villagerHour_ = hour; }
    int getMaxHeartCount() const { return maxHearts_; }
    // plusUserHeart() applies the limit to the next sum; hearts that are already above a lowered
    // limit stay until then. A limit below 0 counts as 0.
    void setMaxHeartCount(int count) { maxHearts_ = count; }
    int getFarmStayBonusLoop() const { return farmStayLoop_; }
    void setFarmStayBonusLoop(int rounds) { farmStayLoop_ = rounds; }
    int getMaxFrnCount() const { return maxFriends_; }
    void setMaxFrnCount(int count) { maxFriends_ = count; }
    // The limit itself is full: at 150 of 150 the answer is false. It still works when no friends
    // are loaded, because then the reported count alone is used.
    bool canHaveMoreFriend() const;

    // --- Time, versions, hosts, tokens
    void setServerTime(const std::string& seconds);
    // Server time in milliseconds, but exact only to the second, because both clocks are read in
    // whole seconds.
    int64_t getServerTimeByMSec() const;
    // The two overloads differ in their unit: the number is in seconds and converted, the text is
    // already in milliseconds and stored as it is. The number 5 and the text "5000" give the same
    // time.
    void setVilActServerTime(int64_t seconds);
    void setVilActServerTime(const std::string& milliseconds) { villagerActTime_ = toInt64(milliseconds); }
    int64_t getVillActserverTime() const { return villagerActTime_; }
    // Keys that are missing get a fallback too: an empty resource version and "1.0.0" as the
    // minimum.
    void setKDVersion(const Dictionary* versions);  // null sets the app's own version
    std::string getNewestGameVersion() const { return newestVersion_; }
    std::string getMinGameVersion() const { return minVersion_; }
    std::string getCurrentGameVersion() const;
    std::string getCurrentRSCVersion() const { return resourceVersion_; }
    void setCurrentRSCVersion(const std::string& version) { resourceVersion_ = version; }
    int getVersionStatus() const { return versionStatus_; }
    void setVersionStatus(int status) { versionStatus_ = status; }
    // Needed before setUserInfo(), which fails without it. Null is ignored.
    void setKDHost(const Dictionary* hosts);
    // Empty when the name is unknown or no hosts have arrived, so test the result before building
    // an address with it.
    std::string getHostByHostName(const std::string& name) const;
    // Points into the host table, so it must not be kept beyond the next setKDHost().
    Dictionary* getNoticeHost() const;
    // Goes to ServerConfig; this object keeps no copy of the two addresses.
    void setServerInfo(const std::string& gameServer, const std::string& resourceServer);
    // Replaces the whole list, but null keeps the old one. Entries that aren't dictionaries are
    // left out, and so are values that aren't texts.
    void setKDGlobalNotice(const Array* notices);
    Array* getKDGlobalNotice() const { return globalNotices_; }
    std::string getAccessToken() const { return accessToken_; }
    void setAccessToken(const std::string& token);  // an empty token is ignored
    std::string getPushToken() const;               // empty when the server has the token already
    // A new token counts as unregistered even if it equals the old one, so getPushToken() offers
    // it again until setPushTokenRegisterd() is called.
    void setPushToken(const std::string& token);
    // Call this once the server has accepted the token. The token itself is kept; getPushToken()
    // merely stops returning it.
    void setPushTokenRegisterd() { pushTokenRegistered_ = true; }
    std::string getBillAccount() const { return billAccount_; }
    void setBillAccount(const std::string& account) { billAccount_ = account; }
    std::string getParamKey() const { return paramKey_; }
    void setParamKey(const std::string& key) { paramKey_ = key; }
    std::string getFriendSeq() const { return friendSeq_; }  // id of the player whose town is visited
    void setFriendSeq(const std::string& userID) { friendSeq_ = userID; }
    // Builds both addresses from one reply. Null keeps the old ones, while a reply without "url"
    // clears both, and one without "url2" leaves the second empty.
    void setHelpUrl(const Dictionary* support);
    std::string getHelpUrl() const { return helpUrl_; }
    std::string getHelpUrl2() const { return helpUrl2_; }
    // Keeps its own deep copy; null removes the offer.
    void setTapJoyInfoData(const Dictionary* offer);
    Dictionary* getTapJoyInfoData() const { return offerWall_; }
    // Compares the offer's "expireTime", in seconds, with the server's clock, so setServerTime()
    // must have run for an exact answer.
    int getTapJoyTimeRemain() const;  // seconds
    std::string getEncryptWithRandomKey(const std::string& text) const;
    std::string getDecryptWithRandomKey(const std::string& text) const;

    // --- The current town on screen (DataManagerTown.cpp)
    Array* getMapInfo() const;
    Array* getTileInfo() const;
    void addTHObject(Ref<MapObj> object);
    void removeTHObject(const MapObj* object);
    void updateTHObject(Ref<MapObj> object);
    void addTileObject(Ref<MapObj> tile);
    void removeTileObject(const MapObj* tile);
    int getTownSize() const;
    void setMapSize(int size);
    int getTownBgID() const;
    void setTownBgID(int id);
    int getTownTileID() const;
    void setTownTileID(int id);
    std::string getTownTileName() const;  // path of the tile map
    void clearMap();
    bool isEmptyLoc(const MapObj* object) const;
    bool isEmptyMapWithRect(const Rect& rect, bool objects) const;
    void insertMapObject(const MapObj* object);
    void removeMapObject(const MapObj* object);
    bool isEmptyTile(const MapObj* tile) const;
    void insertTile(const MapObj* tile);
    void removeTile(const MapObj* tile);
    std::pair<int, int> getTileType(const MapObj* tile) const;  // shape, quarter turns
    Ref<Array> getWalkList() const;
    Ref<Array> getDirectionInfo(Point cell) const;
    bool canPlaceVillager(Point cell) const;
    int getCropFieldCount() const;
    void setCropFieldCount(int count);
    int getEmptyCropFieldCount() const;
    void setEmptyCropFieldCount(int count);
    void increaseEmptyCropCount();
    void decreaseEmptyCropCount();
    void setHasCookRoom(bool has);

    // --- All towns of the player on screen
    bool hasCookRoom() const;
    bool hasWitherCrop() const;
    int getAllCropCount() const;
    int getInstallObjectCount(int objID) const;
    MapObj* findMapObjWithId(int objID) const;
    int findTownObjIDWithMapObj(int objID) const;
    std::string findTownUIDWithMapObj(int objID) const;
    bool canHouseUpgrade() const;
    std::string getMyhouseSkinTheme() const;
    // The neighbour's skin goes through here as well, so despite its name the theme isn't
    // necessarily that of the player's house.
    void setMyHouseSkinTheme(const std::string& theme);
    Ref<Array> getVillagerData() const;
    void setVillagerData(const Array* villagers, bool unused = false);
    int getReviveCount() const;
    void setReviveCount(int count);
    void setActionCount(const Dictionary* actions);  // the heart actions that are left, and their reward
    int getHeartActionCount() const;
    void decreaseRemainHeartActionCount();
    int getActionRewardGold() const;
    int getActionRewardHeart() const;
    // updateZarerTown() passes the separated fields of one "objextend" entry here, after it has
    // selected the neighbour's record and before the towns are built.
    void addExtendObjectInfo(const Array* fields);
    void addExtendObjectInfo(const MapObj* landmark);
    void updateExtendObjectInfo(MapObj* landmark);
    void updateVilClothData();

    // --- All towns of the player
    Ref<Array> getPushObjList() const;
    Array* getVilActAllList() const;
    void setVilActAllList(const Array* actions);
    Array* getVilActCurrentList() const;
    void setVilActCurrentList(const Array* actions);
    int getBadVilCount() const;
    void setBadVilCount(int count);
    int getEcoPoint() const;
    int getUsedEcoPoint() const;
    int getEcoDifference() const;
    void resetEcoDifference();
    int getFarmStayLimit() const;
    void setFarmStayLimit(int count);
    int getFarmStaySecretLimit() const;
    void setFarmStaySecretLimit(int count);

    // --- Inventory, storage and vault (DataManagerItems.cpp)
    MapObj* getInvenData(int objID) const;
    void addItemToInven(const MapObj* item, int amount);
    void addGoodItemToInven(const MapObj* item);           // as many as a good crop yields
    int existItemInInven(const std::string& objID) const;  // the number in the inventory
    void usingItemInInven(const MapObj* item);
    void removeItemFromInven(const MapObj* item);
    Array* getInvenArray();
    // Part of log-out, like resetStorageData() and resetVaultData().
    void resetInvenData();

    MapObj* getStorageData(int objID, int upgradeStep) const;
    void addItemToStorage(Ref<MapObj> object, int amount);
    bool removeItemFromStorage(const MapObj* object, int amount);  // returns whether any are left
    // Whether the storage has room for one more object, for the object's amount, or for `count` rewards.
    bool canStoreObject(const MapObj* object) const;
    bool canStoreObject2(const MapObj* object) const;
    bool canStoreObject2CNT(const THRandomBoxReward* reward, int count) const;
    bool haveItemInStorage(int objID) const;
    bool canKeepScenery(int objID) const;
    int getStuffInStorage(int productID) const;  // id of a stored object that makes the product; −1: none
    void addItemToLandMarkList(const MapObj* landmark);
    void removeItemFromLandMarkList(const MapObj* landmark);
    // The list itself, not a copy: sorting or changing it changes the storage. The constructor
    // creates it, so it is there before login.
    Array* getStorageArray() const { return storage_; }
    void resetStorageData();

    void addItemToVaultList(const MapObj* vault);
    void removeItemFromVaultList(const MapObj* vault);
    Array* getVaultArray() const { return vault_; }
    void resetVaultData();

    int countLimitItem(const MapObj* item) const;
    bool canHaveMoreLimitItem(const MapObj* item) const;
    void setCouponLimitList(const Array* limits);
    int getCouponLimitCount(int objID) const;

    static void sortBysortIndex(Array* objects);
    static void sortByObjectID(Array* objects);

    int getFactoryEcoEffective() const;  // eco points that the next factory would use
    int getCropEcoEffective() const;
    // Takes a snapshot for getViewFactoryEcoEffective(). If 40 is stored here and the live value
    // later rises to 55, that getter still returns 40 until this is called again.
    void setViewFactoryEcoEffective() { viewFactoryEco_ = getFactoryEcoEffective(); }
    int getViewFactoryEcoEffective() const { return viewFactoryEco_; }
    int getCurrentFactoryEcoAddInfo() const;
    int getCurrentCropEcoAddInfo() const;
    int remainEcoPoint() const;    // eco points that aren't used yet
    // Compare the remembered value with remainEcoPoint() to see what changed: 30 remembered and 22
    // now means 8 points were used.
    int setRemainCheckEcoPoint();  // remembers them while a shop is open
    int getRemainCheckEcoPoint() const { return remainCheckEco_; }
    void updateEcoPoint(const MapObj* object, bool added);
    float getWitherDurationBonusRatio() const;
    int getShopEmptyFieldInfo() const;  // how many fields the level allows
    bool canHaveMoreField() const;
    int getNextEmptyFieldInfo() const;  // the next level that allows more

    // --- Friends (DataManagerSocial.cpp)
    void setFriendList(const Array* friends, int count, bool replace);  // a count below 0 means unknown
    void setFollowerList(const Array* followers, int count, bool replace);
    void addFriend(const Dictionary* player);
    void addFriend(const std::string& userID);
    void deleteFriend(const std::string& userID);
    Ref<Array> getFriendsInfo() const;
    Ref<Array> getFollowersInfo() const;
    Ref<Array> getFavoriteList() const;
    void sortFriendList();
    void sortFriendsBy(SOCIAL_SORT_TYPE sort);  // also remembers the order for the current tab
    void sortSubListByLV();
    void sortSubListByKAKAO();
    void sortSubListByFriendEachOther();
    void sortSubListByHeartReamain();
    void sortSubListByFarmstayRemain();
    // The total that the server reports, which can exceed the number of friends loaded so far.
    // canHaveMoreFriend() therefore looks at both.
    int getFriendCount() const;
    void setFriendsCount(int count);
    int getFollowerCount() const;
    void setFollowerCount(int count);
    bool isExistFollower(const std::string& userID) const;
    void deleteFollower(const std::string& userID);
    // A reply with "dailyView" set also triggers this, together with resetFollowerList(), so
    // FriendItem pointers must not be kept across town replies.
    void resetFriendList();
    void resetFollowerList();
    FriendItem* getNextFriend(const std::string& userID) const;
    FriendItem* getPrevFriend(const std::string& userID) const;
    bool isAddedFriend(const std::string& userID) const;
    bool isFriendFacebook(const std::string& id) const;
    void resetAddFriendInfo();
    void setFavorite(const std::string& userID, bool favorite);
    void setVisit(const std::string& userID);
    void setFarmStayMark(const std::string& userID);
    void decreaseHeartCount(const std::string& userID);
    void setSearchFriendList(const Array* players, int count);
    Ref<Array> getSearchFriendInfo() const;
    int getSearchCount() const;
    void resetSearchList();
    void setRecentVisitors(const Array* players);
    Array* getRecentVisitors() const;
    void setRecommendFriendList(const Dictionary* players);
    Array* getRecommendFriendList(int language) const;  // 10: all languages
    int getFRewardCount() const;                        // −1: not yet known
    void setFRewardCount(int count);
    int getInviteRewardCount() const;
    void setInviteRewardCount(int count);
    int getInviteCount() const;
    void setInviteCount(int count);

    // --- Friends of the messenger
    void setKakaoList(const Array* friends, const Array* playing);
    Ref<Array> getKakaoList() const;
    void setUseKakaoFriendList(const Array* friends);
    Ref<Array> getUseKakaoFriendList() const;
    // Gives the friend's dictionary rather than a flag, so compare it with null. Use
    // isKakaoFriendNotCheckBlock() when a blocked friend should count.
    Dictionary* isKakaoFriend(const std::string& id) const;  // null for a blocked friend, too
    bool isKakaoFriendNotCheckBlock(const std::string& id) const;
    std::string getKakaoFriendName(const std::string& id) const;
    void setKakaoAddSuccess(const std::string& id);
    void setKakaoAddFail(const std::string& id);
    void addInvitedKakaoFriend(const std::string& id);
    Dictionary* getSleepUserList();
    void addSleepUserKakaoFriend(const std::string& id);
    void removeSleepUserKakaoFriend(const std::string& id);
    void setKakaoFarmstayRequest(const std::string& text);  // an empty text restores the game's own text
    std::string getKakaoFarmstayRequest() const;
    void setKakaoFarmstayInvited(const std::string& text);
    std::string getKakaoFarmstayInvited() const;
    void setKakaoMsgRegister(const std::string& text);
    std::string getKakaoMsgRegister() const;
    void setKakaoMsgSell(const std::string& text);
    std::string getKakaoMsgSell() const;
    void setKakaoMsgInvite(const std::string& text);
    std::string getKakaoMsgInvite() const;
    void setKakaoMsgAwake(const std::string& text);
    std::string getKakaoMsgAwake() const;
    static std::string setKakaoMsg(const std::string& text);

    // --- Messages, gifts, coupons
    void setGuestBookList(const Array* entries, int next, bool replace);
    // MessageData ignores a set while a list exists, so replacing one requires a reset before it.
    // Adding skips messages whose "msgId" is already listed.
    void setMsgCenterList(const Array* entries, bool next, bool replace);
    void setMsgCenterCount(int count);
    Array* getMsgDataList(MESSAGE_TYPE type) const;
    int getMsgDataCount(MESSAGE_TYPE type) const;
    // The guest book keeps a number for this and the message centre a flag; both come out as a
    // plain yes or no.
    bool getMsgGetDataNext(MESSAGE_TYPE type) const;
    int lastPostId(MESSAGE_TYPE type) const;
    // The index is a position in the list for that type. It can go stale: a new guest-book page is
    // sorted in and may move entries, and deleting a message shifts those behind it.
    bool isFriend(MESSAGE_TYPE type, int index) const;
    std::string getFuid(MESSAGE_TYPE type, int index) const;
    // Concerns the message centre alone; guest-book entries have a "postId" and can't be removed
    // this way.
    void deleteMsgData(const std::string& messageID);
    void setNoticeData(const Dictionary* notice);
    Dictionary* getNoticeData() const;
    void setNoticeValue(bool pending);
    bool getNoticeValue() const;
    // Must come before addFriendGuestBookTableViewUpdate(), which compares the senders with this
    // id. With an empty id no entry is marked.
    void setAddFriendFuid(const std::string& userID);
    void addFriendGuestBookTableViewUpdate();
    void setNewGuestBook(bool fresh) { newGuestBook_ = fresh; }
    bool getNewGuestBook() const { return newGuestBook_; }
    void setNewMsgCenter(int count) { newMessages_ = count; }
    int getNewMsgCenter() const { return newMessages_; }
    // Each reply should pass through here once, because GiftData raises its page number whenever
    // it is told that more gifts follow.
    void setCashGiftList(const Array* gifts, bool next, bool replace);
    Array* getGiftDataList() const;
    bool isGiftDataNext() const;
    // 1 until the server reports more gifts. Two such reports make it 3.
    int getGiftDataLastPage() const;
    void resetGiftData();
    void setCouponDataList(Array* coupons, bool unused = false, bool unused2 = false);
    Array* getCouponDataList() const;

    // --- Market, boxes, trains
    void setRegiMarketDataList(Array* listings);
    void ReleaseRegiMarketDataList();
    Array* getRegiMarketDataList() const { return ownListings_; }
    void setMarketPlaceDataList(Array* listings);
    // Drops this object's reference, so a pointer obtained from getMarketPlaceDataList() may
    // dangle. The getter returns null until another list is set.
    void ReleaseMarketPlaceDataList() { marketPlace_.reset(); }
    Array* getMarketPlaceDataList() const { return marketPlace_; }
    void setMarketSearchDataList(Array* listings);
    void ReleaseMarketSearchDataList() { marketSearch_.reset(); }
    Array* getMarketSearchDataList() const { return marketSearch_; }
    void setRandomBoxList(Array* boxes);
    // Null until a list is set; this is the stored list, whereas getRandomBoxListWithType() hands
    // its result over to the caller.
    Array* getRandomBoxList() const { return randomBoxes_; }
    Ref<Array> getRandomBoxListWithType(RANDOMBOXBUY_TYPE game) const;
    void clearRandomBoxList();
    void setVipRandomBoxList(Array* boxes);
    Array* getVipRandomBoxList() const { return vipRandomBoxes_; }
    Ref<Array> getVipRandomBoxListWithType(RANDOMBOXBUY_TYPE game) const;
    void clearVipRandomBoxList();
    void setPackageBoxList(Array* boxes);
    Array* getPackageBoxList() const { return packages_; }
    Ref<Array> getPackageBoxListWithType(RANDOMBOX_SHOP_TAB_TYPE tab) const;
    void clearPackageBoxList();
    void setTrainInfo(const Dictionary* trains);
    Array* getTrainList() const { return trains_; }
    TrainInfo* getTrainInfo(int index) const;
    void setTrainOpenInfo(const Array* slots);
    int getTrainOpenInfo() const { return openTrains_; }
    int getTrainRewardCnt() const;  // trains that have arrived

    // --- The couple
    void setCoupleData(const Dictionary* couple);
    void addReceiveredCoupleRequest(const Array* requests);
    Dictionary* getCoupleData() const { return couple_; }
    Dictionary* getRequestCoupleData() const { return coupleRequest_; }
    Array* getReceivedCoupleData() const { return coupleRequestsReceived_; }
    // Forgets the couple alone. The player's own request and the requests received from others are
    // separate and remain.
    void resetCoupleData() { couple_.reset(); }
    void resetRequestCoupleData() { coupleRequest_.reset(); }
    // The flag starts as true, so requests aren't blocked before the first call.
    void setcanCoupleRequest(bool can) { mayRequestCouple_ = can; }
    bool canCoupleRequest() const;
    int getCoupleFarmStayCnt() const;
    void setCoupleFarmStayCnt(int count);
    int getCoupleHeartCnt() const;
    void setCoupleHeartCnt(int count);
    bool isMyCoupleTown(const std::string& userID) const;
    void setVisitCoupleFID(const std::string& userID) { visitedPartner_ = userID; }
    bool showCouplePanel(const std::string& userID) const;
    std::pair<int, int> getRemainCoupleTime() const;  // amount and unit (CoupleTime)

    // --- What friends left: villagers, revivals, farm stays
    static std::string getSocialVilID(const Dictionary* villager);
    // These static readers work on the dictionary passed in and need no town. The built-in
    // neighbour's villagers have the same keys as a friend's, with zero counts and empty friend
    // fields, so both kinds can be given.
    static std::string getSocialVilUrl(const Dictionary* villager);
    static std::string getSocialVilLv(const Dictionary* villager);
    static std::string getSocialVilRewardType(const Dictionary* villager);
    static std::string getSocialVilCount(const Dictionary* villager);
    static std::string getSocialVilRewardCount(const Dictionary* villager);
    static std::string getSocialVilFuid(const Dictionary* villager);
    static bool getSocialVil(const Dictionary* villager);  // whether the villager has rewards left to collect
    void setSocialVilData(const std::string& villagerID);
    void resetSocialVilCount();
    void setReviveInfo(const Array* entries, bool mine);
    bool hasReviveInfo() const;
    const ReviveData* getReviveData(int64_t objectUid) const;
    void removeReviveInfo(int64_t objectUid);
    void addRevive(const Dictionary* entry);
    void setFarmStayList(const Array* stays);
    void setSecretFarmStayList(const Array* stays);
    void addFarmStay(const Dictionary* stay);
    FarmStayInfo* findFarmStayWithObjUid(int64_t objectUid) const;
    // A borrowed pointer, null when the object has no secret stay. Removing the stay can
    // invalidate it.
    SecretFarmStayInfo* findSecretFarmStayWithObjUid(int64_t objectUid) const;
    void removeFarmStayWithUId(int64_t objectUid);
    void removeSecretFarmStayWithUId(int64_t objectUid);
    int getFriendFarmStayCount() const;
    void setFriendFarmStayCount(int count);

    // --- Other lists of the server
    void setDoNotBuySeed(const Array* ids);
    void addDoNotBuySeed(const std::string& id);
    // A login reply without "donotbuyseed" leaves this list unchanged.
    Array* getDoNotBuySeed() const { return seedsNotToBuy_; }
    void setPurchasedSkinList(const Array* skins);
    Array* getpurchasedSkinList() const { return boughtSkins_; }
    void setLvUpSaleData(const Dictionary* sale);
    Dictionary* getLvUpSaleData() const { return levelUpSale_; }

    // --- The game's tables (DataManagerTables.cpp)
    void initAESGameData();
    Ref<MapObj> getObjectInfoByID(int objID) const;  // a copy to change freely; null for the house
    int getMaxLevel() const;
    int getLevelFromExp(int64_t exp) const;
    int getTotalExp(int level) const;
    int getLevelExp(int level) const;
    int requiredExpToCurrentLevel(int level) const;
    int requiredExpToNextLevel(int level) const;
    Ref<MapObj> getHouseUpgradeInfo(int level) const;
    bool isMyHouseUpgradeUserLevel(int level) const;
    Ref<Array> getMyhouseSkinUpdateList(int skin) const;
    // The skin's first entry for this house level or a higher level; null when the skin has none.
    Ref<MapObj> getHouseSkinFromLevel(int skin, int level) const;
    int getHouseEco(int skin, int level) const;  // the eco points of a house of this level in this skin
    Ref<Array> gettillhavenproduct(int kind) const;
    int getCashInfo(CASH_INFO_TYPE type) const;
    float getOnceBonusExpInfo(ONCE_BONUS_EXP_TYPE type) const;
    Ref<Dictionary> getDailyBonus(int day) const;  // from 1
    Ref<Dictionary> getBonusDataInfo() const;
    Ref<Array> getFriendBonusList() const;
    Ref<Array> getInviteBonusList() const;
    bool getInviteEventType() const;
    Ref<Dictionary> getCashRewardList() const;
    Ref<Dictionary> getCashReward(int id) const;
    std::string getCouponName(int couponID) const;
    Ref<Array> getMarketSlotInfo() const;  // one price entry for each slot that is already bought
    Ref<Dictionary> getMultiTownList() const;
    Ref<Dictionary> getNPCTownPlist() const;
    Ref<Array> getLoadingViewRateArray() const;
    const GameDataLoader::AnimationInfo* getAnimationInfo(int resID, bool mirrored = false) const;
    Ref<Dictionary> getAnimationOffsetInfo(int animationID, bool reversed) const;
    Ref<Array> getLandmarkInfoList(int landmarkID) const;
    // The landmark's next upgrade step.
    Ref<MapObj> getLandmarkUpgradeInfo(int landmarkID, int64_t ecoPoints) const;
    // The type of the second argument picks the overload: a plain int is taken as a step. Eco
    // points held in an int must be converted to int64_t first, or they would be looked up as a
    // step.
    Ref<MapObj> getLandmarkUpgradeInfo(int landmarkID, int step) const;
    Ref<Dictionary> getVillagerActionList() const;
    Ref<Dictionary> getVillagerActionInfo(const std::string& actionID) const;
    Ref<Dictionary> getVilagerActCountList() const;
    Ref<Array> getVillagerInfoList() const;
    Ref<Dictionary> getVillagersAppearInfo() const;
    Ref<Dictionary> getVilBuffList() const;
    Ref<Array> getReceiptList() const;
    Ref<Dictionary> getReceiptUpgradeInfo() const;
    Ref<Dictionary> getReceiptRequireInfo() const;
    Ref<Dictionary> getReceiptFlagInfo() const;
    Ref<Dictionary> getTradeShopItem() const;
    Ref<Dictionary> getTradeShopItemList() const;
    bool isTradeNewItem() const;

    // --- Shops
    Ref<Array> getShopItemList(SHOP_TAB_TYPE tab) const;
    Ref<Array> getGiftShopItemList(SHOP_TAB_TYPE tab) const;
    Ref<Array> getUnionShopItem() const;
    Ref<Dictionary> getUnionShopItemList() const;
    // The items that the player's level unlocks.
    Ref<Array> upgradeItemListByUserLevel() const;
    // Because the order of the passed array changes, pass a copy when the original order is still
    // needed.
    Array* getSortArray(Array* objects, SHOPSORT_ENUM sort) const;  // sorts the array itself and returns it
    bool getGiftShopEnable() const;
    bool isShopItem(int objID) const;
    bool isHeartShopItem(int objID) const;
    bool isUnionShopItem(int objID) const;
    int countsAs(int objID) const;  // the object as which quests and villagers count this one
    bool isShopTabNewItem(SHOP_TAB_TYPE tab) const;
    int getItemFlagType(int objID) const;
    int getGiftShopItemFlagType(int objID) const;
    int getGiftObjectItemFlagType(int objID) const;
    void setThemeIndex(int theme);
    void setScrollBarPosition(SCROLLBAR_POSITION_TYPE list, const ScrollBarPosition& position, int index = 0);
    ScrollBarPosition getScrollBarPosition(SCROLLBAR_POSITION_TYPE list, int index = 0) const;

    // --- Villagers' clothes
    void setVilClothCntData(const Array* owned);
    void setVilClothBuffData(const Array* buffs);
    void setVilClothUserDataNowCloth(const std::string& clothID);
    void setVilClothUserDataCnt();
    void setQuestRewardUserDataCnt(const std::string& clothID, const std::string& count);
    std::string getVilClothBuffDesc(const std::string& clothID, int mode) const;
    std::string getVilClothResId(const std::string& clothID) const;
    std::string getVilClothResIdForVilId(const std::string& villagerID) const;
    Ref<Array> getVilClothListForVillId(const std::string& villagerID) const;
    bool checkExistVilClothBuff(const std::string& clothID) const;
    bool checkExistVilClothForVilId(const std::string& villagerID) const;
    VilClothData* getVilClothData(const std::string& clothID) const;
    float getBuffData(BUFF_TYPE type) const;
    Ref<Array> getFarmStayBuffData() const;

    // --- Files (DataManagerFiles.cpp), see AssetManager
    std::string getResourcePath() const;
    std::string getResourcePath_string() const { return getResourcePath(); }
    std::string getResourceFilePath(const std::string& name) const;
    std::string getAssetPath() const;
    std::string getAssetFilePath(const std::string& name) const;
    std::string getAssetFilePath(const std::string& name, const std::string& extension) const;
    std::string getAssetChildPath(const std::string& folder, const std::string& name) const;
    std::string getUIFilePath(const std::string& name) const;
    std::string getUIFilePath(const std::string& name, const std::string& suffix) const;
    std::string getUIChildPath(const std::string& folder, const std::string& name) const;
    std::string getTempPath() const;
    std::string getGlobalResourcePath() const;
    std::string getGlobalResourcePath_string() const { return getGlobalResourcePath(); }
    std::string getGlobalResourceFilePath(const std::string& name) const;  // empty when there is no such file
    std::string getCacheFilePath(const std::string& name) const;  // empty for a name that leaves the folder
    // The path is checked as given. No asset folder is put before it, so it must be complete, for
    // example a result of getAssetFilePath().
    bool isExistAssetFile(const std::string& path) const { return isExistFile(path); }
    bool isExistFile(const std::string& path) const;
    void removeCacheImage(const std::string& path);
    void removeAllCacheFile() {}

    // --- Texts and languages
    int getLanguage() const;
    void setLanguage(int language);
    std::string getLanguageString() const;  // "EN", "CN" …
    std::string getLocaleString(const std::string& key) const;
    std::string getLocaleTip(const std::string& key) const;
    std::string getRandomLocaleTip() const;
    std::string getLocaleItemName(int id) const;
    Ref<Dictionary> getVillagerString(const std::string& villagerID) const;
    // Null before the files are installed and after log-out. initGameData() replaces the manager,
    // so don't keep the pointer.
    LocaleLanguageManager* getLocaleManager() const { return locale_; }
    std::string getDefineString(const std::string& code) const;
    std::string convertSecToHMS(int seconds) const;
    std::string convertSecToDHMS(int64_t seconds) const;
    Ref<Sprite> getBILoadingImage() const;
    Ref<Sprite> getBIFrLoadingImage(int number = -1) const;
    Ref<Sprite> parseLogo(const std::string& name, bool numbered, int number) const;

    // --- More values that stay when a window closes (DataManagerSettings.cpp)
    void setNowMixLandMarkObj(MapObj* landmark);
    MapObj* getNowMixLandMarkObj() const;
    void setNowMixLandMarkObjUid(int64_t uid) { mixedLandmarkUid_ = uid; }
    int64_t getNowMixLandMarkObjUid() const { return mixedLandmarkUid_; }
    void setNowMixLandMarkObjLevel(int level) { mixedLandmarkLevel_ = level; }
    int getNowMixLandMarkObjLevel() const { return mixedLandmarkLevel_; }
    void setInventoryPozObjID(INVENTORY_SUBTAB_TYPE tab, int objID);
    int getInventoryPozObjID(INVENTORY_SUBTAB_TYPE tab) const;
    void setIdpId(const std::string& id) { idpID_ = id; }
    // Not the value that was set: after setIdpId("123") this returns "123.facebook", and without
    // an id just ".facebook". Don't store the result with setIdpId(), or the ending would be added
    // twice.
    std::string getIdpId() const { return idpID_ + ".facebook"; }
    void setShowPona(bool show) { showPona_ = show; }
    bool getShowPona() const { return showPona_; }
    void setForceDailyBonus(bool force) { forceDailyBonus_ = force; }
    bool getForceDailyBonus() const { return forceDailyBonus_; }

    // --- The settings file
    bool isInit() const;  // the first run is not finished
    // As long as isInit() is true, installDefaultAssets() unpacks the files at every call, even if
    // they are installed.
    void setInit();
    int getTutorialStep() const;
    // Stored early while a login reply is read, so the step can change even when setUserInfo()
    // then returns false.
    void setTutorialStep(int step);
    int getAuthType() const;
    void setAuthType(int type);
    std::string getGuestId() const;
    void setGuestId(const std::string& id);
    bool isGuestMode() const;
    void setGuestMode(bool guest);
    bool isAutoLogin() const;
    void setAutoLogin(bool automatic);
    bool isNewAccount() const;
    void setNewAccount(bool fresh);
    int getNoticeDate() const;
    void setNoticeDate(int seconds);
    std::string getNotificationAlarmState() const;
    void setNotificationAlarmState(const std::string& state);
    std::string getGlobalNoticeDate() const;
    void setGlobalNoticeDate(const std::string& date);
    bool getGlobalNoticeAlways() const;
    void setGlobalNoticeAlways(bool always);
    int getDailyDate() const;
    void setDailyDate(int seconds);
    int getTapJoyDailyDate() const;
    void setTapJoyDailyDate(int seconds);
    bool getBGMMode() const;
    void setBGMMode(bool on);
    bool getEffMode() const;
    void setEffMode(bool on);
    bool getInitLanguage() const;
    void setInitLanguage(bool chosen);
    bool getAlarmMode() const;
    void setAlaramMode(bool on);  // the push token must then be registered again
    std::string getBuyCashInfo() const;
    void setBuyCashInfo(const std::string& info);
    std::string getConsumeUnfinished() const;
    void setConsumeFinished(const std::string& orderID);
    void setConsumeReady(const std::string& orderID);
    std::string getVersion() const;
    void setVersion(const std::string& version);
    std::string getGameDataVersion() const;
    void setGameDataVersion(const std::string& version);
    SOCIAL_SORT_TYPE getSortAllStatus() const;
    void setSortAllStatus(SOCIAL_SORT_TYPE sort);
    SOCIAL_SORT_TYPE getSortFavoriteStatus() const;
    void setSortFavoriteStatus(SOCIAL_SORT_TYPE sort);
    bool getUpdateNPCTown() const;

private:
    // The constructor is private so that no second instance can be made by accident; this friend
    // builds the one that shareInstance() returns.
    friend class engine::SingleMaker;
    DataManager();
    // reset() drops the object, after which the next call makes an empty one. Const methods can't
    // call this, so canHaveMoreFriend() tests friends_ itself.
    FriendsData* friends();  // created at the first call
    MessageData* messages();
    // Needs shown_ to be the player's record already, since the house level goes there, while the
    // membership is the player's in any case.
    void applyHouseAndMembership(const Dictionary* user);
    void hideSecretEntries(const Array* entries) const;
    std::string templateOr(const std::string& fromServer, const char* localeKey) const;
    std::string timeText(int64_t seconds, bool withDays) const;

    // Must stay above messageCodes_: members are initialised in the order of their declaration,
    // and messageCodes_ asks settings_ for the language.
    std::unique_ptr<KDSettings> settings_;
    std::unique_ptr<FuncLimit> limit_;
    // The shared instance, borrowed and not deleted here.
    AssetManager* assets_ = nullptr;
    GameDataLoader tables_;
    std::unique_ptr<AESUtil> cipher_;
    std::unique_ptr<DefineStrings> messageCodes_;
    // A borrowed pointer. Whoever calls LocaleLanguageManager::releaseManager() must set it anew
    // or to null, as initGameData() and reset() do.
    LocaleLanguageManager* locale_ = nullptr;  // null until the game's files are installed

    // Created by the first login or town reply and then emptied in place, never exchanged for
    // another object, because shown_ may point to it.
    std::unique_ptr<UserData> own_;
    // Shared by friends' towns and the built-in neighbour's, so a visit overwrites the one before
    // it.
    std::unique_ptr<UserData> visited_;
    // Owns nothing: it is null or points to the object in own_ or visited_. Putting a new object
    // in either of them would leave it dangling.
    UserData* shown_ = nullptr;
    std::string townID_, defaultTownID_;
    int townObjID_ = 0;

    std::string newestVersion_, minVersion_, resourceVersion_;
    int versionStatus_ = 0;
    std::string userHost_;
    int64_t serverTimeOffset_ = 0;  // device clock − server clock, milliseconds
    // Milliseconds, whichever overload of setVilActServerTime() stored it.
    int64_t villagerActTime_ = 0;
    // Null until setKDHost() succeeds, so its users test it first. Log-out keeps it, which lets
    // the next login find its host.
    Ref<Dictionary> hosts_;
    Ref<Array> globalNotices_;
    std::string accessToken_, pushToken_, billAccount_, paramKey_, friendSeq_;
    // Cleared by a new non-empty token, so a token change can't go unnoticed by the server.
    bool pushTokenRegistered_ = false;
    std::string helpUrl_, helpUrl2_;
    // Its "expireTime" is in seconds, unlike serverTimeOffset_.
    Ref<Dictionary> offerWall_;
    int maxFriends_ = 150;
    // Starting values that hold until the setters replace them.
    Masked villagerHour_ = 3, maxHearts_ = 5000, farmStayLoop_ = 5;

    // The constructor makes the first three, so they start empty rather than null. couponLimits_
    // has no list until one is set, and must be tested.
    Ref<Array> inventory_, storage_, vault_, couponLimits_;
    int viewFactoryEco_ = 0;
    int remainCheckEco_ = 0;

    // Both are created on demand and dropped at log-out, so a null here means that nothing has
    // been loaded yet.
    Ref<FriendsData> friends_;
    Ref<MessageData> messages_;
    Ref<GiftData> gifts_;
    Ref<CouponData> coupons_;
    bool newGuestBook_ = false;
    int newMessages_ = 0;
    // Null means that no list was loaded or that it has been released, which differs from an empty
    // list that was loaded.
    Ref<Array> ownListings_, marketPlace_, marketSearch_;
    Ref<Array> randomBoxes_, vipRandomBoxes_, packages_;
    Ref<Array> trains_;
    int openTrains_ = 0;
    Ref<Dictionary> couple_, coupleRequest_;
    Ref<Array> coupleRequestsReceived_;
    bool mayRequestCouple_ = true;
    std::string visitedPartner_;
    Ref<Dictionary> recommended_;
    // An empty text stands for the game's own wording, so nothing needs to be filled in at the
    // start.
    std::string farmStayRequest_, farmStayInvited_, msgRegister_, msgSell_, msgInvite_, msgAwake_;
    Ref<Array> seedsNotToBuy_, boughtSkins_;
    Ref<Dictionary> levelUpSale_;

    Ref<MapObj> mixedLandmark_;
    int64_t mixedLandmarkUid_ = 0;
    int mixedLandmarkLevel_ = 0;
    // Made by the constructor, so positions can be stored and read without a null test.
    Ref<Dictionary> inventoryPositions_;
    // Kept without the ending that getIdpId() adds.
    std::string idpID_;
    bool showPona_ = false;
    bool forceDailyBonus_ = false;
};

// Shorthand for callers. The object is shared, so they must not delete it.
inline DataManager* dataManager() { return DataManager::shareInstance(); }
