// Touches on a placed object, and placing, moving, selling and storing it.
#include <algorithm>
#include <cmath>
#include <limits>

#include "data/codes/TutorialSteps.h"
#include "data/codes/texts/Town.h"
#include "engine/input/Touch.h"
#include "engine/scene/Director.h"
#include "hud/panels/ObjectProductionStatePanel.h"
#include "hud/panels/RevivalPanels.h"
#include "hud/ring/ObjectMenuPanel.h"
#include "town/layers/TownFieldLayer.h"
#include "town/objects/HitRangeManager.h"
#include "town/objects/ObjectRectTile.h"
#include "town/objects/ObjectRules.h"
#include "town/objects/TillhavenObject.h"
#include "town/scenes/TownScene.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/Kit.h"

namespace {

constexpr int kOnTakenGround = 150;  // the opacity of an object on taken ground

// Types without a case of their own, such as otCrop, take the colour of the default branch.
Color footprintColor(int type)
{
    switch (type) {
        case otTree:
            return {30, 219, 0};
        case otShed:
        case otFactory:
        case otThemePark:
            return {213, 131, 11};
        case otVault:
            return {164, 54, 187};
        case otMyHouse:
        case otCookRoom:
            return {184, 9, 38};
        case otWall:
            return {25, 78, 81};
        case otSky:
            return {77, 90, 255};
        case otLandMark:
            return {3, 0, 149};
        default:
            return {0, 69, 173};
    }
}

}  // namespace

// ---------------------------------------------------------------- Hit test

bool TillhavenObject::doIsOnBaseTile(Point inObject) const
{
    return Footprint(thWidth_, thHeight_).contains(inObject);
}

// This is called for every object of the town at each touch, so the cheap tests come first.
bool TillhavenObject::checkTouchPoint(Point world, Point inObject) const
{
    // A running icon makes the whole object untouchable, bubble and revival panels included,
    // because this returns before any area is tested. Only an object in osCompleteBuilding can
    // still be hit.
    if (actionIcon_ && state() != osCompleteBuilding) return false;
    if (doIsOnBaseTile(inObject) || hitsBody(inObject)) return true;
    // The bubble counts as part of the object, except while sowing or editing. Panels are tested
    // with the point in world space, the tiles and the body with the point in the object's space.
    if (statePanel_ && !inMode({MenuMode::kSow, MenuMode::kEdit}) && statePanel_->isHit(world)) return true;
    // From here on at least one of the two panels exists, so the choice below can use the picket
    // whenever there is no photo.
    if (!revivalPhoto_ && !revivalPicket_) return false;
    return inMode({MenuMode::kFriendTown}) &&
           (revivalPhoto_ ? revivalPhoto_->isHit(world) : revivalPicket_->isHit(world));
}

// While sowing, a tall crop mustn't hide the empty field behind it.
bool TillhavenObject::hitsBody(Point inObject) const
{
    if (!body_ || !body_->isVisible()) return false;
    Size size = body_->getContentSize();
    // The body's position is its middle, so half its size is added to count from its corner. With
    // a body of 80 x 100 at (10, 60), the point (10, 60) becomes (40, 50), and (-30, 10) becomes
    // (0, 0).
    Point inBody = inObject - body_->getPosition() + Point{size.width / 2, size.height / 2};
    if (!Rect({}, size).contains(inBody) || (type() == otCrop && inMode({MenuMode::kSow}))) return false;
    return HitRangeManager::shareInstance()->isHit(inBody, body_, mapObj_);
}

// ---------------------------------------------------------------- Touches

bool TillhavenObject::inEditingMode() { return isArranging() || inMode({MenuMode::kShop}); }

bool TillhavenObject::showsEcoOnTouch()
{
    return !inEditingMode() && !inMode({MenuMode::kSow, MenuMode::kInventory}) && !inTutorial();
}

bool TillhavenObject::ccTouchBegan(Touch*)
{
    // The name panel opens as soon as the finger is down. The object's own action waits for
    // ccTouchEnded.
    if (showsEcoOnTouch()) openObjectEcoInfoPanel();
    return true;
}

