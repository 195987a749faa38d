/*
 * Chooses the next gesture from what the screen shows. Buttons of dialogs come first, then an
 * object that waits to be placed, then the tutorial's arrow, and last a tap at a fixed point.
 * Whatever lies too far out is first fetched by dragging the town, so one step may take several
 * calls. `tries` shifts the points from call to call, so that a gesture which had no effect isn't
 * simply repeated.
 */
#include "kit/TutorialGesture.h"

#include "data/codes/TutorialSteps.h"
#include "game/flow/GameManager.h"
#include "kit/Town.h"
#include "quest/tutorial/TutorialArrow.h"
#include "town/layers/TownFieldLayer.h"
#include "town/objects/TillhavenObject.h"
#include "ui/kit/Kit.h"

namespace testkit {

using namespace TutorialStep;

namespace {

Size window() { return Director::shared().getWinSize(); }
Point middle() { return {window().width / 2, window().height / 2}; }
Gesture tapAt(Point at) { return {at, at}; }
Gesture tapOn(const Node* node) { return tapAt(toGL(node->convertToWorldSpace(fromMiddle(0, 0).on(node)))); }

// Drags the town so that this point moves towards the middle. Each try starts the drag at another place, as a
// button may lie there.
Gesture fetch(Point far, int tries)
{
    // The start takes seven places in turn, from 25% to 73% of the width. The drag covers half the
    // missing way, at most 200 by 150 pixels: for a point at x 1200 in a window of 1280, -280
    // becomes -200.
    const Point from{window().width * (0.25f + 0.08f * float(tries % 7)), window().height * 0.3f},
        way = (middle() - far) * 0.5f;
    return {from, from + Point{std::clamp(way.x, -200.f, 200.f), std::clamp(way.y, -150.f, 150.f)}};
}

// A later match replaces an earlier one, so the last child wins over its siblings, and a child
// over its parent.
template <class Kind, class Test>
Kind* frontmost(Node* node, Test wanted)
{
    Kind* found = as<Kind>(node);
    if (found && !wanted(*found)) found = nullptr;
    for (auto& child : node->getChildren()) {
        if (Kind* inFront = frontmost<Kind>(child, wanted)) found = inFront;
    }
    return found;
}

Gesture place(const Game& game, TillhavenObject& object, int tries)
{
    constexpr int kFreeColumn = 10, kLastRow = 20;
    const MapObj* record = object.getMapObj();
    const Point foot = Town::pixelOf(float(record->getCol() + record->endCol()) / 2,
                                     float(record->getRow() + record->endRow()) / 2);
    // In a window of 1280 by 720 the object has to lie within 256 by 120 pixels of the middle
    // before it is touched.
    const Point off = foot - middle();
    if (std::abs(off.x) > window().width / 5 || std::abs(off.y) > window().height / 6)
        return fetch(foot, tries);
    if (!object.isPlace()) {
        const Point beside{float(tries % 3 - 1) * 60, 0};  // a button of the ring may lie over the middle
        // The targets go through rows 20, 18 and so on down to 2 until the ground is free. Both
        // ends get the same sideways shift, so it doesn't change where the object lands.
        return {foot + beside, Town::pixelOf(kFreeColumn, float(kLastRow - 2 * (tries % 10))) + beside};
    }
    // The object may stand here, so the OK button confirms it; while that button isn't found, the
    // object itself is tapped.
    const Node* ok = game.find("edit_circleBtnOk_D");
    return ok ? tapOn(ok) : tapAt(foot);
}

Gesture follow(const TutorialArrow& arrow, int tries)
{
    // Indexed by the arrow's direction, so the order must fit the values 0 to 3.
    constexpr Point kWays[] = {{0, 1}, {0, -1}, {-1, 0}, {1, 0}};
    // Distances from the arrow's middle; a badge may lie between them.
    constexpr float kNear = 70, kFar = 125;
    const Point at =
        toGL(arrow.convertToWorldSpace(kWays[arrow.getDirection()] * (tries % 2 ? kFar : kNear)));
    // Every fourth try moves the town instead of tapping, in case something covers the point.
    const bool mayBeCovered = tries % 4 == 3;
    return !Rect({}, window()).contains(at) || mayBeCovered ? fetch(at, tries) : tapAt(at);
}

}  // namespace

bool isPlacing(int step) { return step == kPlaceObject || step == kConfirmHouseSize; }

Gesture tutorialGesture(const Game& game, int tries)
{
    const int step = gameManager()->tutorialStep();
    Node* scene = Director::shared().getRunningScene();
    // The cancel button is looked for first, so a dialog that has both buttons is declined. At
    // kConfirmUpgrade none of them is pressed here.
    for (const char* button : {"notifSelect_btnCancle_D", "notifSelect_btnOk_D", "getItem_btnOk_D"}) {
        if (const Node* shown = game.find(button); shown && step != kConfirmUpgrade) return tapOn(shown);
    }
    auto* placed = frontmost<TillhavenObject>(scene, [](auto& object) { return object.getIsEditMode(); });
    if (placed && isPlacing(step)) return place(game, *placed, tries);
    if (auto* arrow = frontmost<TutorialArrow>(scene, [](auto& one) { return one.isShown(); }))
        return follow(*arrow, tries);
    return tapAt({middle().x, 130});
}

}  // namespace testkit
