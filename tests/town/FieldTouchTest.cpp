/*
 * Plays finger events on a town and checks whether they end as a tap, a pinch, a hold or nothing.
 * The fixture turns tiles into screen points once, for the camera position it has just set, and
 * sends each event followed by a frame. Tests that move or zoom the camera therefore have to work
 * out their points again. Whether the tree still needs water serves as the sign that a tap has got
 * through.
 */
#include <gtest/gtest.h>

#include "data/codes/TownCodes.h"
#include "data/store/DataManager.h"
#include "game/timers/HeartBeat.h"
#include "hud/panels/ObjectProductionStatePanel.h"
#include "hud/ring/ObjectMenuPanel.h"
#include "kit/Town.h"
#include "town/layers/TownBackgroundLayer.h"
#include "town/layers/TownFieldLayer.h"
#include "town/layers/TownPanelLayer.h"
#include "town/objects/TillhavenObject.h"
#include "town/scenes/TownScene.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int kTree = 201, kMill = 16, kBench = 611;

class FieldTouch : public testing::Test {
protected:
    // The camera must be placed first, as pixelOf depends on it. The tile 20, 10 reaches from 19
    // to 20 and from 9 to 10, hence its middle at 19.5, 9.5.
    FieldTouch()
    {
        town.look(13, 11);
        tree = town.pixelOf(19.5, 9.5), mill = town.pixelOf(6, 12), grass = town.pixelOf(14, 18);
    }
    static TownPanelLayer& panels() { return *uiManager()->getTownScene()->getPnLayer(); }
    bool treeIsThirsty() { return town.objectAt(20, 10)->getMapObj()->getState() == osWater; }
    // The frame after each event lets the game handle it before the next one arrives.
    void down(int finger, Point at)
    {
        town->down(finger, at.x, at.y);
        town->frames(1);
    }
    void move(int finger, Point at)
    {
        town->move(finger, at.x, at.y);
        town->frames(1);
    }
    void up(int finger, Point at)
    {
        town->up(finger, at.x, at.y);
        town->frames(1);
    }

    testkit::Town town;
    Point tree, mill, grass;
};

}  // namespace

TEST_F(FieldTouch, OnlyASingleFingerThatDoesNotMoveTaps)
{
    Point beside = tree + Point{1, 0};
    // The finger returns to where it started, so comparing only the first and last points would
    // wrongly take this for a tap.
    down(0, tree), move(0, beside), move(0, tree), up(0, tree);
    EXPECT_TRUE(treeIsThirsty()) << "moved";

    down(0, tree), down(1, mill), up(1, mill), up(0, tree);
    EXPECT_TRUE(treeIsThirsty()) << "a second finger on another object";

    down(0, tree), down(1, grass), move(1, grass + Point{1, 0}), up(1, grass), up(0, tree);
    EXPECT_TRUE(treeIsThirsty()) << "a pinch";

    down(0, tree);
    // Switching the menu off and on again must forget the finger that is still down. Neither the
    // wait of 1.5 seconds, which is long enough for a hold, nor lifting the finger may then have
    // an effect.
    uiManager()->setMenuEnable(false);
    uiManager()->setMenuEnable(true);
    town->step(1.5f);
    up(0, tree);
    EXPECT_EQ(uiManager()->getMenuMode(), MenuMode::kTown);
    town->tap(grass.x, grass.y);
    EXPECT_TRUE(treeIsThirsty()) << "touches were switched off meanwhile";

    // A plain tap at the same point does water the tree, which shows that the checks above did not
    // pass merely because the point misses it.
    town->tap(tree.x, tree.y);
    EXPECT_FALSE(treeIsThirsty());
}

TEST_F(FieldTouch, AQuickPinchZoomsInOnWhatIsBetweenTheFingers)
{
    // The distances are from the middle to each finger. Going from 50 to 150 in five frames moves
    // each finger by 20 a frame, and both move before the frame runs, so the middle stays in
    // place.
    auto pinch = [&](Point at, float from, float to) {
        constexpr int kFrames = 5;
        down(0, at - Point{from, 0}), down(1, at + Point{from, 0});
        for (int i = 1; i <= kFrames; ++i) {
            const Point half{from + (to - from) * float(i) / kFrames, 0};
            town->move(0, at.x - half.x, at.y), town->move(1, at.x + half.x, at.y);
            town->frames(1);
        }
        up(0, at - Point{to, 0}), up(1, at + Point{to, 0});
    };
    // Zooms out first to leave room for zooming in. The mill has moved on the screen by then, so
    // its point is taken anew before the second pinch.
    pinch(mill, 200, 20);
    const Point far = town.pixelOf(6, 12);
    pinch(far, 50, 150);
    const Point now = town.pixelOf(6, 12);
    EXPECT_NEAR(now.x, far.x, 10);
    EXPECT_NEAR(now.y, far.y, 10);
}

