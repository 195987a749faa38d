// Operations that forward to the player's record (own_) or to that of the town on screen (shown_).
#include "data/records/MapObj.h"
#include "data/records/UserData.h"
#include "data/records/social/FarmStayInfo.h"
#include "data/records/social/ReviveData.h"
#include "data/records/social/SecretFarmStayInfo.h"
#include "data/store/DataManager.h"
#include "data/util/Bounds.h"
#include "engine/core/CallIf.h"

// --- The player

std::string DataManager::getUserID() const { return callIf(own_.get(), &UserData::getUID); }
std::string DataManager::getUserPic() const { return callIf(own_.get(), &UserData::getPic); }
std::string DataManager::getMyUserName() const { return callIf(own_.get(), &UserData::getNick); }
// The level of the player, whichever town is on screen. getUserLevel() reads the owner of the
// shown town, so the two can differ during a visit.
int DataManager::getMyLevel() const { return callIf(own_.get(), &UserData::getLevel); }
// Unlike its neighbours this reads shown_, so during a visit it gives the house level of the town
// being visited and not the player's own.
int DataManager::getHouseLevel() const { return callIf(shown_, &UserData::getHouseLevel); }
// The amount is handled as a 64-bit value and goes through bounded() before it becomes an int. A
// 32-bit int ends at 2,147,483,647, and a plain conversion of 3,000,000,000 would typically come
// out as -1,294,967,296.
int DataManager::getUserGold() const { return bounded(toInt64(callIf(own_.get(), &UserData::getGold))); }
int DataManager::getUserCash() const { return bounded(toInt64(callIf(own_.get(), &UserData::getCash))); }
// Gives 0 whenever the player's own town is not the current one, so a zero does not prove that the
// player has no hearts. own_ is dereferenced directly, which relies on isMyTown() being true only
// while own_ is set.
int DataManager::getUserHeart() const { return isMyTown() ? bounded(toInt64(own_->getHeart())) : 0; }
int DataManager::getUserMarket() const
{
    constexpr int kFreeSlots = 4;
    // The record's count leaves out the free slots, so they are added here: a count of 3 gives 7,
    // and a count of 0 still gives 4. Code that reads getMarketCnt() directly has to add them
    // itself.
    return boundedSum(callIf(own_.get(), &UserData::getMarketCnt), kFreeSlots);
}
int DataManager::getUserCoupon() const { return callIf(own_.get(), &UserData::getCouponCnt); }
int DataManager::getDailyCount() const { return callIf(own_.get(), &UserData::getDailyCnt); }
int DataManager::getGoodCrop() const { return callIf(own_.get(), &UserData::getGoodCrop); }
void DataManager::setGoodCrop(int amount) { callIf(own_.get(), &UserData::setGoodCrop, amount); }
bool DataManager::hasTownData() const { return callIf(own_.get(), &UserData::hasTownData); }

Ref<Array> DataManager::getPushObjList() const { return callIf(own_.get(), &UserData::getPushObjList); }
// Hands out a bare pointer, unlike getPushObjList() with its Ref, so it is better fetched again
// than kept.
Array* DataManager::getVilActAllList() const { return callIf(own_.get(), &UserData::getVilActList); }
void DataManager::setVilActAllList(const Array* list) { callIf(own_.get(), &UserData::setVilActList, list); }
Array* DataManager::getVilActCurrentList() const
{
    return callIf(own_.get(), &UserData::getVilActCurrentList);
}
void DataManager::setVilActCurrentList(const Array* list)
{
    callIf(own_.get(), &UserData::setVilActCurrentList, list);
}
int DataManager::getBadVilCount() const { return callIf(own_.get(), &UserData::getBadVilCount); }
void DataManager::setBadVilCount(int count) { callIf(own_.get(), &UserData::setBadVilCount, count); }
int DataManager::getEcoPoint() const { return callIf(own_.get(), &UserData::getEcoPoint); }
int DataManager::getUsedEcoPoint() const { return callIf(own_.get(), &UserData::getUsedEcoPoint); }
int DataManager::getEcoDifference() const { return callIf(own_.get(), &UserData::getEcoDifference); }
void DataManager::resetEcoDifference() { callIf(own_.get(), &UserData::resetEcoDifference); }
// The limits come from the player's own record, while the lists of stays further down belong to
// shown_. Comparing the two during a visit would mix the data of two players.
int DataManager::getFarmStayLimit() const { return callIf(own_.get(), &UserData::getFarmStayLimit); }
void DataManager::setFarmStayLimit(int count) { callIf(own_.get(), &UserData::setFarmStayLimit, count); }
int DataManager::getFarmStaySecretLimit() const
{
    return callIf(own_.get(), &UserData::getFarmStaySecretLimit);
}
void DataManager::setFarmStaySecretLimit(int count)
{
    callIf(own_.get(), &UserData::setFarmStaySecretLimit, count);
}

