// The records of the player and of whose town is on screen.
#include "data/DataManager.h"
#include "data/FarmStayInfo.h"
#include "data/MapObj.h"
#include "data/OfRecord.h"
#include "data/ReviveData.h"
#include "data/SecretFarmStayInfo.h"
#include "data/UserData.h"

// --- The player

std::string DataManager::getUserID() const { return of(own_.get(), &UserData::getUID); }
// The functions of this part read own_, so they answer for the player even while another town is
// on screen.
std::string DataManager::getUserPic() const { return of(own_.get(), &UserData::getPic); }
std::string DataManager::getMyUserName() const { return of(own_.get(), &UserData::getNick); }
int DataManager::getMyLevel() const { return of(own_.get(), &UserData::getLevel); }
int DataManager::getHouseLevel() const { return of(own_.get(), &UserData::getHouseLevel); }
// Gold and cash pass through toInt, so callers get a plain int whatever form the record keeps them
// in.
int DataManager::getUserGold() const { return toInt(of(own_.get(), &UserData::getGold)); }
int DataManager::getUserCash() const { return toInt(of(own_.get(), &UserData::getCash)); }
// Unlike gold and cash, hearts read as 0 during a visit. own_ is dereferenced directly here, so
// isMyTown() may only be true while the player's record exists.
int DataManager::getUserHeart() const { return isMyTown() ? toInt(own_->getHeart()) : 0; }
int DataManager::getUserMarket() const
{
    constexpr int kFreeSlots = 4;
    // The record counts only the slots beyond the free ones: a count of 3 gives 7 slots.
    return of(own_.get(), &UserData::getMarketCnt) + kFreeSlots;
}
int DataManager::getUserCoupon() const { return of(own_.get(), &UserData::getCouponCnt); }
int DataManager::getDailyCount() const { return of(own_.get(), &UserData::getDailyCnt); }
int DataManager::getGoodCrop() const { return of(own_.get(), &UserData::getGoodCrop); }
// Writes to the player's own record, also during a visit.
void DataManager::setGoodCrop(int amount) { of(own_.get(), &UserData::setGoodCrop, amount); }
bool DataManager::hasTownData() const { return of(own_.get(), &UserData::hasTownData); }

// The Ref may be the only holder of the array, so keep it in a Ref and not in a plain pointer.
Ref<Array> DataManager::getPushObjList() const { return of(own_.get(), &UserData::getPushObjList); }
// A plain pointer, which unlike the Ref above keeps nothing alive by itself.
Array* DataManager::getVilActAllList() const { return of(own_.get(), &UserData::getVilActList); }
void DataManager::setVilActAllList(const Array* list) { of(own_.get(), &UserData::setVilActList, list); }
Array* DataManager::getVilActCurrentList() const { return of(own_.get(), &UserData::getVilActCurrentList); }
// The current list has its own getter and setter, apart from the full one; code that replaces both
// has to make both calls.
void DataManager::setVilActCurrentList(const Array* list)
{
    of(own_.get(), &UserData::setVilActCurrentList, list);
}
int DataManager::getBadVilCount() const { return of(own_.get(), &UserData::getBadVilCount); }
void DataManager::setBadVilCount(int count) { of(own_.get(), &UserData::setBadVilCount, count); }
int DataManager::getEcoPoint() const { return of(own_.get(), &UserData::getEcoPoint); }
int DataManager::getUsedEcoPoint() const { return of(own_.get(), &UserData::getUsedEcoPoint); }
int DataManager::getEcoDifference() const { return of(own_.get(), &UserData::getEcoDifference); }
void DataManager::resetEcoDifference() { of(own_.get(), &UserData::resetEcoDifference); }
int DataManager::getFarmStayLimit() const { return of(own_.get(), &UserData::getFarmStayLimit); }
void DataManager::setFarmStayLimit(int count) { of(own_.get(), &UserData::setFarmStayLimit, count); }
// Secret farm stays have a limit of their own, read and set apart from getFarmStayLimit().
int DataManager::getFarmStaySecretLimit() const { return of(own_.get(), &UserData::getFarmStaySecretLimit); }
void DataManager::setFarmStaySecretLimit(int count)
{
    of(own_.get(), &UserData::setFarmStaySecretLimit, count);
}

// --- Whose town is on screen