void TillhavenObject::ccTouchMoved(Touch* touch)
{
    if (!inEditingMode() || !isEditMode_) return;
    // A finger moves in screen units, the object in units of the scaled field. At a scale of 2, a
    // move of 30 on the screen shifts the object by 15.
    moveBy((touch->getLocation() - touch->getPreviousLocation()) * (1 / uiManager()->getFieldScale()));
}

void TillhavenObject::moveBy(Point way)
{
    // The position follows the finger freely and isn't rounded to a tile, so that many small moves
    // add up. Only the record gets the tile, and putDown later snaps the object to it.
    setPosition(getPosition() + way);
    objectPosChange();
}

void TillhavenObject::ccTouchEnded(Touch*)
{
    if (inEditingMode()) {
        // In the editing modes a tap only picks the object up. setEditObject can refuse, and then
        // the object stays where it is. It is asked last, so it isn't called for an object that is
        // already being edited.
        if (!isEditMode_ && !uiManager()->isBgMode() && uiManager()->setEditObject(this)) startEditMode();
        return;
    }
    if (inMode({MenuMode::kInventory})) return;
    // The tutorial comes first: its step replaces both sowing and the usual action. The test for
    // an icon matters for osCompleteBuilding, which checkTouchPoint lets through while an icon is
    // playing.
    if (inTutorial())
        gameManager()->fieldStep(this);
    else if (inMode({MenuMode::kSow}))
        sowing();
    else if (!actionIcon_)
        touchAction();
}

// An object in the player's hand leaves the flat view. putDown and onPurchase give it the town's
// current view again.
void TillhavenObject::doTouchDownAction() { setFlatMode(false); }

// ---------------------------------------------------------------- Picking up

void TillhavenObject::doSetOldLoc()
{
    // Remembers what returnToOldPlace needs for a cancelled edit, so it has to run before the
    // record gets another tile or is flipped.
    oldFlip_ = mapObj_->getIsFliped();
    oldCol_ = mapObj_->getCol();
    oldRow_ = mapObj_->getRow();
}

void TillhavenObject::setSelected()
{
    enableAnimation(false);
    if (inMode({MenuMode::kEdit})) drawBaseTile_ = false;
    // In other modes the selection ends here. Only in the inventory is the record taken off the
    // map and the footprint coloured.
    if (!inMode({MenuMode::kInventory})) return;
    if (isPlace()) {
        doSetOldLoc();
        dataManager()->removeMapObject(mapObj_);
    }
    doSetBaseTileColor();
}

void TillhavenObject::startEditMode()
{
    click();
    isEditMode_ = true;
    drawBaseTile_ = false;
    doSetOldLoc();
    // Floor tiles and all other objects are kept in separate records, and putDown has the matching
    // inserts. The record is taken out before doCheckIsEmpty runs, so that the object's own entry
    // can't make its ground count as taken.
    if (type() == otTile) {
        dataManager()->removeTile(mapObj_);
        dataManager()->removeTileObject(mapObj_);
    } else {
        dataManager()->removeMapObject(mapObj_);
        dataManager()->removeTHObject(mapObj_);
    }
    doCheckIsEmpty();
    openMenuFor(UserAction::kMoving, ObjectMenu::kEdit);
    doTouchDownAction();
}

void TillhavenObject::placeFromShop()
{
    enterField();
    if (!mapObj_->isScenery()) uiManager()->createObjectMenu(ObjectMenu::kPlace, this);
    if (inTutorial()) uiManager()->showArrowOver(this);
    // This comes after the menu has been created, because doCheckIsEmpty sets the OK button only
    // if there is a menu.
    doCheckIsEmpty();
    doTouchDownAction();
}

void TillhavenObject::placeFromStore()
{
    enterField();
    openMenuFor(UserAction::kInstalling, ObjectMenu::kInstall);
    doCheckIsEmpty();
    doTouchDownAction();
    if (type() == otEmptyField) SoundUtil::playSound("effect_Seeding");
}

