#pragma once

#include <memory>
#include <vector>

#include "data/Prelude.h"
#include "data/util/Masked.h"

class MapData;
class MapObj;

// One of a player's towns: what stands in it, what it may hold, and which of its cells are free.
class TownData : public Object {
public:
    TownData(std::string townID, bool isDefault);
    ~TownData() override;

    // Rebuilds everything from the server's texts. In the own town it also repairs what doesn't fit and
    // notes each repair for the server.
    void setTownData(int objID, int townSize, int tileID, int bgID, const Array* mapInfo,
                     const Array* tileInfo);

    const std::string& getTownID() const { return townID_; }
    int getObjID() const { return objID_; }
    int getTownBgID() const { return bgID_; }
    void setTownBgID(int id) { bgID_ = id; }
    int getTownSize() const { return size_; }  // cells on each side
    void setTownSize(int size) { size_ = size; }
    int getTownTileID() const { return tileID_; }
    void setTownTileID(int id) { tileID_ = id; }
    std::string getTownTileName() const;  // of the tile map
    bool isDefault() const { return default_; }
    void setIsDefault() { default_ = true; }

    // --- Counters; none falls below 0 by a decrease
    int getEcoPoint() const { return ecoPoint_; }
    int getUsedEcoPoint() const { return usedEcoPoint_; }
    int getFactoryCount() const { return factories_; }
    void increaseFactoryCount();
    void decreaseFactoryCount();
    int getCropFieldCount() const { return fields_; }  // empty or planted
    void setCropFieldCount(int count) { fields_ = count; }
    void increaseCropCount();
    void decreaseCropCount();
    int getEmptyCropFieldCount() const { return emptyFields_; }
    void setEmptyCropFieldCount(int count) { emptyFields_ = count; }
    void increaseEmptyCropCount();
    void decreaseEmptyCropCount();
    // Counts an object that was placed (add) or taken away; the change of eco points and used eco points
    // together.
    int updateEcoPoint(const MapObj* object, bool add);

    // --- Objects and floor tiles
    Array* getMapInfo() const { return objects_; }
    Array* getTileInfo() const { return tiles_; }
    void addTHObject(Ref<MapObj> object);
    void removeTHObject(const MapObj* object);  // the one with this uid
    void updateTHObject(Ref<MapObj> object);    // in place of the one with its uid
    void addTileObject(Ref<MapObj> tile);
    void removeTileObject(const MapObj* tile);
    bool hasMapObj(int objID) const { return findMapObjWithId(objID) != nullptr; }
    MapObj* findMapObjWithId(int objID) const;
    int getLimitCount(int objID) const { return getInstallObjectCount(objID); }
    int getInstallObjectCount(int objID) const;
    bool hasWitherCrop() const { return witherCrop_; }
    bool hasCookRoom() const { return cookRoom_; }
    void setHasCookRoom(bool has) { cookRoom_ = has; }
    Ref<Array> getPushObjList() const;

    // --- Repairs, until the user record has collected them
    void makeRecoveryData(Ref<MapObj> object);  // gives back what it was producing
    void makeRecoveryData(const std::string& kind, Ref<MapObj> object);
    Array* getRecoveryData() const { return recoveryData_; }
    Array* getRecoveryProduct() const { return recoveryProduct_; }
    void releaseRecovery();

    // --- The grid, see MapData; nothing is free before setTownData
    bool isEmptyLoc(const MapObj* object) const;
    void insertMapObj(const MapObj* object);
    void removeMapObj(const MapObj* object);
    bool isEmptyTile(const MapObj* tile) const;
    void insertTile(const MapObj* tile);
    void removeTile(const MapObj* tile);
    std::pair<int, int> getTileType(const MapObj* tile) const;
    bool isEmptyMapWithRect(const Rect& rect, bool objectMode) const;
    bool canPlaceVillager(Point cell) const;
    Ref<Array> getWalkList() const;
    Ref<Array> getDirectionInfo(Point cell) const;
    void clearMap();

private:
    // --- Building (TownDataBuild.cpp)
    std::vector<Ref<MapObj>> sortedObjects(const Array* texts);
    void repairHouse(Ref<MapObj>& house);
    bool place(const Ref<MapObj>& object);
    void moveToFreePlace(const Ref<MapObj>& object);
    void count(MapObj* object);
    static int houseEcoPoint(const MapObj* house);

    std::string townID_;
    bool default_;
    int objID_ = 0, bgID_ = 0, tileID_ = 0;
    Masked size_, ecoPoint_, usedEcoPoint_, fields_, emptyFields_, factories_;
    bool cookRoom_ = false, witherCrop_ = false;
    std::unique_ptr<MapData> map_;
    Ref<Array> objects_, tiles_, recoveryData_, recoveryProduct_;
};
