#pragma once

#include <vector>

#include "data/Prelude.h"

class MapObj;
class TownData;

// The grid of a town: which cells are taken by objects. Floor tiles lie under the objects and have a second
// grid.
class MapData {
public:
    explicit MapData(const TownData& town);
    void DoInitial();  // resizes the grid to the town's present size and frees every cell
    void clearMap() { DoInitial(); }
    int getSize() const { return size_; }  // cells on each side; 0 for an impossible town size

    bool isEmpty(const MapObj* object) const;
    void insertMapObj(const MapObj* object);
    void removeMapObj(const MapObj* object);

    bool isEmptyTile(const MapObj* tile) const;
    void insertTile(const MapObj* tile);
    void removeTile(const MapObj* tile);

    // A rectangle extends from its origin toward smaller columns and rows, like an object's footprint.
    bool isEmptyWithRect(const Rect& rect, bool objectMode) const;

    // Villagers walk on roads.
    bool canPlaceVillager(Point cell) const;
    Ref<Array> getWalkList() const;  // {"x", "y"} of every road cell
    // The directions in which a road leads on from the cell: "1" row + 1, "2" row − 1, "3" column − 1, "4"
    // column + 1.
    Ref<Array> getDirectionInfo(Point cell) const;

    // The picture (1 to 20) that a floor tile shows, and the number of quarter turns, so that the tile joins
    // neighbours of the same art.
    std::pair<int, int> getTileType(const MapObj* tile);
    template <class... Numbers>
    bool existEdgeType(int, Numbers... neighbours) const
    {
        return (hasNeighbour(neighbours) && ...);
    }

private:
    struct Cell {
        int object = 0;  // kFree, kTaken or kRoad in MapData.cpp
        bool tiled = false;
        int art = 0;  // art number of the floor tile
    };
    struct Area {  // columns and rows, both ends included
        int64_t left, right, bottom, top;
    };
    static Area areaOf(const MapObj* object);
    static Area areaOfTile(const MapObj* tile);
    static Area area(int64_t col, int64_t row, int64_t width, int64_t height);
    static bool onTileRaster(const Area& area);  // tiles sit on odd columns and rows

    const Cell* cellAt(int64_t col, int64_t row) const;  // null outside the town
    bool isRoad(int64_t col, int64_t row) const;
    template <class Test>
    bool isFree(const Area& area, Test isFreeCell) const;
    template <class Change>
    void change(const Area& area, Change changeCell);
    void setMark(int mark, const MapObj* object);
    void setMarkTile(bool tiled, const MapObj* tile);
    bool hasNeighbour(int number) const;

    const TownData& town_;
    int size_ = 0;
    std::vector<Cell> cells_;      // column by column
    std::vector<int> neighbours_;  // the neighbours that the last getTileType found
};