std::string DataManager::getFUID() const { return of(shown_, &UserData::getUID); }
// The level of the town's owner, not always the player's. When a player of level 12 visits a town
// of level 40, this gives 40 and getMyLevel() gives 12. Checks on what the player may do need
// getMyLevel().
int DataManager::getUserLevel() const { return of(shown_, &UserData::getLevel); }
// Experience is kept to 64 bits, where gold and cash are narrowed to int.
int64_t DataManager::getUserExp() const { return toInt64(of(shown_, &UserData::getEXP)); }
// The owner of the town on screen; the player's own name comes from getMyUserName().
std::string DataManager::getTownUserName() const { return of(shown_, &UserData::getNick); }
std::string DataManager::getTownUserPic() const { return of(shown_, &UserData::getPic); }
std::string DataManager::getTownWord() const { return of(shown_, &UserData::getWord); }
int64_t DataManager::getTownUserGradeEnd() const { return of(shown_, &UserData::getUserGradeEnd); }
int DataManager::getTownUserTodayCount() const { return of(shown_, &UserData::getTodayVisit); }
void DataManager::setTownUserTodayCount(int count) { of(shown_, &UserData::setTodayVisit, count); }
// Lowers the count by one and stops at zero: 3 becomes 2, and 0 stays 0. Both the read and the
// write go to the record on screen.
void DataManager::updateBuddyRevivalCount() { setReviveCount(std::max(getReviveCount() - 1, 0)); }

// --- All towns of the player on screen

bool DataManager::hasMultiTown() const { return shown_ && shown_->hasMultiTown(); }
bool DataManager::hasMultiTown(int townObjID) const { return shown_ && shown_->hasMultiTown(townObjID); }
// Passes the choice to the record only; townID_, which selects the town for the functions further
// down, isn't changed here.
bool DataManager::setNextTown(int townObjID) { return of(shown_, &UserData::setNextTown, townObjID); }
// Without a record the answer is 1 and not 0, the same as for a player with a single town.
int DataManager::getMyTownCount() const { return shown_ ? shown_->getMyTownCount() : 1; }
bool DataManager::isDefaultTown() const { return of(shown_, &UserData::isDefaultTown); }
// Asks about the record as a whole, while setHasCookRoom() sets the value for the current town.
// Clearing it there need not make this false.
bool DataManager::hasCookRoom() const { return of(shown_, &UserData::hasCookRoom); }
bool DataManager::hasWitherCrop() const { return of(shown_, &UserData::hasWitherCrop); }
int DataManager::getAllCropCount() const { return of(shown_, &UserData::getAllCropCount); }
// No townID_ is passed, so the question goes to the whole record and not to the current town
// alone.
int DataManager::getInstallObjectCount(int objID) const
{
    return of(shown_, &UserData::getInstallObjectCount, objID);
}
MapObj* DataManager::findMapObjWithId(int objID) const
{
    return of(shown_, &UserData::findMapObjWithId, objID);
}
// Gives -1 when there is no record, so check the result before using it as the id of a town.
int DataManager::findTownObjIDWithMapObj(int objID) const
{
    return shown_ ? shown_->findTownObjIDWithMapObj(objID) : -1;
}
std::string DataManager::findTownUIDWithMapObj(int objID) const
{
    return of(shown_, &UserData::findTownUIDWithMapObj, objID);
}
bool DataManager::canHouseUpgrade() const { return of(shown_, &UserData::canHouseUpgrade); }
std::string DataManager::getMyhouseSkinTheme() const { return of(shown_, &UserData::getHouseSkin); }
// The theme goes to the record on screen, so the player's own town has to be shown when the
// player's own house is to change.
void DataManager::setMyHouseSkinTheme(const std::string& theme)
{
    of(shown_, &UserData::setHouseSkin, theme);
}
Ref<Array> DataManager::getVillagerData() const { return of(shown_, &UserData::getVillagerData); }
void DataManager::setVillagerData(const Array* villagers, bool)
{
    of(shown_, &UserData::setVillagerData, villagers);
}
int DataManager::getReviveCount() const { return of(shown_, &UserData::getReviveCnt); }
void DataManager::setReviveCount(int count) { of(shown_, &UserData::setReviveCnt, count); }
void DataManager::setActionCount(const Dictionary* actions)
{
    of(shown_, &UserData::setActionCount, actions);
}
int DataManager::getHeartActionCount() const { return of(shown_, &UserData::getRemainHeartActionCount); }
void DataManager::decreaseRemainHeartActionCount() { of(shown_, &UserData::decreaseRemainHeartActionCount); }
int DataManager::getActionRewardGold() const { return of(shown_, &UserData::getActionRewardGold); }
int DataManager::getActionRewardHeart() const { return of(shown_, &UserData::getActionRewardHeart); }
// Checks the pointer itself instead of using of(), because UserData has two functions of this name
// and a bare member pointer wouldn't say which one is meant. The overload below and hasMultiTown()
// do the same.
void DataManager::addExtendObjectInfo(const Array* fields)
{
    if (shown_) shown_->addExtendObjectInfo(fields);
}
void DataManager::addExtendObjectInfo(const MapObj* landmark)
{
    if (shown_) shown_->addExtendObjectInfo(landmark);
}
void DataManager::updateExtendObjectInfo(MapObj* landmark)
{
    of(shown_, &UserData::updateExtendObjectInfo, landmark);
}
void DataManager::updateVilClothData() { of(shown_, &UserData::updateVillClothData); }

