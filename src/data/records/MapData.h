#pragma once

#include <vector>

#include "data/Prelude.h"

class MapObj;
class TownData;

// Which cells of a town are taken. Floor tiles lie under the objects and have a grid of their own.
class MapData {
public:
    explicit MapData(const TownData& town);
    void DoInitial();  // takes the town's present size; every cell is free afterwards
    void clearMap() { DoInitial(); }
    int getSize() const { return size_; }  // cells on each side; 0 for an impossible town size

    bool isEmpty(const MapObj* object) const;
    void insertMapObj(const MapObj* object);
    void removeMapObj(const MapObj* object);

    bool isEmptyTile(const MapObj* tile) const;
    void insertTile(const MapObj* tile);
    void removeTile(const MapObj* tile);

    // A rectangle reaches from its origin to smaller columns and rows, like a footprint.
    bool isEmptyWithRect(const Rect& rect, bool objectMode) const;

    // Villagers walk on roads.
    bool canPlaceVillager(Point cell) const;
    Ref<Array> getWalkList() const;  // {"x", "y"} of every road cell
    // Where the road goes on: "1" row + 1, "2" row − 1, "3" column − 1, "4" column + 1.
    Ref<Array> getDirectionInfo(Point cell) const;

    // Which piece of its art a floor tile shows (1 to 20), and by how many quarters it is turned, so that it
    // joins the tiles of the same art around it.
    std::pair<int, int> getTileType(const MapObj* tile);
    template <class... Numbers>
    bool existEdgeType(int, Numbers... neighbours) const
    {
        return (hasNeighbour(neighbours) && ...);
    }

private:
    struct Cell {
        int object = 0;  // 0 free, 1 taken, 2 a road
        bool tiled = false;
        int art = 0;  // of the tile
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
    std::vector<Cell> cells_;      // by column, and there by row
    std::vector<int> neighbours_;  // of the last getTileType
};
