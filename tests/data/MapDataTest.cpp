/*
 * Checks the grid that knows which cells of a town are taken, where villagers can walk and how
 * floor tiles join. Town pairs a TownData with the MapData made from it, and object() makes
 * records to test or insert. An object's column and row name its far corner: it reaches from there
 * back toward 0, and flipping swaps width and height. Floor tiles are kept apart from objects, so
 * a tile can lie under one.
 */
#include <gtest/gtest.h>

#include "data/records/MapData.h"
#include "data/records/MapObj.h"
#include "data/records/TownData.h"

namespace {

struct Town {
    explicit Town(int size) : town("t", true)
    {
        // The size has to be set before the MapData is made from the town.
        town.setTownSize(size);
        map = std::make_unique<MapData>(town);
    }
    static Ref<MapObj> object(int type, int col, int row, int width = 1, int height = 1, bool flipped = false)
    {
        auto object = make<MapObj>();
        object->setObjType(type);
        object->setCol(col);
        object->setRow(row);
        object->setObjWidth(width);
        object->setObjHeight(height);
        object->setIsFliped(flipped);
        return object;
    }
    // Declared before map, so that it outlives the grid made from it.
    TownData town;
    std::unique_ptr<MapData> map;
};

TEST(TownGrid, ObjectsMustLieCompletelyInsideTheTown)
{
    Town town(10);
    // The object is 2 wide and 3 high. At 1,2 it fills columns 0 to 1 and rows 0 to 2 and just
    // fits; flipped, it would start at column -1. The largest and smallest int check that
    // computing the corners doesn't overflow into the town.
    struct {
        int col, row;
        bool flipped, free;
    } cases[] = {
        {1, 2, false, true},
        {0, 2, false, false},
        {1, 1, false, false},
        {9, 9, false, true},
        {10, 9, false, false},
        {1, 2, true, false},
        {2, 2, true, true},
        {2, 0, true, false},
        {2147483647, 2, false, false},
        {-2147483647 - 1, 2, false, false},
    };
    for (auto& [col, row, flipped, free] : cases) {
        EXPECT_EQ(town.map->isEmpty(Town::object(otObject, col, row, 2, 3, flipped).get()), free)
            << col << "," << row;
    }
}

TEST(TownGrid, AnObjectsCellsAreTakenUntilItIsRemoved)
{
    Town town(10);
    auto shed = Town::object(otShed, 4, 6, 2, 3, true);  // columns 2 to 4, rows 5 and 6
    town.map->insertMapObj(shed);
    for (int col = 0; col < 10; ++col) {
        for (int row = 0; row < 10; ++row) {
            bool taken = col >= 2 && col <= 4 && row >= 5 && row <= 6;
            Rect cell(float(col), float(row), 1, 1);
            EXPECT_EQ(town.map->isEmptyWithRect(cell, true), !taken) << col << "," << row;
        }
    }
    town.map->removeMapObj(shed);
    EXPECT_TRUE(town.map->isEmpty(shed));
}

TEST(TownGrid, FloorTilesLieOnOddCellsUnderTheObjects)
{
    Town town(10);
    auto tile = Town::object(otTile, 3, 3, 2, 2);
    town.map->insertMapObj(Town::object(otObject, 3, 3).get());
    EXPECT_TRUE(town.map->isEmptyTile(tile));
    town.map->insertTile(tile);
    EXPECT_FALSE(town.map->isEmptyTile(tile));
    EXPECT_FALSE(town.map->isEmptyWithRect({3, 3, 2, 2}, false));
    EXPECT_TRUE(town.map->isEmptyWithRect({5, 3, 2, 2}, false));
    // Nothing lies on these cells, but an even column or row is refused.
    EXPECT_FALSE(town.map->isEmptyTile(Town::object(otTile, 6, 5, 2, 2).get()));
    EXPECT_FALSE(town.map->isEmptyTile(Town::object(otTile, 5, 6, 2, 2).get()));
}

TEST(TownGrid, VillagersWalkOnRoads)
{
    Town town(5);
    town.map->insertMapObj(Town::object(otRoad, 3, 2).get());
    town.map->insertMapObj(Town::object(otRoad, 2, 3).get());
    town.map->insertMapObj(Town::object(otObject, 4, 3).get());
    // The position falls into cell 3,3. Two of its neighbours are roads; the object at 4,3 is no
    // way out.
    auto directions = town.map->getDirectionInfo({3.9f, 3.2f});
    ASSERT_EQ(directions->count(), 2);
    EXPECT_EQ(directions->textAt(0), "2");
    EXPECT_EQ(directions->textAt(1), "3");
    auto walk = town.map->getWalkList();
    ASSERT_EQ(walk->count(), 2);
    // Cell 2,3 comes first although 3,2 was inserted before it.
    EXPECT_EQ(walk->at<Dictionary>(0)->text("x"), "2.000000");
    EXPECT_EQ(walk->at<Dictionary>(0)->text("y"), "3.000000");

    EXPECT_TRUE(town.map->canPlaceVillager({3.5f, 2.5f}));
    EXPECT_FALSE(town.map->canPlaceVillager({4, 3}));
    town.map->insertMapObj(Town::object(otRoad, 4, 4).get());
    EXPECT_TRUE(town.map->canPlaceVillager({4.5f, 4.5f}));
    EXPECT_FALSE(town.map->canPlaceVillager({5, 4}));
    EXPECT_FALSE(town.map->canPlaceVillager({-0.5f, 4}));
}

// --- Floor tiles that join

// Neighbours are numbered row by row around the tile, from the smallest column and row.
std::pair<int, int> pieceAmong(const char* neighbours)
{
    // Tiles are two cells wide, so neighbours are 2 apart. Number 3, for example, has the offsets
    // -2 and 0 and lies at column 3, row 5.
    constexpr int kCols[] = {-2, 0, 2, -2, 2, -2, 0, 2}, kRows[] = {-2, -2, -2, 0, 0, 2, 2, 2};
    Town town(12);
    for (const char* number = neighbours; *number; ++number) {
        int i = *number - '0';
        town.map->insertTile(Town::object(otTile, 5 + kCols[i], 5 + kRows[i], 2, 2).get());
    }
    return town.map->getTileType(Town::object(otTile, 5, 5, 2, 2).get());
}

TEST(FloorTile, ATileShowsThePieceThatJoinsItsNeighbours)
{
    // A corner counts only if both sides next to it are there: 0257 has corners alone and looks
    // like a single tile, and 5 and 7 change nothing in 01357.
    struct {
        const char* neighbours;
        std::pair<int, int> piece;
    } cases[] = {
        {"", {1, 0}},      {"6", {2, 3}},       {"0257", {1, 0}},     {"34", {3, 1}},
        {"013", {7, 0}},   {"01357", {7, 0}},   {"12467", {10, 2}},   {"1246", {9, 2}},
        {"1346", {12, 0}}, {"123456", {17, 0}}, {"1234567", {19, 2}}, {"01234567", {20, 0}},
    };
    for (auto& [neighbours, piece] : cases) EXPECT_EQ(pieceAmong(neighbours), piece) << neighbours;
}

TEST(FloorTile, ATileJoinsOnlyEqualTilesInsideTheTown)
{
    Town town(10);
    auto tile = Town::object(otTile, 1, 5, 2, 2), other = Town::object(otTile, 3, 5, 2, 2);
    // Left neighbours of column 1 would lie at column -1. These tiles at the opposite edge would
    // join wrongly if that index wrapped round to 9.
    town.map->insertTile(Town::object(otTile, 9, 5, 2, 2).get());
    town.map->insertTile(Town::object(otTile, 9, 3, 2, 2).get());
    EXPECT_EQ(town.map->getTileType(tile), std::pair(1, 0));
    other->setRes_id(1);
    town.map->insertTile(other);
    EXPECT_EQ(town.map->getTileType(tile), std::pair(1, 0));
    // Now both have the same res_id, so they join. One neighbour gives 2 as the first number, and
    // its side decides the second.
    tile->setRes_id(1);
    EXPECT_EQ(town.map->getTileType(tile), std::pair(2, 2));
    EXPECT_TRUE(town.map->existEdgeType(1, 4));
    EXPECT_FALSE(town.map->existEdgeType(2, 4, 3));
}

}  // namespace
