/*
 * Keeps one player's data between a server reply and the screens that show it. A reply is only
 * stored at first; parsing it fills the profile, the counters and the towns, and hands inventory,
 * storage and similar lists to DataManager. Calls that take a town id look the town up and pass
 * the work to its TownData, while the calls without an id search or add up all towns. Which town
 * is on screen is not kept here but in DataManager, so both have to agree after a load or a
 * switch. A new reply must be stored before updateTownData, which otherwise falls back to the
 * stored recent record.
 */
#pragma once

#include <map>
#include <memory>
#include <vector>

#include "data/Prelude.h"
#include "data/util/Masked.h"

// Forward declarations are enough here, as the class holds these types only through Ref, pointers
// and references. Code that calls their members has to include their own headers.
class FarmStayDatas;
class FarmStayInfo;
class MapObj;
class ReviveData;
class SecretFarmStayDatas;
class SecretFarmStayInfo;
class TownData;

// The record of one player: either the local player or the owner of the visited town.
class UserData {
public:
    UserData();
    ~UserData();
    void reset();  // clears everything except the towns

    // --- Loading. setTownData only keeps the reply's user dictionary; updateTownData parses it before the
    // town opens.
    void setTownData(const Dictionary* user, bool own);
    // Uses up the stored reply, so a second call doesn't parse it again.
    void updateTownData();
    // A complete record goes to setTownData as the player's own; a partial one waits until
    // updateTownData finds no full reply.
    void setRecentTownData(const Dictionary* recent);
    void updateRecentTownData();
    // Returns false for a null reply, while the record is that of a visited town, or when the
    // town's entry lacks a required key. The town on screen stays the same; setNextTown moves to
    // the new one.
    bool setNewTownData(const Dictionary* reply);  // adds a town that the player has just bought

    // --- Profile and counters. Currencies and experience are decimal texts, encrypted in memory.
    const std::string& getUID() const { return uid_; }
    void setUID(const std::string& uid) { uid_ = uid; }
    const std::string& getNick() const { return nick_; }
    void setNick(const std::string& nick) { nick_ = nick; }
    const std::string& getPic() const { return pic_; }
    void setPic(const std::string& pic) { pic_ = pic; }
    const std::string& getWord() const { return word_; }
    void setWord(const std::string& word) { word_ = word; }
    // The amounts are returned by value because the fields hold cipher texts, so there is no plain
    // text to refer to.
    std::string getEXP() const;
    void setEXP(const std::string& exp);
    std::string getGold() const;
    void setGold(const std::string& gold);
    std::string getCash() const;
    void setCash(const std::string& cash);
    std::string getHeart() const;
    void setHeart(const std::string& heart);
    int getLevel() const { return level_; }
    void setLevel(int level) { level_ = level; }
    int getTodayVisit() const { return todayVisit_; }
    void setTodayVisit(int count) { todayVisit_ = count; }
    int getGoodCrop() const { return goodCrop_; }
    void setGoodCrop(int value) { goodCrop_ = value; }
    int getMarketCnt() const { return marketCnt_; }
    void setMarketCnt(int count) { marketCnt_ = count; }
    int getCouponCnt() const { return couponCnt_; }
    void setCouponCnt(int count) { couponCnt_ = count; }
    int getDailyCnt() const { return dailyCnt_; }
    void setDailyCnt(int count) { dailyCnt_ = count; }
    int getHouseLevel() const { return houseLevel_; }
    void setHouseLevel(int level) { houseLevel_ = level; }
    const std::string& getHouseSkin() const { return houseSkin_; }
    void setHouseSkin(const std::string& skin) { houseSkin_ = skin; }
    // Has no setter beside it, because updateTownData takes the value from the reply's
    // "grade_end".
    int64_t getUserGradeEnd() const { return gradeEnd_; }
    int getReviveCnt() const { return reviveCnt_; }
    void setReviveCnt(int count) { reviveCnt_ = count; }
    int getBadVilCount() const { return badVilCount_; }
    void setBadVilCount(int count) { badVilCount_ = count; }
    int getFriendFarmstayCount() const { return friendFarmStays_; }
    void setFriendFarmstayCount(int count) { friendFarmStays_ = count; }
    int getFarmStayLimit() const { return farmStayLimit_; }
    void setFarmStayLimit(int limit) { farmStayLimit_ = limit; }
    int getFarmStaySecretLimit() const { return secretFarmStayLimit_; }
    void setFarmStaySecretLimit(int limit) { secretFarmStayLimit_ = limit; }

