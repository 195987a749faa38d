/*
 * Checks the order in which the objects of a town field are drawn. A simple reference sort works
 * on corner numbers copied from the live objects, and after each insertion its result is compared
 * with the list that the game keeps. The front of a list has the highest z-order. The second test
 * pins a case that sorting by column plus row alone would get wrong.
 */
#include <gtest/gtest.h>

#include <random>

#include "data/store/DataManager.h"
#include "kit/Town.h"
#include "town/layers/TownFieldLayer.h"
#include "town/objects/TillhavenObject.h"
#include "ui/screens/UIManager.h"

namespace {

// Footprints: 1 × 1, 2 × 1, 3 × 3, 2 × 2 tiles.
constexpr int kBench = 611, kBridge = 646, kSchool = 645, kKite = 954;

// The end corner has the smaller numbers: a school at 10, 20 ends at 8, 18.
struct Cells {
    int col, row, endCol, endRow;
    bool operator==(const Cells&) const = default;
};

std::vector<Cells> cellsOf(const PlacedObjects& objects)
{
    std::vector<Cells> all;
    for (auto& object : objects) {
        const MapObj* record = object->getMapObj();
        all.push_back({record->getCol(), record->getRow(), record->endCol(), record->endRow()});
    }
    return all;
}

// Tells whether l has to come after r in the list. On the ground this can hold both ways round: a
// bench at 11, 18 has the sums 29 and 29, a school at 10, 20 has 30 and 26, so either must follow
// the other. The result of a sort therefore depends on the order it starts from.
bool mustFollow(const Cells& l, const Cells& r, bool sky)
{
    int sl = l.col + l.row, sr = r.col + r.row, el = l.endCol + l.endRow, er = r.endCol + r.endRow;
    if (sky) return sl < sr || (sl > sr ? l.endCol < r.endCol : l.endCol > r.endCol);
    if (sl != sr) return sl > sr || el > er;
    if (el != er) return el > er;
    return l.row != r.row ? l.endRow > r.endRow : l.col != r.col && l.endCol > r.endCol;
}

// A slow sort that swaps neighbours. The game's own sort must have the same result.
std::vector<Cells> sortedSlowly(std::vector<Cells> all, bool sky)
{
    for (size_t i = 1; i < all.size(); ++i) {
        for (size_t j = i; j > 0 && mustFollow(all[j - 1], all[j], sky); --j) std::swap(all[j - 1], all[j]);
    }
    std::vector<Cells> layered;
    // Puts an object before the first one whose end corner it reaches in both directions, or last
    // if there is none. A school at 10, 20 so gets ahead of a bench at 7, 20, although the bench
    // has the smaller sum.
    for (auto& a : all) {
        auto covered =
            std::ranges::find_if(layered, [&](auto& b) { return a.col >= b.endCol && a.row >= b.endRow; });
        layered.insert(covered, a);
    }
    return layered;
}

Ref<TillhavenObject> objectOn(int id, int col, int row, bool flipped = false)
{
    Ref<MapObj> record = MapObj::mapObjWithID(id);
    record->setState(osComplete);
    record->setCol(col);
    record->setRow(row);
    record->setIsFliped(flipped);
    return uiManager()->makeObjectWithMapObj(record);
}

}  // namespace

TEST(DepthOrder, AddingAnObjectSortsTheWholeList)
{
    testkit::Town town;
    std::mt19937 random(7);
    for (bool sky : {false, true}) {
        const PlacedObjects& list = sky ? town.field().getSkyObjList() : town.field().getObjList();
        for (int i = 0; i < 60; ++i) {
            int id = sky ? kKite : std::array{kBench, kBridge, kSchool}[random() % 3];
            auto object = objectOn(id, random() % 24, random() % 24, random() % 2);
            // The list is a live reference, so its cells are copied before the object is added.
            // The new object goes last, because the starting order matters.
            auto before = cellsOf(list);
            before.push_back(cellsOf({object}).front());
            uiManager()->addObjectToField(object);
            ASSERT_EQ(cellsOf(list), sortedSlowly(before, sky))
                << "object " << i << (sky ? " in the sky" : "");
        }
        // With 60 objects on the ground, the first one gets 600 + 100 + 10000 = 10700 and the last
        // one 10110.
        int z = 10 * int(list.size()) + 100 + (sky ? 0 : 10000);
        for (auto& object : list) EXPECT_EQ(object->getZOrder(), std::exchange(z, z - 10));
    }
}

TEST(DepthOrder, ASmallObjectIsDrawnBehindALargeOneOnlyWhenItLiesBehindIt)
{
    testkit::Town town;
    // The school covers columns 8 to 10 and rows 18 to 20. The sum of column and row is smaller for every
    // bench than for the school.
    town.add(kSchool, 10, 20).add(kBench, 11, 18).add(kBench, 8, 21).add(kBench, 7, 20).add(kBench, 10, 17);
    town.restart();
    int school = town.object(kSchool)->getZOrder();
    EXPECT_GT(town.objectAt(11, 18)->getZOrder(), school);
    EXPECT_GT(town.objectAt(8, 21)->getZOrder(), school);
    EXPECT_LT(town.objectAt(7, 20)->getZOrder(), school);
    EXPECT_LT(town.objectAt(10, 17)->getZOrder(), school);
}
