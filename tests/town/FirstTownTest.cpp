/*
 * Checks the town that a new player starts with: that its house and first field are near the
 * middle of the screen at three window sizes, and that its objects have tiles of their own.
 */
#include <gtest/gtest.h>

#include <set>

#include "data/codes/TownCodes.h"
#include "host/server/Records.h"
#include "kit/Town.h"
#include "town/objects/TillhavenObject.h"

using testkit::Town;

TEST(FirstTown, HouseAndFieldsStandInTheMiddleOfTheScreen)
{
    for (Size window : {Size{960, 640}, Size{1280, 720}, Size{1920, 1080}}) {
        Town town(window);
        for (int id : {int(kHouseId), 0}) {
            const MapObj* object = town.object(id)->getMapObj();
            Point at = Town::pixelOf(float(object->getCol() - 1), float(object->getRow() - 1));
            // Allows 0.2 to 0.8 of the width, which is 192 to 768 in a window 960 wide.
            EXPECT_NEAR(at.x / window.width, 0.5, 0.3) << id << " in " << window.width;
            EXPECT_NEAR(at.y / window.height, 0.5, 0.17) << id << " in " << window.width;
        }
    }
}

TEST(FirstTown, EveryObjectIsInTheCatalogueAndHasItsOwnTiles)
{
    Town town;
    // Collects the tiles used so far. Inserting one that is already there reports false, so two
    // overlapping objects fail at their first common tile.
    std::set<std::pair<int, int>> taken;
    for (auto& text : all<String>(town.account().town("1")->array("mapInfo"))) {
        Ref<MapObj> object = MapObj::mapObjWithString(text->get());
        ASSERT_TRUE(object && town.objectAt(object->getCol(), object->getRow())) << text->get();
        for (int column = object->endCol(); column <= object->getCol(); ++column) {
            for (int row = object->endRow(); row <= object->getRow(); ++row)
                EXPECT_TRUE(taken.emplace(column, row).second) << text->get();
        }
    }
}
