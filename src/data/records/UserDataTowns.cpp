#include <algorithm>

#include "data/records/MapObj.h"
#include "data/records/TownData.h"
#include "data/records/UserData.h"
#include "data/store/DataManager.h"
#include "data/util/Bounds.h"

// Keeps the dictionary's iteration order. That order decides the result when several towns match:
// firstOf takes the first, while the loops for the default and the other town's id end with the
// last.
std::vector<TownData*> UserData::towns() const
{
    std::vector<TownData*> all;
    // With no dictionary the list is empty, so searches find nothing and sums are 0.
    if (!towns_) return all;
    for (auto& [id, town] : *towns_) all.push_back(static_cast<TownData*>(town.get()));
    return all;
}

// --- All towns together

int UserData::getMyTownCount() const { return towns_ ? towns_->count() : 1; }
// Use this rather than getMyTownCount to learn whether towns are loaded, as that one also answers
// 1 when there is no dictionary.
bool UserData::hasTownData() const { return towns_ && !towns_->empty(); }
bool UserData::hasMultiTown() const { return towns_ && towns_->count() > 1; }

namespace {

// Returns null when no town passes the test, so callers compare with nullptr or choose a fallback.
template <class Test>
TownData* firstOf(const std::vector<TownData*>& towns, Test test)
{
    auto found = std::find_if(towns.begin(), towns.end(), test);
    return found == towns.end() ? nullptr : *found;
}

// Adds with boundedSum at each step instead of a plain +. Towns with 3, 0 and 4 give 3, 3 and 7 on
// the way; no towns give 0.
template <class Value>
int sumOf(const std::vector<TownData*>& towns, Value value)
{
    int sum = 0;
    for (auto* town : towns) sum = boundedSum(sum, value(town));
    return sum;
}

}  // namespace

bool UserData::hasMultiTown(int townObjID) const
{
    return firstOf(towns(), [=](TownData* town) { return town->getObjID() == townObjID; }) != nullptr;
}

bool UserData::isDefaultTown() const { return town(dataManager()->getTownID()).isDefault(); }

std::string UserData::getDefaultTownID() const
{
    std::string id;
    for (auto* town : towns()) {
        if (town->isDefault()) id = town->getTownID();
    }
    return id;
}

std::string UserData::getMultiTownID() const
{
    std::string id;
    // Doesn't stop at the first match. With the default town A followed by B and C, the result is
    // the id of C.
    for (auto* town : towns()) {
        if (!town->isDefault()) id = town->getTownID();
    }
    return id;
}

bool UserData::setNextTown(int townObjID)
{
    auto* data = dataManager();
    auto* next = firstOf(towns(), [=](TownData* town) { return town->getObjID() == townObjID; });
    // Refuses an unknown object id, a town without an id and the town already on screen. In each
    // case DataManager stays untouched.
    if (!next || next->getTownID().empty() || next->getTownID() == data->getTownID()) return false;
    // The two ids describe the same town and have to change together, because
    // findTownObjIDWithMapObj checks one and returns the other. The default id isn't changed, so
    // showDefaultTown can still lead back.
    data->setTownID(next->getTownID());
    data->setTownObjID(townObjID);
    return true;
}

bool UserData::hasTownBG(int bgID) const
{
    return firstOf(towns(), [=](TownData* town) { return town->getTownBgID() == bgID; }) != nullptr;
}

bool UserData::hasTownField(int tileID) const
{
    return firstOf(towns(), [=](TownData* town) { return town->getTownTileID() == tileID; }) != nullptr;
}

int UserData::countTownsWithout(int sceneryID) const
{
    // A town that uses the scenery for both its background and its field is left out once. With
    // three towns, one using it as background and another as field, the result is 1.
    return static_cast<int>(std::ranges::count_if(towns(), [=](TownData* town) {
        return town->getTownBgID() != sceneryID && town->getTownTileID() != sceneryID;
    }));
}

bool UserData::hasCookRoom() const
{
    return firstOf(towns(), [](TownData* town) { return town->hasCookRoom(); }) != nullptr;
}

bool UserData::hasWitherCrop() const
{
    return firstOf(towns(), [](TownData* town) { return town->hasWitherCrop(); }) != nullptr;
}