void TillhavenObject::enterField()
{
    isEditMode_ = true;
    drawBaseTile_ = false;
    // The tile (0, 0) stands for "no place yet". Only then does findTile search; a record that
    // already has a tile keeps it, and the view doesn't move unless the object belongs in the sky.
    const bool isFar = mapObj_->getLocInfo() == Point{0, 0} && findTile();
    moveToTile();
    if (type() == otSky || isFar) uiManager()->getTownScene()->getFdLayer()->lookAt(*this);
}

// Whether something stands in front of the object's tiles.
bool TillhavenObject::isHidden() const
{
    const Footprint tiles(thWidth_, thHeight_);
    // The middle of the footprint lies halfway between two opposite corners. Subtracting the
    // position of another object then gives the point in that object's space, as hitsBody expects
    // it.
    const Point middle = uiManager()->getLocWithFieldLocInfo(mapObj_->getLocInfo()) +
                         (tiles.corners[0] + tiles.corners[2]) * 0.5f;
    return getParent() && std::ranges::any_of(getParent()->getChildren(), [&](auto& child) {
               auto* other = as<TillhavenObject>(child);
               return other && other != this && other->hitsBody(middle - other->getPosition());
           });
}

// A new object appears in the middle of the screen, or on the nearest free ground. The guide of the tutorial
// would cover that, so there it appears on a lawn. What floats in the sky does so behind the town's far
// corner, so it appears near that one. Returns whether the ground is so far away that it may be out of view.
bool TillhavenObject::findTile()
{
    constexpr int kFurthest = 40, kInView = 8;
    constexpr Point kFarCorner{2, 2};
    constexpr float kUpwards = 3;  // the object's buttons and price need the room above it
    if (inTutorial()) {
        setTile({TutorialObject::kLawnColumn, TutorialObject::kLawnRow});
        return false;
    }
    const Size window = Director::shared().getWinSize();
    const Point middle =
        type() == otSky ? kFarCorner
                        : uiManager()->getLocationByTileInfoWithGL({window.width / 2, window.height / 2});
    Point best = middle;
    // Starts at the largest value, so the first suitable tile is taken whatever its distance. If
    // none of the 81 x 81 tiles suits, `best` stays the middle.
    float way = std::numeric_limits<float>::max();
    for (int column = -kFurthest; column <= kFurthest; ++column) {
        for (int row = -kFurthest; row <= kFurthest; ++row) {
            // On the screen a tile is twice as wide as high.
            const float distance = std::hypot(float(2 * (column - row)), float(column + row)) *
                                   (column + row < 0 ? kUpwards : 1);
            // With the weights above, (1, 1) has the distance 2, (1, -1) has 4 and (-1, -1) has 2
            // * 3 = 6, so the first of them wins. Tiles that can't beat the best are skipped
            // before the costlier tests, and of equal ones the first stays.
            if (distance >= way) continue;
            // The tests read the tile from the record, so each candidate is written into it. That
            // is why the best one must be set again after the loops.
            setTile(middle + Point{float(column), float(row)});
            if (isOnFreeGround() && (type() == otSky || !isHidden()))
                best = mapObj_->getLocInfo(), way = distance;
        }
    }
    setTile(best);
    const Point aside = best - middle;
    // A shift of 8 tiles along either axis still counts as in view, one of 9 doesn't.
    return getParent() && std::max(std::abs(aside.x), std::abs(aside.y)) > kInView;
}

void TillhavenObject::openMenuFor(int userAction, OBJECT_MENU_TYPE menu)
{
    // If the action is already under way, its menu isn't created a second time. placeOK, installOK
    // and putDown reset the action, so that a later edit opens a menu again.
    if (mapObj_->getUserAction() == userAction) return;
    mapObj_->setUserAction(userAction);
    if (!mapObj_->isScenery()) uiManager()->createObjectMenu(menu, this);
}

// ---------------------------------------------------------------- While the object is edited

bool TillhavenObject::isPlace() const { return mapObj_->getIsPlace(); }

void TillhavenObject::setTile(Point tile)
{
    mapObj_->setCol(int(tile.x));
    mapObj_->setRow(int(tile.y));
}