// --- The owner of the town on screen

std::string DataManager::getFUID() const { return callIf(shown_, &UserData::getUID); }
int DataManager::getUserLevel() const { return callIf(shown_, &UserData::getLevel); }
// Stays 64 bits wide, without the narrowing that gold and cash go through, and so suits
// getLevelFromExp().
int64_t DataManager::getUserExp() const { return toInt64(callIf(shown_, &UserData::getEXP)); }
std::string DataManager::getTownUserName() const { return callIf(shown_, &UserData::getNick); }
std::string DataManager::getTownUserPic() const { return callIf(shown_, &UserData::getPic); }
std::string DataManager::getTownWord() const { return callIf(shown_, &UserData::getWord); }
int64_t DataManager::getTownUserGradeEnd() const { return callIf(shown_, &UserData::getUserGradeEnd); }
int DataManager::getTownUserTodayCount() const { return callIf(shown_, &UserData::getTodayVisit); }
void DataManager::setTownUserTodayCount(int count) { callIf(shown_, &UserData::setTodayVisit, count); }
// Lowers the count by one but never below zero. Raising it to at least 1 before subtracting is
// what sets the floor: 3 becomes 2, 1 becomes 0, and 0 is first lifted to 1 and so stays 0.
void DataManager::updateBuddyRevivalCount() { setReviveCount(std::max(getReviveCount(), 1) - 1); }

// --- All towns of the player on screen

bool DataManager::hasMultiTown() const { return shown_ && shown_->hasMultiTown(); }
bool DataManager::hasMultiTown(int townObjID) const { return shown_ && shown_->hasMultiTown(townObjID); }
// Nothing here changes townID_, which the methods for the current town pass along. They keep
// addressing the same town until townID_ itself is set.
bool DataManager::setNextTown(int townObjID) { return callIf(shown_, &UserData::setNextTown, townObjID); }
// Falls back to 1, not 0, so callers see a single town even when no record is on screen.
int DataManager::getMyTownCount() const { return shown_ ? shown_->getMyTownCount() : 1; }
bool DataManager::isDefaultTown() const { return callIf(shown_, &UserData::isDefaultTown); }
// Asks the record without naming a town, whereas setHasCookRoom() sets the flag for the town in
// townID_.
bool DataManager::hasCookRoom() const { return callIf(shown_, &UserData::hasCookRoom); }
bool DataManager::hasWitherCrop() const { return callIf(shown_, &UserData::hasWitherCrop); }
int DataManager::getAllCropCount() const { return callIf(shown_, &UserData::getAllCropCount); }
// objID names a kind of object, not one placed piece, so the result can be greater than one.
int DataManager::getInstallObjectCount(int objID) const
{
    return callIf(shown_, &UserData::getInstallObjectCount, objID);
}
MapObj* DataManager::findMapObjWithId(int objID) const
{
    return callIf(shown_, &UserData::findMapObjWithId, objID);
}
// With no record on screen the answer is -1. Test for it before using the result as a town id, for
// example in setNextTown().
int DataManager::findTownObjIDWithMapObj(int objID) const
{
    return shown_ ? shown_->findTownObjIDWithMapObj(objID) : -1;
}
std::string DataManager::findTownUIDWithMapObj(int objID) const
{
    return callIf(shown_, &UserData::findTownUIDWithMapObj, objID);
}
bool DataManager::canHouseUpgrade() const { return callIf(shown_, &UserData::canHouseUpgrade); }
std::string DataManager::getMyhouseSkinTheme() const { return callIf(shown_, &UserData::getHouseSkin); }
void DataManager::setMyHouseSkinTheme(const std::string& theme)
{
    callIf(shown_, &UserData::setHouseSkin, theme);
}
Ref<Array> DataManager::getVillagerData() const { return callIf(shown_, &UserData::getVillagerData); }
void DataManager::setVillagerData(const Array* villagers, bool)
{
    callIf(shown_, &UserData::setVillagerData, villagers);
}
// updateBuddyRevivalCount() reads through this method and writes through setReviveCount(), so both
// have to keep using the same record.
int DataManager::getReviveCount() const { return callIf(shown_, &UserData::getReviveCnt); }
void DataManager::setReviveCount(int count) { callIf(shown_, &UserData::setReviveCnt, count); }
void DataManager::setActionCount(const Dictionary* actions)
{
    callIf(shown_, &UserData::setActionCount, actions);
}
int DataManager::getHeartActionCount() const { return callIf(shown_, &UserData::getRemainHeartActionCount); }
void DataManager::decreaseRemainHeartActionCount()
{
    callIf(shown_, &UserData::decreaseRemainHeartActionCount);
}
int DataManager::getActionRewardGold() const { return callIf(shown_, &UserData::getActionRewardGold); }
int DataManager::getActionRewardHeart() const { return callIf(shown_, &UserData::getActionRewardHeart); }
// Tests shown_ by hand because the record takes either an array or a map object under this name.
// The address of an overloaded method does not tell a template such as callIf() which version is
// meant.
void DataManager::addExtendObjectInfo(const Array* fields)
{
    if (shown_) shown_->addExtendObjectInfo(fields);
}
void DataManager::addExtendObjectInfo(const MapObj* landmark)
{
    if (shown_) shown_->addExtendObjectInfo(landmark);
}
// The landmark is not const here, unlike in addExtendObjectInfo(), so expect that the object
// passed in may be changed.
void DataManager::updateExtendObjectInfo(MapObj* landmark)
{
    callIf(shown_, &UserData::updateExtendObjectInfo, landmark);
}
void DataManager::updateVilClothData() { callIf(shown_, &UserData::updateVillClothData); }