int UserData::getInstallObjectCount(int objID) const
{
    return sumOf(towns(), [=](TownData* town) { return town->getInstallObjectCount(objID); });
}

int UserData::getAllCropCount() const
{
    // Asks the TownData objects directly. The shop's value that getCropFieldCount uses for an
    // unknown id therefore never enters the sum.
    return sumOf(towns(), [](TownData* town) { return town->getCropFieldCount(); });
}

int UserData::getEcoPoint() const
{
    return sumOf(towns(), [](TownData* town) { return town->getEcoPoint(); });
}

int UserData::getUsedEcoPoint() const
{
    auto* data = dataManager();
    // DataManager's two additions belong to the player, not to a town, so they are added after the
    // sum; inside it they would count once for each town. Towns with 5 and 7 and additions of 2
    // and 1 give 12 + 3 = 15.
    int placed = sumOf(towns(), [](TownData* town) { return town->getUsedEcoPoint(); });
    // One operand is widened to 64 bits, so that adding the two numbers can't overflow before
    // boundedSum sees the result.
    return boundedSum(placed,
                      int64_t{data->getCurrentFactoryEcoAddInfo()} + data->getCurrentCropEcoAddInfo());
}

int UserData::getFactoryCount() const
{
    return sumOf(towns(), [](TownData* town) { return town->getFactoryCount(); });
}

MapObj* UserData::findMapObjWithId(int objID) const
{
    // Finds the town first and then asks only that one for the object.
    auto* holder = firstOf(towns(), [=](TownData* town) { return town->hasMapObj(objID); });
    return holder ? holder->findMapObjWithId(objID) : nullptr;
}

int UserData::findTownObjIDWithMapObj(int objID) const
{
    auto* data = dataManager();
    // The town on screen is tried first, so it wins when several towns hold the same object.
    if (town(data->getTownID()).hasMapObj(objID)) return data->getTownObjID();
    auto* holder = firstOf(towns(), [=](TownData* town) { return town->hasMapObj(objID); });
    return holder ? holder->getObjID() : -1;
}

std::string UserData::findTownUIDWithMapObj(int objID) const
{
    // Takes the first holder in the dictionary's order, without preferring the town on screen as
    // findTownObjIDWithMapObj does.
    auto* holder = firstOf(towns(), [=](TownData* town) { return town->hasMapObj(objID); });
    return holder ? holder->getTownID() : "";
}

Ref<Array> UserData::getPushObjList() const
{
    // Each call builds a new array, so a caller can add or remove entries without changing the
    // towns' lists.
    auto list = make<Array>();
    for (auto* town : towns()) {
        auto entries = town->getPushObjList();
        list->addAll(entries);
    }
    return list;
}

bool UserData::canHouseUpgrade() const
{
    // Looks up the level after the present one. When there is no entry for it, the house can't be
    // upgraded and the result is false.
    auto next = dataManager()->getHouseUpgradeInfo(boundedSum(getHouseLevel(), 1));
    return next && next->isLowLevelThen(getLevel());
}

// --- One town. An unknown id gets an empty town that ignores changes.

TownData& UserData::town(const std::string& townID) const
{
    if (auto* town = towns_ ? towns_->get<TownData>(townID) : nullptr) return *town;
    missingTown_ = make<TownData>("", false);
    return *missingTown_;
}

