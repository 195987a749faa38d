/*
 * Keeps a town's objects, floor tiles and counters, and answers questions about free cells. The
 * lists and the grid are changed by separate calls: addTHObject puts an object in the list, while
 * insertMapObj passes it on to MapData to take its cells. Counters are separate too, so placing or
 * removing an object takes a call for each of the three. The lists and the grid may still be null
 * before setTownData, and the functions here allow for that.
 */
#include "data/records/TownData.h"

#include "data/records/MapData.h"
#include "data/records/MapObj.h"
#include "data/records/PushObj.h"
#include "data/store/DataManager.h"

namespace {

// Returns the index of the first object with this uid, or -1 when there is none or the list is
// null.
int indexOfUid(const Array* objects, int64_t uid)
{
    for (int i = 0; objects && i < objects->count(); ++i) {
        if (static_cast<MapObj*>(objects->at(i))->getUid() == uid) return i;
    }
    return -1;
}

// A null object is ignored. The list is created on the first add, because a town has none before
// setTownData.
void addOnce(Ref<Array>& objects, Ref<MapObj> object)
{
    if (!object) return;
    if (!objects) objects = make<Array>();
    if (!objects->has(object)) objects->add(std::move(object));
}

// Compares uids and not pointers, so the caller may pass another instance of the object that is in
// the list.
void removeByUid(Array* objects, const MapObj* object)
{
    int index = object ? indexOfUid(objects, object->getUid()) : -1;
    if (index >= 0) objects->removeAt(index);
}

// Without the test, a removal too many would take the counter below 0.
void decrease(Masked& counter)
{
    if (counter > 0) counter -= 1;
}

}  // namespace

TownData::TownData(std::string townID, bool isDefault) : townID_(std::move(townID)), default_(isDefault) {}
TownData::~TownData() = default;

std::string TownData::getTownTileName() const
{
    // Tile ID 3 and size 40 give "3_40.tmx".
    return formatText("%d_%d.tmx", getTownTileID(), getTownSize());
}

// --- Counters

void TownData::increaseFactoryCount() { factories_ += 1; }
void TownData::decreaseFactoryCount() { decrease(factories_); }
void TownData::increaseCropCount() { fields_ += 1; }
void TownData::decreaseCropCount() { decrease(fields_); }
void TownData::increaseEmptyCropCount() { emptyFields_ += 1; }
void TownData::decreaseEmptyCropCount() { decrease(emptyFields_); }

// --- Objects and floor tiles

void TownData::addTHObject(Ref<MapObj> object) { addOnce(objects_, std::move(object)); }
void TownData::removeTHObject(const MapObj* object) { removeByUid(objects_, object); }
void TownData::addTileObject(Ref<MapObj> tile) { addOnce(tiles_, std::move(tile)); }
void TownData::removeTileObject(const MapObj* tile) { removeByUid(tiles_, tile); }

// The new object goes to the end of the list, so the order changes. An unknown uid changes
// nothing; the object is not added then. Grid and counters stay as they are.
void TownData::updateTHObject(Ref<MapObj> object)
{
    int index = object ? indexOfUid(objects_, object->getUid()) : -1;
    if (index < 0) return;
    objects_->removeAt(index);
    objects_->add(std::move(object));
}

// Several objects may share an ID; the first in list order is returned. The list keeps its
// reference, so the caller doesn't own the result.
MapObj* TownData::findMapObjWithId(int objID) const
{
    for (int i = 0; objects_ && i < objects_->count(); ++i) {
        auto* object = static_cast<MapObj*>(objects_->at(i));
        if (object->getObjID() == objID) return object;
    }
    return nullptr;
}

int TownData::getInstallObjectCount(int objID) const
{
    int count = 0;
    for (int i = 0; objects_ && i < objects_->count(); ++i) {
        const int id = static_cast<MapObj*>(objects_->at(i))->getObjID();
        // An object also counts when countsAs maps its ID to the one asked for. One that meets
        // both conditions is still counted once.
        if (id == objID || dataManager()->countsAs(id) == objID) ++count;
    }
    return count;
}

// Collects one entry for each object that has something to announce, with the object's end time as
// the time. End times already past are not filtered out here.
Ref<Array> TownData::getPushObjList() const
{
    auto list = make<Array>();
    for (int i = 0; objects_ && i < objects_->count(); ++i) {
        auto* object = static_cast<MapObj*>(objects_->at(i));
        auto add = [&](int id, FIELD_ACTION action, PRODUCT_TYPE product) {
            list->add(make<PushObj>(object->getEndTime(), id, action, product));
        };
        switch (object->getObjType()) {
            case otTree:
                // A tree is announced by its product, but a crop by its own object ID.
                add(object->getProduct_id(), FieldAction::kWater, ptItem);
                break;
            case otCrop:
                add(object->getObjID(), FieldAction::kWater, ptItem);
                break;
            case otShed:
            case otFactory:
            case otVault:
            case otThemePark: {
                // Only a vault has a product type of its own; the other three use ptItem.
                PRODUCT_TYPE product = object->getObjType() == otVault ? object->getProductType() : ptItem;
                // The state decides what the text names: a factory in osSeed with product 50 gives
                // ID 50 and kFeed, while one in osBuilding gives the factory's own ID. Other
                // states add nothing.
                if (object->getState() == osSeed) add(object->getProduct_id(), FieldAction::kFeed, product);
                if (object->getState() == osBuilding)
                    add(object->getObjID(), FieldAction::kInstallFromShop, product);
                break;
            }
        }
    }
    return list;
}

// --- The grid

bool TownData::isEmptyLoc(const MapObj* object) const { return map_ && object && map_->isEmpty(object); }
bool TownData::isEmptyTile(const MapObj* tile) const { return map_ && tile && map_->isEmptyTile(tile); }
bool TownData::canPlaceVillager(Point cell) const { return map_ && map_->canPlaceVillager(cell); }

// Without a grid the answer is false, so nothing can be placed before setTownData.
bool TownData::isEmptyMapWithRect(const Rect& rect, bool objectMode) const
{
    return map_ && map_->isEmptyWithRect(rect, objectMode);
}

std::pair<int, int> TownData::getTileType(const MapObj* tile) const
{
    return map_ && tile ? map_->getTileType(tile) : std::pair(0, 0);
}

// Without a grid the result is an empty list and not null, so callers can loop over it directly.
Ref<Array> TownData::getWalkList() const { return map_ ? map_->getWalkList() : make<Array>(); }

Ref<Array> TownData::getDirectionInfo(Point cell) const
{
    return map_ ? map_->getDirectionInfo(cell) : make<Array>();
}

void TownData::insertMapObj(const MapObj* object)
{
    if (map_ && object) map_->insertMapObj(object);
}

void TownData::removeMapObj(const MapObj* object)
{
    if (map_ && object) map_->removeMapObj(object);
}

void TownData::insertTile(const MapObj* tile)
{
    if (map_ && tile) map_->insertTile(tile);
}

void TownData::removeTile(const MapObj* tile)
{
    if (map_ && tile) map_->removeTile(tile);
}

void TownData::clearMap()
{
    if (map_) map_->clearMap();
}