// --- The current town on screen

Array* DataManager::getMapInfo() const { return callIf(shown_, &UserData::getMapInfo, townID_); }
// shown_ selects the player and townID_ selects one of that player's towns. The two must be
// changed together: an id left over from another player would ask this record for the wrong town.
// The same holds for each method below that passes townID_.
Array* DataManager::getTileInfo() const { return callIf(shown_, &UserData::getTileInfo, townID_); }
// Adding an object here and entering it with insertMapObject() are separate operations, and
// neither method calls the other at this level. The same goes for removeTHObject() and
// removeMapObject().
void DataManager::addTHObject(Ref<MapObj> object) { callIf(shown_, &UserData::addTHObject, townID_, object); }
void DataManager::removeTHObject(const MapObj* object)
{
    callIf(shown_, &UserData::removeTHObject, townID_, object);
}
void DataManager::updateTHObject(Ref<MapObj> object)
{
    callIf(shown_, &UserData::updateTHObject, townID_, object);
}
void DataManager::addTileObject(Ref<MapObj> tile) { callIf(shown_, &UserData::addTileObject, townID_, tile); }
void DataManager::removeTileObject(const MapObj* tile)
{
    callIf(shown_, &UserData::removeTileObject, townID_, tile);
}
int DataManager::getTownSize() const { return callIf(shown_, &UserData::getTownSize, townID_); }
void DataManager::setMapSize(int size) { callIf(shown_, &UserData::setMapSize, townID_, size); }
int DataManager::getTownBgID() const { return callIf(shown_, &UserData::getTownBgID, townID_); }
void DataManager::setTownBgID(int id) { callIf(shown_, &UserData::setTownBgID, townID_, id); }
int DataManager::getTownTileID() const { return callIf(shown_, &UserData::getTownTileID, townID_); }
void DataManager::setTownTileID(int id) { callIf(shown_, &UserData::setTownTileID, townID_, id); }
// The record's tile name is passed through getAssetFilePath(), so callers get a path and must not
// resolve it a second time.
std::string DataManager::getTownTileName() const
{
    return getAssetFilePath(callIf(shown_, &UserData::getTownTileName, townID_));
}
// Addresses only the town in townID_; the record's other towns are not named in the call.
void DataManager::clearMap() { callIf(shown_, &UserData::clearMap, townID_); }
// Only answers the question and reserves nothing. insertMapObject() does not ask it first, so a
// caller that must not overlap other objects has to check before inserting.
bool DataManager::isEmptyLoc(const MapObj* object) const
{
    return callIf(shown_, &UserData::isEmptyLoc, townID_, object);
}
bool DataManager::isEmptyMapWithRect(const Rect& rect, bool objects) const
{
    return callIf(shown_, &UserData::isEmptyMapWithRect, townID_, rect, objects);
}
void DataManager::insertMapObject(const MapObj* object)
{
    callIf(shown_, &UserData::insertMapObject, townID_, object);
}
void DataManager::removeMapObject(const MapObj* object)
{
    callIf(shown_, &UserData::removeMapObject, townID_, object);
}
// The counterpart of isEmptyLoc() for tiles, likewise to be asked before insertTile(), which makes
// no check of its own here.
bool DataManager::isEmptyTile(const MapObj* tile) const
{
    return callIf(shown_, &UserData::isEmptyTile, townID_, tile);
}
void DataManager::insertTile(const MapObj* tile) { callIf(shown_, &UserData::insertTile, townID_, tile); }
void DataManager::removeTile(const MapObj* tile) { callIf(shown_, &UserData::removeTile, townID_, tile); }
std::pair<int, int> DataManager::getTileType(const MapObj* tile) const
{
    return callIf(shown_, &UserData::getTileType, townID_, tile);
}
Ref<Array> DataManager::getWalkList() const { return callIf(shown_, &UserData::getWalkList, townID_); }
Ref<Array> DataManager::getDirectionInfo(Point cell) const
{
    return callIf(shown_, &UserData::getDirectionInfo, townID_, cell);
}
bool DataManager::canPlaceVillager(Point cell) const
{
    return callIf(shown_, &UserData::canPlaceVillager, townID_, cell);
}
int DataManager::getCropFieldCount() const { return callIf(shown_, &UserData::getCropFieldCount, townID_); }
// Passes on the total alone. The number of empty fields has its own setter and its own methods to
// step it up and down, and no method here adjusts both, so a caller that adds or removes a field
// has to consider each.
void DataManager::setCropFieldCount(int count)
{
    callIf(shown_, &UserData::setCropFieldCount, townID_, count);
}
int DataManager::getEmptyCropFieldCount() const
{
    return callIf(shown_, &UserData::getEmptyCropFieldCount, townID_);
}
void DataManager::setEmptyCropFieldCount(int count)
{
    callIf(shown_, &UserData::setEmptyCropFieldCount, townID_, count);
}
void DataManager::increaseEmptyCropCount() { callIf(shown_, &UserData::increaseEmptyCropCount, townID_); }
void DataManager::decreaseEmptyCropCount() { callIf(shown_, &UserData::decreaseEmptyCropCount, townID_); }
void DataManager::setHasCookRoom(bool has) { callIf(shown_, &UserData::setHasCookRoom, townID_, has); }