// --- The current town on screen

Array* DataManager::getMapInfo() const { return of(shown_, &UserData::getMapInfo, townID_); }
// From here on townID_ goes along as the first argument, so the same call can answer differently
// once another town of the same owner becomes current.
Array* DataManager::getTileInfo() const { return of(shown_, &UserData::getTileInfo, townID_); }
// Adding an object and insertMapObject() are separate calls to the record, and neither function
// here makes the other's call. The same holds for addTileObject() and insertTile().
void DataManager::addTHObject(Ref<MapObj> object) { of(shown_, &UserData::addTHObject, townID_, object); }
void DataManager::removeTHObject(const MapObj* object)
{
    of(shown_, &UserData::removeTHObject, townID_, object);
}
void DataManager::updateTHObject(Ref<MapObj> object)
{
    of(shown_, &UserData::updateTHObject, townID_, object);
}
void DataManager::addTileObject(Ref<MapObj> tile) { of(shown_, &UserData::addTileObject, townID_, tile); }
void DataManager::removeTileObject(const MapObj* tile)
{
    of(shown_, &UserData::removeTileObject, townID_, tile);
}
int DataManager::getTownSize() const { return of(shown_, &UserData::getTownSize, townID_); }
void DataManager::setMapSize(int size) { of(shown_, &UserData::setMapSize, townID_, size); }
int DataManager::getTownBgID() const { return of(shown_, &UserData::getTownBgID, townID_); }
void DataManager::setTownBgID(int id) { of(shown_, &UserData::setTownBgID, townID_, id); }
int DataManager::getTownTileID() const { return of(shown_, &UserData::getTownTileID, townID_); }
void DataManager::setTownTileID(int id) { of(shown_, &UserData::setTownTileID, townID_, id); }
// The result is a file path and not the bare name: what the record holds goes through
// getAssetFilePath() first.
std::string DataManager::getTownTileName() const
{
    return getAssetFilePath(of(shown_, &UserData::getTownTileName, townID_));
}
void DataManager::clearMap() { of(shown_, &UserData::clearMap, townID_); }
bool DataManager::isEmptyLoc(const MapObj* object) const
{
    return of(shown_, &UserData::isEmptyLoc, townID_, object);
}
bool DataManager::isEmptyMapWithRect(const Rect& rect, bool objects) const
{
    return of(shown_, &UserData::isEmptyMapWithRect, townID_, rect, objects);
}
void DataManager::insertMapObject(const MapObj* object)
{
    of(shown_, &UserData::insertMapObject, townID_, object);
}
void DataManager::removeMapObject(const MapObj* object)
{
    of(shown_, &UserData::removeMapObject, townID_, object);
}
// Tiles have their own check and their own insert and remove calls. Use isEmptyLoc() for objects
// and this one for tiles.
bool DataManager::isEmptyTile(const MapObj* tile) const
{
    return of(shown_, &UserData::isEmptyTile, townID_, tile);
}
void DataManager::insertTile(const MapObj* tile) { of(shown_, &UserData::insertTile, townID_, tile); }
void DataManager::removeTile(const MapObj* tile) { of(shown_, &UserData::removeTile, townID_, tile); }
std::pair<int, int> DataManager::getTileType(const MapObj* tile) const
{
    return of(shown_, &UserData::getTileType, townID_, tile);
}
// Returned as a Ref, so hold it in one for as long as the list is walked through.
Ref<Array> DataManager::getWalkList() const { return of(shown_, &UserData::getWalkList, townID_); }
Ref<Array> DataManager::getDirectionInfo(Point cell) const
{
    return of(shown_, &UserData::getDirectionInfo, townID_, cell);
}
bool DataManager::canPlaceVillager(Point cell) const
{
    return of(shown_, &UserData::canPlaceVillager, townID_, cell);
}
int DataManager::getCropFieldCount() const { return of(shown_, &UserData::getCropFieldCount, townID_); }
void DataManager::setCropFieldCount(int count) { of(shown_, &UserData::setCropFieldCount, townID_, count); }
int DataManager::getEmptyCropFieldCount() const
{
    return of(shown_, &UserData::getEmptyCropFieldCount, townID_);
}
// The value goes on unchecked, so the caller has to keep it between 0 and getCropFieldCount().
void DataManager::setEmptyCropFieldCount(int count)
{
    of(shown_, &UserData::setEmptyCropFieldCount, townID_, count);
}
void DataManager::increaseEmptyCropCount() { of(shown_, &UserData::increaseEmptyCropCount, townID_); }
void DataManager::decreaseEmptyCropCount() { of(shown_, &UserData::decreaseEmptyCropCount, townID_); }
void DataManager::setHasCookRoom(bool has) { of(shown_, &UserData::setHasCookRoom, townID_, has); }