TEST_F(FieldTouch, HoldingAnObjectForASecondPicksItUp)
{
    down(0, mill);
    // After 0.9 seconds nothing may have happened yet; 0.2 seconds more pass the limit of one
    // second. Lifting the finger must not end the edit mode.
    town->step(0.9f);
    EXPECT_EQ(uiManager()->getMenuMode(), MenuMode::kTown);
    town->step(0.2f);
    EXPECT_EQ(uiManager()->getMenuMode(), MenuMode::kEdit);
    up(0, mill);
    EXPECT_TRUE(town.object(kMill)->getIsEditMode());

    town.tap(town.objectAt(20, 10));
    EXPECT_FALSE(town.objectAt(20, 10)->getIsEditMode()) << "one at a time";
    EXPECT_EQ(panels().getObjectMenuPanel()->getTHObj(), town.object(kMill));
}

TEST_F(FieldTouch, AQuickTapAfterAHoldReachesTheButtonThatHasOpenedUnderTheFinger)
{
    auto* camera = uiManager()->getTownScene()->getBgLayer();
    // The scale has to be set before the point of the roof is worked out, as it changes where the
    // mill appears.
    camera->setScale(camera->getMaxScale());
    camera->syncScaleAndPos();
    const Point place = town.object(kMill)->getMapObj()->getLocInfo();
    town.look(place.x, place.y);
    const Point roof = town.pixelOf(place.x, place.y) - Point{0, 100};
    const bool turned = town.object(kMill)->getMapObj()->getIsFliped();
    down(0, roof);
    town->step(1.5f);
    up(0, roof);
    // Only 0.15 seconds lie between the release and the tap. That the mill is mirrored afterwards
    // shows that the button got the tap and not the object behind it.
    town->step(0.15f);
    town->tap(roof.x, roof.y);
    EXPECT_NE(town.object(kMill)->getMapObj()->getIsFliped(), turned);
}

TEST_F(FieldTouch, BubblesKeepTheirSizeAtEveryZoomAndPassTapsToTheirObject)
{
    // Reads all positions afresh, so it can be called again after a zoom. The bubble lives in the
    // panel layer and its object in the field layer, so the two are compared in world coordinates.
    auto expectOverTree = [&] {
        TillhavenObject* object = town.objectAt(20, 10);
        Rect rect = object->getObjectRect();
        Point expected = town.field().convertToWorldSpace(rect.origin + Point{rect.size.width / 2, -50});
        Point at = panels().convertToWorldSpace(object->getStatePanel()->getPosition());
        EXPECT_NEAR(at.x, expected.x, 0.01);
        EXPECT_NEAR(at.y, expected.y, 0.01);
        EXPECT_FLOAT_EQ(panels().worldTransform().a, 1 / UINode::UI_CONTENT_SCALE_FACTOR());
    };
    expectOverTree();
    // Widens the fingers from 100 to about 120 apart, which changes the zoom between the two
    // checks.
    down(0, {600, 400}), down(1, {700, 400}), move(1, {720, 410}), up(1, {720, 410}), up(0, {600, 400});
    expectOverTree();

    EXPECT_GT(town.objectAt(20, 13)->getStatePanel()->getZOrder(),
              town.objectAt(20, 10)->getStatePanel()->getZOrder());
    ASSERT_TRUE(town->tap("ballon_itemBg"));  // the lower one of the two idle buildings' bubbles
    town->step(0.5f);
    EXPECT_NE(town.object(kMill)->getObjectInfoPanel(), nullptr);
}

// A mouse often moves by a pixel just before its click, and that already brings the bubbles back.
TEST_F(FieldTouch, ABubbleThatTheIdleTownHidTakesNoTapBeforeThePlayerHasSeenIt)
{
    const Node* bubble = town->find("ballon_itemBg");
    ASSERT_TRUE(bubble);
    const Point at = toGL(bubble->convertToWorldSpace(fromMiddle(0, -10).on(bubble)));
    // The unseen case has to come first, because the other one leaves the info panel open. After
    // 0.05 seconds the tap must do nothing, after 0.5 seconds it must reach the mill.
    for (bool isSeen : {false, true}) {
        town->step(9);
        EXPECT_TRUE(uiManager()->isHideTownMenu());
        HeartBeat::shareManager()->setTouch();
        town->step(isSeen ? 0.5f : 0.05f);
        town->tap(at.x, at.y);
        town->step(0.5f);
        EXPECT_EQ(town.object(kMill)->getObjectInfoPanel() != nullptr, isSeen);
    }
}

TEST_F(FieldTouch, AnObjectStoredInALargerTownIsInstalledInsideTheMap)
{
    Ref<MapObj> bench = MapObj::mapObjWithID(kBench);
    // Column 30 lies outside the 23 columns allowed below, so installing the bench has to move it.
    bench->setCol(30);
    bench->setRow(5);
    uiManager()->installObject(bench);
    EXPECT_TRUE(Rect(0, 0, 23, 23).contains(town.object(kBench)->getMapObj()->getLocInfo()));
}
