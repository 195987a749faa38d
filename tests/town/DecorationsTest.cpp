/*
 * Checks how placed objects are touched, turned, moved and drawn, and whether the neighbours'
 * towns are laid out without collisions. Touch points are given in an object's own coordinates and
 * converted to world space before the town is asked about them. Ordinary objects, a swinging
 * balloon and a kite in the sky are compared because editing and flat mode treat them differently.
 */
#include "ObjectJourneys.h"
#include "data/codes/TownCodes.h"
#include "host/server/LocalNeighbours.h"
#include "hud/panels/ObjectProductionStatePanel.h"
#include "town/layers/TownFieldLayer.h"

namespace {

constexpr int kBridge = 646, kMooredBalloon = 647, kKite = 954, kMill = 16;

class Decorations : public ObjectJourney {
protected:
    static Point inWorld(const TillhavenObject* object, Point at) { return object->convertToWorldSpace(at); }
    // Adds the body's offset to the object's place, so movement of either one shows in the result.
    static float heightOf(const TillhavenObject* object)
    {
        return object->getPosition().y + object->getBody()->getPosition().y;
    }
};

TEST_F(Decorations, ATouchHitsTheFootprintAndTheOutlineButNotTheCornersOfThePicture)
{
    TillhavenObject* mill = town.object(kMill);
    mill->DoCloseObjectStatePanel();
    // The points run from the footprint to the ground below it, then to the drawn mill above and
    // to an empty corner of its picture. In flat mode the body is hidden and the footprint alone
    // counts, so even a point at height 48 misses.
    EXPECT_TRUE(mill->checkTouchPoint(inWorld(mill, {0, -10})));
    EXPECT_FALSE(mill->checkTouchPoint(inWorld(mill, {0, -30})));
    EXPECT_TRUE(mill->checkTouchPoint(inWorld(mill, {0, 60})));
    EXPECT_FALSE(mill->checkTouchPoint(inWorld(mill, {66, 70})));
    uiManager()->setFlatMode(true);
    EXPECT_FALSE(mill->getBody()->isVisible());
    EXPECT_TRUE(mill->checkTouchPoint(inWorld(mill, {0, -10})));
    EXPECT_FALSE(mill->checkTouchPoint(inWorld(mill, {0, 48})));
}

TEST_F(Decorations, ATapOnTheTopOfRipeWheatHitsTheWheat)
{
    constexpr int kWheat = 2;
    town.clear().add(kWheat, 10, 10, osComplete, -10).restart();
    TillhavenObject* wheat = town.object(kWheat);
    Point top = wheat->getBody()->convertToWorldSpace(
        {wheat->getBody()->getContentSize().width / 2, wheat->getHeight() - 4});
    // Makes sure that the point lies outside the footprint; otherwise the hit would say nothing
    // about the picture.
    ASSERT_FALSE(wheat->doIsOnBaseTile(wheat->convertToNodeSpace(top)));
    EXPECT_EQ(town.field().getTouchedObject(top), wheat);
}

TEST_F(Decorations, ATurnedObjectShowsItsOtherPictureAndCancelUndoesTheTurn)
{
    town.add(kBridge, 16, 20).restart();
    TillhavenObject* bridge = town.object(kBridge);
    Point place = bridge->getPosition();
    town.hold(bridge);
    press("edit_circleBtnRotate_D");
    EXPECT_EQ(pictureOf(bridge), "646_r");
    EXPECT_EQ(std::pair(bridge->getThWidth(), bridge->getThHeight()), std::pair(1, 2));
    town.drag(-3, -8);  // onto the house
    EXPECT_TRUE(town->shows("taken ground"));
    EXPECT_EQ(bridge->getOpacity(), 150);

    // Cancel takes back both the turn and the drag, and the bridge occupies its old ground again.
    // With nothing changed in the end, finishing sends no fieldEdit request.
    press("edit_circleBtnBack_D");
    EXPECT_EQ(pictureOf(bridge), "646");
    EXPECT_EQ(bridge->getPosition(), place);
    EXPECT_EQ(bridge->getOpacity(), 255);
    EXPECT_FALSE(dataManager()->isEmptyLoc(bridge->getMapObj()));
    press("edit_btnFinish_D", 1);
    EXPECT_FALSE(town.asked("fieldEdit"));
}

TEST_F(Decorations, ABalloonMovesUpAndDownExceptWhileItIsEdited)
{
    town.add(kMooredBalloon, 16, 20).restart();
    TillhavenObject* balloon = town.object(kMooredBalloon);
    // Returns the distance between the highest and lowest point in 100 frames. Frames can miss the
    // exact turning points, hence the tolerance of 0.3 around 11; a held balloon must stand
    // perfectly still.
    auto swing = [&] {
        float lowest = heightOf(balloon), highest = lowest;
        for (int frame = 0; frame < 100; ++frame) {
            town->frames(1);
            lowest = std::min(lowest, heightOf(balloon));
            highest = std::max(highest, heightOf(balloon));
        }
        return highest - lowest;
    };
    EXPECT_NEAR(swing(), 11, 0.3);
    town.hold(balloon);
    EXPECT_EQ(swing(), 0);
    press("edit_circleBtnOk_D");
    EXPECT_NEAR(swing(), 11, 0.3);
}

TEST_F(Decorations, AnObjectInTheSkyKeepsItsHeightAndOnlyFadesInFlatMode)
{
    town.add(kKite, 16, 20).restart();
    TillhavenObject* kite = town.object(kKite);
    float height = heightOf(kite);
    EXPECT_FALSE(kite->doIsOnBaseTile({0, -100}));
    town.hold(kite);
    // While it is edited, the kite can also be grasped at the ground below it; otherwise that spot
    // is free for other objects.
    EXPECT_TRUE(kite->doIsOnBaseTile({0, -100}));
    town.drag(-6, 0);
    press("edit_circleBtnOk_D");
    press("edit_btnFinish_D");
    EXPECT_EQ(kite->getMapObj()->getCol(), 10);
    // The kite went from column 16 to 10, yet the sum of both positions must not change.
    EXPECT_FLOAT_EQ(heightOf(kite), height);

    uiManager()->setFlatMode(true);
    EXPECT_TRUE(kite->getBody()->isVisible());
    // Flat mode hides the mill's body, but a sky object stays visible and turns faint.
    EXPECT_EQ(kite->getBody()->getOpacity(), 90);
}

TEST_F(Decorations, NoTwoObjectsOverlapInANeighboursTown)
{
    for (const LocalNeighbour& neighbour : localNeighbours()) {
        Ref<Dictionary> user = neighbour.town();
        for (auto& entry : *user->array("town")) {
            auto* map = as<Dictionary>(entry);
            std::set<int64_t> uids;
            for (auto& text : *map->array("mapInfo")) uids.insert(toInt64(textOf(text)));
            // The set drops duplicates, so equal counts prove that no uid occurs twice in the map.
            EXPECT_EQ(int(uids.size()), map->array("mapInfo")->count()) << neighbour.name;
            EXPECT_TRUE(placed::haveRoom(map, uids)) << neighbour.name;
        }
    }
    visit("2007");
    for (int type : {otShed, otFactory, otSky, otLandMark})
        EXPECT_FALSE(uiManager()->findTHObjectsByType(type)->empty()) << type;
    for (auto& object : town.field().getObjList())
        EXPECT_NE(pictureOf(object), "") << object->getMapObj()->getObjID();
    EXPECT_TRUE(town->shows("friendsProfile_iconRevive"));
    EXPECT_TRUE(dataManager()->hasMultiTown(kFirstExtraTownId));
}

}  // namespace