// --- What friends left there

void DataManager::setReviveInfo(const Array* entries, bool mine)
{
    // The caller says whose entries these are, so the player's own can be stored while another
    // town is on screen.
    of(mine ? own_.get() : visited_.get(), &UserData::setReviveInfo, entries);
}
bool DataManager::hasReviveInfo() const
{
    // Here the town on screen decides: during a visit the entries of the visited town count, and
    // the player's own are not looked at.
    return of(isMyTown() ? own_.get() : visited_.get(), &UserData::hasReviveInfo);
}
const ReviveData* DataManager::getReviveData(int64_t objectUid) const
{
    // The pointer holds no reference, so don't count on it after the entries were removed or
    // replaced.
    return of(isMyTown() ? own_.get() : visited_.get(), &UserData::getReviveInfo, objectUid);
}
void DataManager::removeReviveInfo(int64_t objectUid)
{
    // Works on the player's record whatever town is shown. An entry that getReviveData() found
    // during a visit lies in the visited record and isn't touched.
    of(own_.get(), &UserData::removeReviveInfo, objectUid);
}
// Goes to the record on screen, which is where getReviveData() looks next.
void DataManager::addRevive(const Dictionary* entry) { of(shown_, &UserData::addReviveInfo, entry); }
void DataManager::setFarmStayList(const Array* stays)
{
    // The reset comes first so that the new list replaces the old one; without it the stays of an
    // earlier call would remain beside the new ones.
    of(shown_, &UserData::resetFarmStay);
    of(shown_, &UserData::addFarmStays, stays);
}
void DataManager::setSecretFarmStayList(const Array* stays)
{
    // Clears the secret stays only; the ordinary ones have a reset of their own.
    of(shown_, &UserData::resetSecretFarmStay);
    of(shown_, &UserData::addSecretFarmStays, stays);
}
// Adds a single stay to those present, with no reset, unlike setFarmStayList().
void DataManager::addFarmStay(const Dictionary* stay) { of(shown_, &UserData::addFarmStay, stay); }
// Object uids have 64 bits, so don't pass one through an int on the way here.
FarmStayInfo* DataManager::findFarmStayWithObjUid(int64_t objectUid) const
{
    return of(shown_, &UserData::findFarmStayWithObjUid, objectUid);
}
// Searches the secret stays only; a caller that doesn't know the kind of a stay has to ask both
// functions.
SecretFarmStayInfo* DataManager::findSecretFarmStayWithObjUid(int64_t objectUid) const
{
    return of(shown_, &UserData::findSecretFarmStayWithObjUid, objectUid);
}
void DataManager::removeFarmStayWithUId(int64_t objectUid)
{
    // Don't use a pointer from findFarmStayWithObjUid() for this uid after the call.
    of(shown_, &UserData::removeFarmStayWithId, objectUid);
}
void DataManager::removeSecretFarmStayWithUId(int64_t objectUid)
{
    of(shown_, &UserData::removeSecretFarmStayWithId, objectUid);
}
int DataManager::getFriendFarmStayCount() const { return of(shown_, &UserData::getFriendFarmstayCount); }
// Set on its own: nothing in these functions derives the count from the list of stays.
void DataManager::setFriendFarmStayCount(int count) { of(shown_, &UserData::setFriendFarmstayCount, count); }