void TillhavenObject::moveToTile()
{
    // The way from the record to the screen; objectPosChange goes the other way.
    setPosition(uiManager()->getLocWithFieldLocInfo(mapObj_->getLocInfo()));
}

void TillhavenObject::objectPosChange()
{
    Point tile = uiManager()->getLocationByTileInfo(getPosition());
    setTile(tile);
    doCheckIsEmpty();
    // The marker jumps from tile to tile while the object itself glides with the finger, so it
    // shows where the object would land.
    if (baseTileDelegate_) baseTileDelegate_->updateLoc(uiManager()->getLocWithFieldLocInfo(tile));
}

bool TillhavenObject::isOnFreeGround() const
{
    // A floor tile is compared with the floor, anything else with the map of objects.
    return type() == otTile ? dataManager()->isEmptyTile(mapObj_) : dataManager()->isEmptyLoc(mapObj_);
}

void TillhavenObject::doCheckIsEmpty()
{
    const bool free = isOnFreeGround();
    // Must come before doSetBaseTileColor, which reads the result through isPlace.
    mapObj_->setIsPlace(free);
    doSetBaseTileColor();
    setOpacity(free ? kOpaque : kOnTakenGround);
    if (inEditingMode() && uiManager()->isObjectMenu()) uiManager()->enableMenu(ObjectMenu::kOk, free);
}

void TillhavenObject::turnFieldItem()
{
    mapObj_->setIsFliped(!mapObj_->getIsFliped());
    // The footprint's width and height depend on the flip, so they are measured again as soon as
    // it changes.
    measureFootprint();
    flipItem();
    hideBody(false);
    // A turned object can cover other tiles, so ground that was free may now be taken, and the
    // other way round.
    doCheckIsEmpty();
    enableAnimation(false);
    uiManager()->moveObjectMenu();
}

int TillhavenObject::editOpacity() const
{
    // Whatever can't be edited at the moment is faint. While floor tiles are edited, a tile is
    // opaque and a tree is faint; otherwise it is the reverse.
    return uiManager()->isTileEditMode() == (type() == otTile) ? kOpaque : kFaint;
}

// ---------------------------------------------------------------- Putting down

void TillhavenObject::editOK()
{
    // Keeps the object alive to the end of the method, even if it is taken off the field or
    // deselected on the way.
    Ref<Node> alive = this;
    removeBaseTile();
    setOpacity(editOpacity());
    // The larger house sends its place to the server together with the upgrade.
    if (mapObj_->getObjID() == kHouseId && uiManager()->getUpgradeMode() == UpgradeMode::kPreview) {
        putDown();
        endEditing();
    } else {
        userState()->editFieldItemPosition(this);
    }
}

void TillhavenObject::placeOK()
{
    mapObj_->setUserAction(UserAction::kNone);
    if (mapObj_->isScenery()) return;
    hideFootprint();
    // A uid of 0 means that the object has none yet. One that was given before is kept.
    if (mapObj_->getUid() == 0) mapObj_->setUid(gameManager()->getObjectUniqueId());
    userState()->addItemFromShop(this);
}

// The storage keeps every vault and landmark as an object of its own. Of other objects it keeps only the
// number.
void TillhavenObject::installOK()
{
    hideFootprint();
    mapObj_->setUserAction(UserAction::kNone);
    if (!isOneOf(type(), {otVault, otLandMark})) mapObj_->setUid(gameManager()->getObjectUniqueId());
    userState()->installItemFromStorage(this);
}

void TillhavenObject::onPurchase() { setFlatMode(uiManager()->getFlatMode()); }

void TillhavenObject::closeEditPanel()
{
    // returnToOldPlace resets neither the edit flag nor the footprint's colour, so both are
    // cleared before the edit is cancelled.
    hideFootprint();
    editCancel();
}

void TillhavenObject::editCancel()
{
    Ref<Node> alive = this;
    // In edit mode the object already belonged to the town and goes back to its tile. In the other
    // modes it was new, so it disappears from the field.
    if (inMode({MenuMode::kEdit}))
        returnToOldPlace();
    else
        undoEditFieldItem();
    endEditing();
}

