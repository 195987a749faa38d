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
    Ref<Array> getDirectionInfo(Point cell)
        const;  // where the road goes on: "1" row + 1, "2" row - 1, "3" column - 1, "4" column + 1

    // Which piece of its art a floor tile shows (1 to 20), and by how many quarters it is turned, so that it
    // joins the tiles of the same art around it.
    std::pair<int, int> getTileType(const MapObj* tile);
    template <class... Numbers>
    bool existEdgeType(int, Numbers... neighbours) const
    {
        return (has(neighbours) && ...);
    }

private:
    enum Mark : int { Free = 0, Taken = 1, Road = 2 };
    struct Tile {
        int mark = Free;
        int art = 0;
    };

    void setMark(int mark, const MapObj* object);
    void setMarkTile(int mark, const MapObj* tile);
    bool has(int neighbour) const;

    const TownData& town_;
    int size_ = 0;
    std::vector<int> objects_;     // by column * size + row
    std::vector<Tile> tiles_;      // by row * size + column
    std::vector<int> neighbours_;  // of the last getTileType
};