    // --- All towns together
    int getMyTownCount() const;
    bool hasTownData() const;
    bool hasMultiTown() const;
    // Despite sharing its name with the overload above, this one doesn't count towns: it tells
    // whether a town with this object id exists, so a single matching town is enough.
    bool hasMultiTown(int townObjID) const;
    bool isDefaultTown() const;  // the town on screen is the default town
    // Empty when no town is marked as the default.
    std::string getDefaultTownID() const;
    void showDefaultTown() const;  // sets DataManager's town ids to the default town
    // The id of a town that isn't the default, or an empty text when there is none.
    std::string getMultiTownID() const;
    bool setNextTown(int townObjID);  // switches towns; false when the town is on screen already or unknown
    bool hasTownBG(int bgID) const;
    bool hasTownField(int tileID) const;
    // A town counts only if neither its background nor its field is this scenery.
    int countTownsWithout(int sceneryID) const;
    bool hasCookRoom() const;
    bool hasWitherCrop() const;
    int getInstallObjectCount(int objID) const;
    int getLimitCount(int objID) const { return getInstallObjectCount(objID); }
    int getAllCropCount() const;
    // Null when no town has the object.
    MapObj* findMapObjWithId(int objID) const;
    int findTownObjIDWithMapObj(int objID) const;  // -1 when no town has the object
    std::string findTownUIDWithMapObj(int objID) const;
    int getEcoPoint() const;
    // Includes the factory and crop additions that DataManager keeps, not only what the towns
    // report.
    int getUsedEcoPoint() const;
    int getFactoryCount() const;
    Ref<Array> getPushObjList() const;
    bool canHouseUpgrade() const;

    // --- One town, by its id; see TownData. An unknown id reads as an empty town and ignores changes.
    int getTownSize(const std::string& townID) const;
    void setMapSize(const std::string& townID, int size);
    int getTownBgID(const std::string& townID) const;
    void setTownBgID(const std::string& townID, int bgID);
    int getTownTileID(const std::string& townID) const;
    void setTownTileID(const std::string& townID, int tileID);
    std::string getTownTileName(const std::string& townID) const;
    Array* getMapInfo(const std::string& townID) const;
    Array* getTileInfo(const std::string& townID) const;
    void setHasCookRoom(const std::string& townID, bool has);
    void clearMap(const std::string& townID);
    void updateTHObject(const std::string& townID, Ref<MapObj> object);
    void addTHObject(const std::string& townID, Ref<MapObj> object);
    void removeTHObject(const std::string& townID, const MapObj* object);
    void addTileObject(const std::string& townID, Ref<MapObj> tile);
    void removeTileObject(const std::string& townID, const MapObj* tile);
    bool isEmptyMapWithRect(const std::string& townID, const Rect& rect, bool objectMode) const;
    bool isEmptyLoc(const std::string& townID, const MapObj* object) const;
    void insertMapObject(const std::string& townID, const MapObj* object);
    void removeMapObject(const std::string& townID, const MapObj* object);
    bool isEmptyTile(const std::string& townID, const MapObj* tile) const;
    void insertTile(const std::string& townID, const MapObj* tile);
    void removeTile(const std::string& townID, const MapObj* tile);
    bool canPlaceVillager(const std::string& townID, Point cell) const;
    std::pair<int, int> getTileType(const std::string& townID, const MapObj* tile) const;
    Ref<Array> getDirectionInfo(const std::string& townID, Point cell) const;
    Ref<Array> getWalkList(const std::string& townID) const;
    void increaseEmptyCropCount(const std::string& townID);
    void decreaseEmptyCropCount(const std::string& townID);
    void setCropFieldCount(const std::string& townID, int count);
    void setEmptyCropFieldCount(const std::string& townID, int count);
    int getCropFieldCount(const std::string& townID) const;
    int getEmptyCropFieldCount(const std::string& townID) const;
    // Returns the eco points that remain in all towns.
    int updateEcoPoint(const std::string& townID, const MapObj* object, bool add);

    // The running total of the changes that updateEcoPoint has caused since the last reset. If the
    // remaining points go from 10 to 7 and then to 12, the total is -3 + 5 = 2.
    int getEcoDifference() const { return ecoDifference_; }
    void resetEcoDifference() { ecoDifference_ = 0; }