void TillhavenObject::endEditing()
{
    uiManager()->unSelectFieldObject();
    uiManager()->closeObjectMenu();
}

void TillhavenObject::returnToOldPlace()
{
    // Relies on an earlier doSetOldLoc. The flip is restored before measuring, because the
    // footprint depends on it.
    mapObj_->setIsFliped(oldFlip_);
    measureFootprint();
    setTile({float(oldCol_), float(oldRow_)});
    putDown();
}

// Adds the object to the field and to the town's records at the record's tile, without a request.
void TillhavenObject::putDown()
{
    Ref<Node> alive = this;
    mapObj_->setUserAction(UserAction::kNone);
    // The ground isn't tested here. The caller has to make sure that the record's tile is a valid
    // one.
    mapObj_->setIsPlace(true);
    moveToTile();
    if (type() == otTile) {
        dataManager()->insertTile(mapObj_);
        dataManager()->addTileObject(mapObj_);
    } else {
        flipItem();
        removeFromParent(false);
        dataManager()->insertMapObject(mapObj_);
        dataManager()->addTHObject(mapObj_);
    }
    uiManager()->addObjectToField(this);
    // Also ends the look of an object on taken ground, which doCheckIsEmpty may have left.
    setOpacity(editOpacity());
    animateWithState();
    setFlatMode(uiManager()->getFlatMode());
}

// ---------------------------------------------------------------- Selling and storing

void TillhavenObject::sellFieldItem(int gold)
{
    Ref<Node> alive = this;
    leaveField();
    userState()->sellFieldItem(this, gold);
}

void TillhavenObject::storeFieldItem()
{
    if (!dataManager()->canStoreObject(mapObj_)) return THAlertView::notify(localeText(Text::kStorageFull));
    if (isOneOf(type(), {otEmptyField, otCrop, otMyHouse, otCookRoom})) return;
    // The range depends on the order of the state codes from osSeed to osWither. A busy tree or
    // producer stays on the field; a busy object of another type can still be stored.
    bool busy = (state() >= osSeed && state() <= osWither) || state() == osBuilding;
    if (busy && (type() == otTree || makesGoods(type()))) return;
    Ref<Node> alive = this;
    // Comes after all the checks, so that an object that can't be stored keeps its footprint and
    // its pulse.
    leaveField();
    userState()->addItemToStorage(this);
}

void TillhavenObject::undoEditFieldItem()
{
    Ref<Node> alive = this;
    // Unlike selling or storing, this tells userState nothing: the object just leaves the field.
    leaveField();
    uiManager()->removeObjectFromField(this);
    uiManager()->closeObjectMenu();
    removeFromParent();
}

// The object leaves the pulse, which would keep it and its bubble alive.
void TillhavenObject::leaveField()
{
    hideFootprint();
    leavePulse();
}

// ---------------------------------------------------------------- Footprint

void TillhavenObject::doSetBaseTileColor()
{
    // Scenery keeps the colour it has. With btNone, draw paints no footprint for it.
    if (!mapObj_->isScenery()) baseTileColor_ = isPlace() ? btPlaceable : btTaken;
}

void TillhavenObject::setBaseTileDelegate(ObjectRectTile* marker)
{
    // Setting the same marker again must not take it off the field, so only a different one is
    // dropped.
    if (baseTileDelegate_ != marker) drop(baseTileDelegate_);
    baseTileDelegate_ = marker;
}

void TillhavenObject::removeBaseTile()
{
    // The colour stays, so draw can paint the footprint again. hideFootprint clears the colour as
    // well.
    drawBaseTile_ = true;
    isEditMode_ = false;
    drop(baseTileDelegate_);
}

void TillhavenObject::hideFootprint()
{
    removeBaseTile();
    baseTileColor_ = btNone;
}

void TillhavenObject::draw()
{
    if (baseTileColor_ == btNone || !drawBaseTile_ || isFlatAnyway()) return;
    measureFootprint();
    Footprint(thWidth_, thHeight_)
        .draw(footprintColor(type()), uiManager()->getViewMode() == ViewMode::kNone);
}
