#pragma once

#include <memory>
#include <vector>

#include "data/Prelude.h"
#include "data/util/Masked.h"

class MapData;
class MapObj;

// One town of a player: its objects, its counters and its grid.
class TownData : public Object {
public:
    TownData(std::string townID, bool isDefault);
    ~TownData() override;

    // Rebuilds the town from the server's texts. In the player's own town, objects that don't fit are moved
    // or removed, and each such repair is recorded for the server.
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
    std::string getTownTileName() const;  // name of the tile map's file
    bool isDefault() const { return default_; }
    void setIsDefault() { default_ = true; }

    // --- Counters; decreasing stops at 0
    int getEcoPoint() const { return ecoPoint_; }
    int getUsedEcoPoint() const { return usedEcoPoint_; }
    int getFactoryCount() const { return factories_; }
    void increaseFactoryCount();
    void decreaseFactoryCount();
    int getCropFieldCount() const { return fields_; }  // fields with and without a crop
    void setCropFieldCount(int count) { fields_ = count; }
    void increaseCropCount();
    void decreaseCropCount();
    int getEmptyCropFieldCount() const { return emptyFields_; }
    void setEmptyCropFieldCount(int count) { emptyFields_ = count; }
    void increaseEmptyCropCount();
    void decreaseEmptyCropCount();
    // Updates the eco points for an object that was placed (add) or removed. Returns the change of the eco
    // points and the used eco points together.
    int updateEcoPoint(const MapObj* object, bool add);

    // --- Objects and floor tiles
    Array* getMapInfo() const { return objects_; }
    Array* getTileInfo() const { return tiles_; }
    void addTHObject(Ref<MapObj> object);
    void removeTHObject(const MapObj* object);  // removes the object with the same uid
    void updateTHObject(Ref<MapObj> object);    // replaces the object with the same uid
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

    // --- Repairs, kept until UserData has collected them for the server
    void makeRecoveryData(Ref<MapObj> object);  // returns the object's unfinished product to the player
    void makeRecoveryData(const std::string& kind, Ref<MapObj> object);
    Array* getRecoveryData() const { return recoveryData_; }
    Array* getRecoveryProduct() const { return recoveryProduct_; }
    void releaseRecovery();

    // --- The grid, see MapData; before setTownData no cell is free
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

    std::string townID_;
    bool default_;
    int objID_ = 0, bgID_ = 0, tileID_ = 0;
    Masked size_, ecoPoint_, usedEcoPoint_, fields_, emptyFields_, factories_;
    bool cookRoom_ = false, witherCrop_ = false;
    std::unique_ptr<MapData> map_;
    Ref<Array> objects_, tiles_, recoveryData_, recoveryProduct_;
};