// --- What friends left there

void DataManager::setReviveInfo(const Array* entries, bool mine)
{
    // The flag selects the record, not the town on screen, so entries can be stored for a town
    // that is not being shown. With the flag false they go to visited_, which has to be set
    // beforehand for them to reach a record.
    callIf(mine ? own_.get() : visited_.get(), &UserData::setReviveInfo, entries);
}
bool DataManager::hasReviveInfo() const { return callIf(shown_, &UserData::hasReviveInfo); }
const ReviveData* DataManager::getReviveData(int64_t objectUid) const
{
    return callIf(shown_, &UserData::getReviveInfo, objectUid);
}
// Works on the player's own record even during a visit, while getReviveData() and addRevive() use
// shown_. When shown_ is another player's record, the entries those two work with are not the ones
// removed here.
void DataManager::removeReviveInfo(int64_t objectUid)
{
    callIf(own_.get(), &UserData::removeReviveInfo, objectUid);
}
void DataManager::addRevive(const Dictionary* entry) { callIf(shown_, &UserData::addReviveInfo, entry); }
void DataManager::setFarmStayList(const Array* stays)
{
    // The reset has to come first so that the new list replaces the old one. With two stays held
    // and three passed in, three remain; without the reset there would be five, and in the
    // opposite order none.
    callIf(shown_, &UserData::resetFarmStay);
    callIf(shown_, &UserData::addFarmStays, stays);
}
// Replaces the secret stays in the same reset-then-add order, through calls of their own, so the
// ordinary stays are not part of it.
void DataManager::setSecretFarmStayList(const Array* stays)
{
    callIf(shown_, &UserData::resetSecretFarmStay);
    callIf(shown_, &UserData::addSecretFarmStays, stays);
}
// Adds one stay to those already held, without the reset that setFarmStayList() makes.
void DataManager::addFarmStay(const Dictionary* stay) { callIf(shown_, &UserData::addFarmStay, stay); }
// Stays are looked up by the 64-bit id of one placed object, not by the int objID that
// findMapObjWithId() takes. The compiler would silently widen an objID, and the search would then
// run on the wrong number. Do not keep the returned pointer across setFarmStayList() or
// removeFarmStayWithUId().
FarmStayInfo* DataManager::findFarmStayWithObjUid(int64_t objectUid) const
{
    return callIf(shown_, &UserData::findFarmStayWithObjUid, objectUid);
}
SecretFarmStayInfo* DataManager::findSecretFarmStayWithObjUid(int64_t objectUid) const
{
    return callIf(shown_, &UserData::findSecretFarmStayWithObjUid, objectUid);
}
void DataManager::removeFarmStayWithUId(int64_t objectUid)
{
    callIf(shown_, &UserData::removeFarmStayWithId, objectUid);
}
void DataManager::removeSecretFarmStayWithUId(int64_t objectUid)
{
    callIf(shown_, &UserData::removeSecretFarmStayWithId, objectUid);
}
int DataManager::getFriendFarmStayCount() const { return callIf(shown_, &UserData::getFriendFarmstayCount); }
// This count is set separately from the list of stays: none of the methods above that add, replace
// or remove stays calls it, so whoever changes the stays has to see that the count still fits.
void DataManager::setFriendFarmStayCount(int count)
{
    callIf(shown_, &UserData::setFriendFarmstayCount, count);
}