    // --- Villagers
    void setVillagerData(const Array* villagers);
    Ref<Array> getVillagerData() const;
    void setVilActList(const Array* actions);
    Array* getVilActList() const { return vilActs_; }
    void setVilActCurrentList(const Array* actions);
    Array* getVilActCurrentList() const { return vilCurrentActs_; }
    void updateVillClothData();

    // --- Farm stays, by the uid of the object
    void addFarmStays(const Array* stays);
    void addFarmStay(const Dictionary* stay);
    void removeFarmStayWithId(int64_t objUid);
    void removeFarmStay(const FarmStayInfo* stay);
    void resetFarmStay();
    FarmStayInfo* findFarmStayWithObjUid(int64_t objUid) const;
    void addSecretFarmStays(const Array* stays);
    void removeSecretFarmStayWithId(int64_t objUid);
    void removeSecretFarmStay(const SecretFarmStayInfo* stay);
    void resetSecretFarmStay();
    SecretFarmStayInfo* findSecretFarmStayWithObjUid(int64_t objUid) const;

    // --- Friends who revived a crop, by the uid of the crop
    void setReviveInfo(const Array* entries);
    void addReviveInfo(const Dictionary* entry);
    ReviveData* getReviveInfo(int64_t objUid) const;
    void removeReviveInfo(int64_t objUid);
    bool hasReviveInfo() const { return !revives_.empty(); }

    // --- Heart actions
    void setActionCount(const Dictionary* count);
    int getRemainHeartActionCount() const { return heartActions_; }
    void decreaseRemainHeartActionCount() { heartActions_ -= 1; }
    int getActionRewardGold() const { return actionGold_; }
    int getActionRewardHeart() const { return actionHeart_; }

    // --- How far landmarks are upgraded
    void addExtendObjectInfo(const Array* fields);  // uid, type, id, upgrade step, eco points
    void addExtendObjectInfo(const MapObj* object);
    void updateExtendObjectInfo(MapObj* object);  // applies the landmark's "objextend" entry

private:
    // The reference for an unknown id points to missingTown_, which the next unknown id replaces.
    // Don't keep it across another lookup.
    TownData& town(const std::string& townID) const;
    // The pointers don't own the towns, so they must not outlive a reload, which replaces the
    // whole dictionary.
    std::vector<TownData*> towns() const;
    void addExtension(int64_t uid, int type, int objID, int step, int ecoPoints);

    // --- Parts of a reply (UserDataLoad.cpp)
    bool readOwnProfile(const Dictionary* user);
    void readVisitedProfile(const Dictionary* user);
    void readOwnLists(const Dictionary* user);
    void readExtensions(const Dictionary* reply);
    void readTowns(const Dictionary* user);

    // Changes as soon as a reply is stored, not when it is parsed. Between the two steps it
    // already describes the new reply, while the other fields still hold the old data.
    bool own_ = false;
    // Replies that wait to be parsed. Each is moved out when it is used, so a non-null value means
    // that work is pending.
    Ref<Dictionary> user_, recent_;
    // Null until the first load. getMyTownCount then answers 1, while hasTownData answers false.
    Ref<Dictionary> towns_;              // town id to TownData
    // Mutable because the const method town() creates it on demand.
    mutable Ref<TownData> missingTown_;  // stands in for an unknown town id
    std::string uid_, nick_, pic_, word_, houseSkin_;
    // Use the accessors even inside the class, as the loading code does: a plain text assigned
    // here would later be read as a cipher text.
    std::string exp_, gold_, cash_, heart_;  // cipher texts
    // Masked values convert to and from int, which is why the accessors above can treat them like
    // plain numbers.
    Masked level_, goodCrop_, marketCnt_, couponCnt_, dailyCnt_, houseLevel_;
    Masked friendFarmStays_, farmStayLimit_, secretFarmStayLimit_;
    Masked heartActions_, actionGold_, actionHeart_;
    // These counters are plain integers, unlike the masked ones above.
    int todayVisit_ = 0, badVilCount_ = 0, reviveCnt_ = 0, ecoDifference_ = 0;
    int64_t gradeEnd_ = 0;
    Ref<Array> villagers_, vilActs_, vilCurrentActs_;
    Ref<FarmStayDatas> farmStays_;
    Ref<SecretFarmStayDatas> secretFarmStays_;
    std::map<int64_t, Ref<ReviveData>> revives_;
    // The key is the uid as decimal text, so a lookup has to convert the number with
    // std::to_string first.
    Ref<Dictionary> extensions_;  // uid to MapObj
};