int UserData::getTownSize(const std::string& townID) const { return town(townID).getTownSize(); }
void UserData::setMapSize(const std::string& townID, int size) { town(townID).setTownSize(size); }
int UserData::getTownBgID(const std::string& townID) const { return town(townID).getTownBgID(); }
void UserData::setTownBgID(const std::string& townID, int bgID) { town(townID).setTownBgID(bgID); }
int UserData::getTownTileID(const std::string& townID) const { return town(townID).getTownTileID(); }
void UserData::setTownTileID(const std::string& townID, int tileID) { town(townID).setTownTileID(tileID); }
Array* UserData::getMapInfo(const std::string& townID) const { return town(townID).getMapInfo(); }
Array* UserData::getTileInfo(const std::string& townID) const { return town(townID).getTileInfo(); }
void UserData::setHasCookRoom(const std::string& townID, bool has) { town(townID).setHasCookRoom(has); }
void UserData::clearMap(const std::string& townID) { town(townID).clearMap(); }
void UserData::updateTHObject(const std::string& townID, Ref<MapObj> object)
{
    // The parameter is this method's own Ref, so it can be moved on instead of copied.
    town(townID).updateTHObject(std::move(object));
}
void UserData::addTHObject(const std::string& townID, Ref<MapObj> object)
{
    town(townID).addTHObject(std::move(object));
}
void UserData::removeTHObject(const std::string& townID, const MapObj* object)
{
    town(townID).removeTHObject(object);
}
void UserData::addTileObject(const std::string& townID, Ref<MapObj> tile)
{
    town(townID).addTileObject(std::move(tile));
}
void UserData::removeTileObject(const std::string& townID, const MapObj* tile)
{
    town(townID).removeTileObject(tile);
}
bool UserData::isEmptyMapWithRect(const std::string& townID, const Rect& rect, bool objectMode) const
{
    return town(townID).isEmptyMapWithRect(rect, objectMode);
}
bool UserData::isEmptyLoc(const std::string& townID, const MapObj* object) const
{
    return town(townID).isEmptyLoc(object);
}
void UserData::insertMapObject(const std::string& townID, const MapObj* object)
{
    town(townID).insertMapObj(object);
}
void UserData::removeMapObject(const std::string& townID, const MapObj* object)
{
    town(townID).removeMapObj(object);
}
bool UserData::isEmptyTile(const std::string& townID, const MapObj* tile) const
{
    return town(townID).isEmptyTile(tile);
}
void UserData::insertTile(const std::string& townID, const MapObj* tile) { town(townID).insertTile(tile); }
void UserData::removeTile(const std::string& townID, const MapObj* tile) { town(townID).removeTile(tile); }
bool UserData::canPlaceVillager(const std::string& townID, Point cell) const
{
    return town(townID).canPlaceVillager(cell);
}
std::pair<int, int> UserData::getTileType(const std::string& townID, const MapObj* tile) const
{
    return town(townID).getTileType(tile);
}
Ref<Array> UserData::getDirectionInfo(const std::string& townID, Point cell) const
{
    return town(townID).getDirectionInfo(cell);
}
Ref<Array> UserData::getWalkList(const std::string& townID) const { return town(townID).getWalkList(); }
void UserData::increaseEmptyCropCount(const std::string& townID) { town(townID).increaseEmptyCropCount(); }
void UserData::decreaseEmptyCropCount(const std::string& townID) { town(townID).decreaseEmptyCropCount(); }
void UserData::setCropFieldCount(const std::string& townID, int count)
{
    town(townID).setCropFieldCount(count);
}
void UserData::setEmptyCropFieldCount(const std::string& townID, int count)
{
    town(townID).setEmptyCropFieldCount(count);
}
int UserData::getEmptyCropFieldCount(const std::string& townID) const
{
    return town(townID).getEmptyCropFieldCount();
}

std::string UserData::getTownTileName(const std::string& townID) const
{
    const TownData& asked = town(townID);
    return asked.getTownID().empty() ? "" : asked.getTownTileName();
}

int UserData::getCropFieldCount(const std::string& townID) const
{
    const TownData& asked = town(townID);
    return asked.getTownID().empty() ? dataManager()->getShopEmptyFieldInfo() : asked.getCropFieldCount();
}

int UserData::updateEcoPoint(const std::string& townID, const MapObj* object, bool add)
{
    // Computes both totals anew at each call, so the same lambda serves before and after the
    // change.
    auto left = [this] { return boundedDifference(getEcoPoint(), getUsedEcoPoint()); };
    // Must be taken before the town changes, or the difference would always be 0.
    int before = left();
    town(townID).updateEcoPoint(object, add);
    int remaining = left();
    // If 100 points are available and 40 are used, 60 are left. An object that uses 15 more leaves
    // 45, so -15 goes into the running total. With an unknown town both values are equal and
    // nothing is added. The subtraction is done in 64 bits so that it can't overflow.
    ecoDifference_ = boundedSum(ecoDifference_, int64_t{remaining} - before);
    return remaining;
}
