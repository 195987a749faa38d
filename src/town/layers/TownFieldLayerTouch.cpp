/*
 * Turns touches on the town into taps, drags of the edited object or villager, and pans and zooms
 * of the camera. ccTouchesBegan() picks the target and decides whether the finger drags,
 * ccTouchesMoved() chooses between pinch, drag and pan, and ccTouchesEnded() delivers the tap if
 * the target is still remembered. touchedObject_ and touchedVillager_ are the candidates for that
 * tap, while editedObject_ and editedVillager_ stay set across touches until they are unselected.
 * The camera is the background layer, and the tile and field layers have to follow each of its
 * moves.
 */
#include <algorithm>
#include <cmath>
#include <ranges>

#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/timers/HeartBeat.h"
#include "town/layers/TownBackgroundLayer.h"
#include "town/layers/TownFieldLayer.h"
#include "town/layers/TownPanelLayer.h"
#include "town/layers/TownTileLayer.h"
#include "town/objects/ObjectRectTile.h"
#include "town/objects/ObjectRules.h"
#include "town/objects/TillhavenObject.h"
#include "town/scenes/TownScene.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"
#include "villager/walking/Villager.h"

// Touches on the town, and the object that is being moved.

namespace {

constexpr int kEditedZ = 41000, kEditedTileZ = 2;
constexpr float kTopBarHeight = 60;
constexpr float kLongPress = 1;

float distance(Point a, Point b) { return std::hypot(a.x - b.x, a.y - b.y); }
Point middle(Point a, Point b) { return (a + b) * 0.5f; }
HeartBeat* heartBeat() { return HeartBeat::shareManager(); }

// Moves an object that was dropped outside the land back onto it. Outside, the object could lie beyond the
// screen's edge or under a button, where the player can't reach it any more.
void returnToLand(TillhavenObject& object)
{
    const MapObj* record = object.getMapObj();
    // In a town of size 20, an object 3 columns wide may stand in columns 2 to 19, so a drop at
    // column -4 goes to 2 and one at 25 goes to 19. The inner std::min keeps the lower bound at or
    // below the upper one, as std::clamp requires, even when the footprint is larger than the
    // town.
    const int last = std::max(0, dataManager()->getTownSize() - 1);
    const Point dropped = record->getLocInfo(),
                onLand{
                    float(std::clamp(record->getCol(), std::min(last, record->footprintWidth() - 1), last)),
                    float(std::clamp(record->getRow(), std::min(last, record->footprintHeight() - 1), last))};
    if (onLand == dropped) return;
    // Moves by the difference between the two places on the field, so the object passes through
    // its usual moveBy(). The menu around it has to follow.
    object.moveBy(uiManager()->getLocWithFieldLocInfo(onLand) - object.getPosition());
    uiManager()->moveObjectMenu();
}

bool isDryField(Node* target)
{
    const MapObj* record = callIf(as<TillhavenObject>(target), &TillhavenObject::getMapObj);
    return record && record->getObjType() == otCrop && record->getState() == osWater;
}

bool isPlainTown() { return inMode({MenuMode::kTown}) && !inTutorial(); }

}  // namespace

// followCamera() and the code that uses the background or tile layer don't test for null
// themselves, so their callers ask this first.
bool TownFieldLayer::hasCamera() const { return town() && town()->getBgLayer() && town()->getTileLayer(); }

// Judges by the tiles an object stands on, not by its picture, and passes over villagers.
// touchDown() uses it to tell neighbouring dry fields apart.
Node* TownFieldLayer::getObjectOnGround(Point inWorld) const
{
    for (auto& child : getChildren()) {
        auto* object = as<TillhavenObject>(child);
        if (object && object->doIsOnBaseTile(object->convertToNodeSpace(inWorld))) return object;
    }
    return nullptr;
}

Node* TownFieldLayer::getTouchedObject(Point inWorld) const
{
    // Objects are neither scaled nor rotated, so the point is converted to the field's space once for all of
    // them.
    Point onField = convertToNodeSpace(inWorld);
    auto children = getChildren();
    // Goes from the last child to the first, so where pictures overlap, the one later in the child
    // order gets the touch.
    for (auto& child : children | std::views::reverse) {
        if (auto* object = as<TillhavenObject>(child)) {
            if (object->checkTouchPoint(inWorld, onField - object->getPosition())) return object;
        } else if (callIf(as<Villager>(child), &Villager::checkTouchPoint, inWorld)) {
            return child;
        }
    }
    return nullptr;
}

// ---------------------------------------------------------------- Down

void TownFieldLayer::ccTouchesBegan(const TouchSet& touches)
{
    if (!hasCamera() || !town()->getPnLayer()) return;
    // A finger on the screen stops a glide, which would otherwise go on moving the town beneath
    // it.
    unschedule(&TownFieldLayer::glide);
    uiManager()->removeObjectEcoInfoPanel();
    removeFarmStayAcceptPanel();
    if (flatMode_) setFlatMode(true);  // hides the object that the last touch uncovered
    // Any move clears this again, so tapSigns() hears just of touches that stayed in place.
    tapPending_ = true;
    dragging_ = false;
    if (touches.size() >= 2) {
        pinched_ = touches;
        pinching_ = true;
        heartBeat()->stopTouchTimer();
    } else if (uiManager()->toolTipBoxTouch(touches.front()->getLocation())) {
        // The tool tip box has taken this touch, so no object may receive it when the finger
        // lifts.
        touchedObject_.reset();
    } else if (!pinching_) {
        // While a pinch lasts, a further single finger doesn't pick a target.
        touchDown(touches);
    }
    heartBeat()->setTouch();
}

void TownFieldLayer::touchDown(const TouchSet& touches)
{
    auto* ui = uiManager();
    Point at = touches.front()->getLocation();
    if (at.y <= UINode::getWinsize().height - kTopBarHeight && dataManager()->isMyTown() && isPlainTown())
        ui->showToolBoxMode(false);

    // In this mode the tile layer alone is asked, so objects and villagers on the field don't
    // react.
    if (ui->isTileEditMode()) {
        touchedObject_ = town()->getTileLayer()->getTouchedObject(at);
        touchedVillager_.reset();
        if (touchedObject_) touchedObject_->ccTouchBegan(touches.front());
        tapFinger_ = touches.front()->getID();
    } else {
        // The panels are asked first, since they take precedence over the objects of the field.
        Ref<Node> target = town()->getPnLayer()->getTouchedObject(at);
        if (!target) target = getTouchedObject(at);
        // The touchable box around a drop reaches over the fields beside it, which may be dry, too.
        if (isDryField(target)) {
            // The target changes just when the object on the ground is a dry field as well.
            // Otherwise the one whose touchable box was hit keeps the touch.
            if (Node* onGround = getObjectOnGround(at); isDryField(onGround)) target = onGround;
        }
        // The first tap of a double tap may have answered a villager's sign. The second one isn't meant for
        // what stood behind it, nor for the wish that follows a visitor's card.
        const Node* part = as<Villager>(target);
        if (const Node* card = callIf(as<Villager>(target), &Villager::getSocialPanel)) part = card;
        if (!TouchDispatcher::shared().mayHit(part)) target = nullptr;
        // ccTouchesEnded() compares the lifted fingers with this ID. It stays as it was when
        // nothing was hit.
        if (target) tapFinger_ = touches.front()->getID();
        if (auto* object = as<TillhavenObject>(target)) touchObject(object, touches);
        if (auto* villager = as<Villager>(target); villager && !villager->isEditMode()) {
            touchedVillager_ = villager;
            villager->ccTouchesBegan(touches);
        }
    }
    // Decided once, when the finger goes down: if it starts on the edited object, its circle box
    // or the edited villager, moves drag, and otherwise they pan the camera.
    dragging_ = (editedObject_ && (editedObject_->checkTouchPoint(at) || ui->circleBoxTouch(at))) ||
                (editedVillager_ && editedVillager_->checkTouchPoint(at));
}

void TownFieldLayer::touchObject(TillhavenObject* object, const TouchSet& touches)
{
    if (!touchedObject_) {
        touchedObject_ = object;
        object->ccTouchBegan(touches.front());
        releaseTouchedVillager();
    } else if (touchedObject_ != object) {  // a second finger on another object cancels both
        heartBeat()->stopTouchTimer();
        touchedObject_.reset();
    }
    // Not reached with an object after a cancelling second finger, so the long press can't fire
    // for either of the two.
    if (touchedObject_ && isPlainTown()) heartBeat()->startTouchTimer(kLongPress);
}

void TownFieldLayer::releaseTouchedVillager()
{
    Ref<Villager> villager = std::exchange(touchedVillager_, nullptr).get();
    // A villager that has left this layer in the meantime isn't called any more. The field is
    // emptied before letGo(), so the villager is no longer a candidate for the tap.
    if (villager && villager->getParent() == this) villager->letGo();
}

// ---------------------------------------------------------------- Moved

void TownFieldLayer::ccTouchesMoved(const TouchSet& touches)
{
    if (!hasCamera()) return;
    tapPending_ = false;
    // Two fingers win over a drag, so the camera can be zoomed while an object is being edited.
    if (touches.size() >= 2)
        pinch(touches);
    else if (dragging_ && (editedObject_ || editedVillager_))
        drag(touches);
    else
        pan(touches.front());
    heartBeat()->stopTouchTimer();
    heartBeat()->setTouch();
    uiManager()->removeObjectEcoInfoPanel();
    removeFarmStayAcceptPanel();
}

void TownFieldLayer::pinch(const TouchSet& touches)
{
    // When the fingers came down one after the other, there is no pair yet and this move supplies
    // it. From then on the same two touches are followed until the touch ends.
    if (pinched_.size() < 2) pinched_ = touches;
    pinching_ = true;
    touchedObject_.reset();
    releaseTouchedVillager();

    const Touch *a = pinched_[0].get(), *b = pinched_[1].get();
    float before = distance(a->getPreviousLocation(), b->getPreviousLocation());
    // Two fingers that were on the same point give no ratio, and the division below would fail.
    if (before <= 0) return;
    auto* camera = town()->getBgLayer();
    // Fingers that go from 100 to 150 apart turn a scale of 1 into 1.5, within the camera's
    // limits. The inner std::max keeps the limits in the order that std::clamp needs.
    const float wanted =
        std::clamp(camera->getScale() * distance(a->getLocation(), b->getLocation()) / before,
                   camera->getMinScale(), std::max(camera->getMinScale(), camera->getMaxScale()));
    Point now = middle(a->getLocation(), b->getLocation());
    Point then = middle(a->getPreviousLocation(), b->getPreviousLocation());
    // The point under the fingers keeps its place on the screen.
    auto moveFor = [&](float scale) {
        Point inCamera = camera->convertToNodeSpace(now), anchor = camera->getAnchorPoint();
        Size size = camera->getContentSize();
        // Scaling happens around the anchor, so a point drifts in proportion to its distance from
        // it. At 100 from the anchor, going from 1 to 1.05 pushes it 5 outwards, and the camera is
        // moved 5 back. The old scale is needed for this, so moveFor() runs before zoomTo().
        Point fromAnchor = inCamera - Point{anchor.x * size.width, anchor.y * size.height};
        camera->setMove(camera->getPosition(), fromAnchor * -(scale - camera->getScale()));
    };
    auto zoomTo = [&](float scale) {
        camera->setScale(scale);
        camera->syncScaleAndPos();
        followCamera();
    };
    // The camera drops a move that leads too far for the present scale, so a quick zoom goes in small steps.
    constexpr float kStep = 1.05f;
    // From 1 to 1.5 this takes eight steps, to about 1.477, and the lines below do the rest. The
    // loop counts with its own scale, so it ends whatever the camera accepts.
    for (float scale = camera->getScale(); wanted > scale * kStep || wanted < scale / kStep;) {
        scale = wanted > scale ? scale * kStep : scale / kStep;
        moveFor(scale);
        zoomTo(scale);
    }
    if (wanted != camera->getScale()) moveFor(wanted);
    // When the middle between the fingers shifts, the town is carried along, so two fingers can
    // pan and zoom at once.
    if (now != then) camera->setMove(camera->getPosition(), now - then);
    zoomTo(wanted);
}

void TownFieldLayer::drag(const TouchSet& touches)
{
    if (editedObject_)
        editedObject_->ccTouchMoved(touches.front());
    else
        editedVillager_.hold()->ccTouchesMoved(touches);
    uiManager()->vilOnlyMoveObjectMenu();
    uiManager()->moveObjectMenu();
}

void TownFieldLayer::pan(const Touch* touch)
{
    Ref<TillhavenObject> left = std::move(touchedObject_);  // a finger that has moved doesn't tap
    // Gives the object back the look that flatMode_ asks for, as its touch won't end in a tap.
    if (left && !uiManager()->isBgMode() && !left->getMapObj()->isScenery() && !isArranging())
        left->setFlatMode(flatMode_);
    auto* camera = town()->getBgLayer();
    camera->setMove(camera->getPosition(), touch->getLocation() - touch->getPreviousLocation());
    followCamera();
}

void TownFieldLayer::lookAt(const TillhavenObject& object)
{
    if (!hasCamera()) return;
    // What floats in the sky is far above its tiles. It goes to the upper edge, so that the tiles are in
    // view, too.
    constexpr float kInTheSky = 0.91f;
    // Without a body there is no height to add, so such a sky object is centred like one on the
    // ground.
    const bool floats = object.getMapObj()->getObjType() == otSky && object.getBody();
    const Point place = object.getPosition() + (floats ? object.getBody()->getPosition() : Point{});
    const Size window = UINode::getWinsize();
    const Point goal{window.width / 2, window.height * (floats ? kInTheSky : 0.5f)};
    auto* camera = town()->getBgLayer();
    auto restOfWay = [&] { return goal - convertToWorldSpace(place); };
    // The camera doesn't begin a way that leads too far past an edge of the map, so shorter ones follow.
    for (float part = 1; part > 0.01f; part /= 2) {
        camera->setMove(camera->getPosition(), restOfWay() * part);
        followCamera();
    }
}

// A new way replaces what was left of the last one; the two aren't added up.
void TownFieldLayer::glideBy(Point way)
{
    restOfGlide_ = way;
    schedule(&TownFieldLayer::glide);
}

void TownFieldLayer::glide(float seconds)
{
    constexpr float kPartPerSecond = 8, kArrived = 1;
    const bool arrives = std::hypot(restOfGlide_.x, restOfGlide_.y) < kArrived;
    // At 60 frames a second, each frame covers about 13% of the rest: of 100 points some 13 go
    // first, then 13% of the remaining 87, so the glide slows down. std::min keeps a long frame
    // from overshooting, and a rest below one point is covered in one go.
    const Point way = restOfGlide_ * (arrives ? 1 : std::min(1.f, seconds * kPartPerSecond));
    restOfGlide_ = restOfGlide_ - way;
    if (arrives || !hasCamera()) unschedule(&TownFieldLayer::glide);
    if (!hasCamera()) return;
    auto* camera = town()->getBgLayer();
    camera->setMove(camera->getPosition(), way);
    followCamera();
}

// The caller must have checked hasCamera(). If this is left out after a camera move, tiles and
// objects no longer lie where the background shows them.
void TownFieldLayer::followCamera()
{
    town()->getTileLayer()->setPositionByBG();
    setPositionByBG();
}

void TownFieldLayer::handlePinch()
{
    callIf(touchedObject_.get(), &TillhavenObject::closeObjectEcoInfoPanel);
}

// ---------------------------------------------------------------- Up

void TownFieldLayer::ccTouchesEnded(const TouchSet& touches)
{
    if (!hasCamera()) return;
    heartBeat()->stopTouchTimer();
    town()->getTileLayer()->resetAnchor();
    town()->getBgLayer()->resetAnchor();
    setPositionByBG();

    // The exchange stands first, so that the pinch is over even in the background mode. After a
    // pinch, neither object nor villager gets the tap.
    bool delivered = !std::exchange(pinching_, false) && !uiManager()->isBgMode();
    bool tapped = std::exchange(tapPending_, false);
    if (std::exchange(dragging_, false) && editedObject_) returnToLand(*editedObject_);
    pinched_.clear();
    // Lifting some other finger leaves the target in place, and its tap is still to come.
    const bool ends = std::ranges::any_of(touches, [&](auto& touch) { return touch->getID() == tapFinger_; });
    if (ends) {
        // Both targets are taken out before the handlers run, so whatever a handler selects isn't
        // cleared afterwards. The local references keep the target alive during its own handler.
        Ref<TillhavenObject> object = std::exchange(touchedObject_, nullptr);
        Ref<Villager> villager = std::exchange(touchedVillager_, nullptr).get();
        if (delivered && object)
            object->ccTouchEnded(touches.front());
        else if (delivered && villager && villager->getParent() == this)
            villager->ccTouchesEnded(touches);
    }
    if (tapped) tapSigns(touches.front()->getLocation());
}

void TownFieldLayer::ccTouchesCancelled(const TouchSet&) { abandonTouch(); }

// Ends a touch without delivering a tap. An object that was being dragged still goes back onto the
// land, which needs the camera and is skipped without it.
void TownFieldLayer::abandonTouch()
{
    heartBeat()->stopTouchTimer();
    pinching_ = tapPending_ = false;
    if (std::exchange(dragging_, false) && editedObject_ && hasCamera()) returnToLand(*editedObject_);
    pinched_.clear();
    touchedObject_.reset();
    touchedVillager_.reset();
    forceDropVillager();
}

// ---------------------------------------------------------------- The object that is being moved

bool TownFieldLayer::setEditObject(TillhavenObject* object)
{
    // One object is edited at a time, so a second one is refused until unselectObject() has run.
    // Scenery returns true but isn't remembered in editedObject_, and it gets no footprint.
    if (editedObject_ || !object) return false;
    MapObj* record = object->getMapObj();
    if (record->isScenery()) return true;
    bool isTile = record->getObjType() == otTile;
    Node* layer = isTile && hasCamera() ? static_cast<Node*>(town()->getTileLayer()) : this;
    int z = isTile ? kEditedTileZ : kEditedZ;

    editedObject_ = object;
    auto footprint = make<ObjectRectTile>(record);
    // The footprint goes on the same layer and depth as the object. reorderChild() needs the
    // object to be a child of that layer already.
    layer->addChild(footprint, z);
    footprint->updateLoc(object->getPosition());
    object->setSelected();
    layer->reorderChild(object, z);
    object->setBaseTileDelegate(footprint);
    return true;
}

void TownFieldLayer::setEditObject(Villager* villager) { editedVillager_ = villager; }

void TownFieldLayer::startEditMode()
{
    // The reference keeps the object alive through the calls below, even if one of them clears
    // touchedObject_.
    Ref<TillhavenObject> object = touchedObject_;
    if (!object) return;
    // The ring opens before the finger lifts, so a quick tap on it isn't the second one of a double tap.
    TouchDispatcher::shared().forgetTapOn(nullptr);
    uiManager()->removeObjectEcoInfoPanel();
    setEditObject(object);
    uiManager()->setMoveMode();
    setSkyObjectFlatMode(flatMode_);
    object->startEditMode();
}

// Shows an object that isn't in the town yet, above everything else.
Ref<TillhavenObject> TownFieldLayer::offer(MapObj* item, bool onField)
{
    Ref<TillhavenObject> object = uiManager()->makeObjectWithMapObj(item);
    // The object is dropped when there is no town to show it in. The callers stop on null and
    // select nothing.
    if (!object || !hasCamera()) return nullptr;
    showGrid(!item->isScenery(), onField);
    // Scenery is returned without being added to a layer here, and the grid is hidden for it.
    if (item->isScenery()) return object;
    if (onField)
        addChild(object, kEditedZ);
    else
        town()->getTileLayer()->addChild(object, kEditedTileZ);
    return object;
}

void TownFieldLayer::placeShopItem(MapObj* item, bool onField)
{
    // Set before offer(), because the object is made from this record.
    item->setState(osShopping);
    Ref<TillhavenObject> object = offer(item, onField);
    if (!object) return;
    object->placeFromShop();
    touchedObject_ = object;
    setEditObject(object);
}

void TownFieldLayer::installObject(MapObj* item, bool onField)
{
    // Frees editedObject_ first, since setEditObject() would refuse the new object while another
    // one is being edited.
    unselectObject();
    item->setState(osInstalling);
    Ref<TillhavenObject> object = offer(item, onField);
    if (!object) return;
    // An object that was stored in a larger town may have a tile outside this one.
    MapObj* record = object->getMapObj();
    // In a town of size 20 the tiles run from 0 to 19, so a stored column of 20 already sends the
    // object to tile 0, 0. This precedes placeFromStore(), so that the object is placed with the
    // corrected tile.
    if (onField && std::max(record->getCol(), record->getRow()) >= dataManager()->getTownSize()) {
        record->setCol(0);
        record->setRow(0);
    }
    object->placeFromStore();
    touchedObject_ = object;
    setEditObject(object);
}

void TownFieldLayer::unselectObject()
{
    touchedObject_.reset();
    unSelectVillager();
    // editedObject_ is already empty when the footprint is removed, and the local reference keeps
    // the object alive until then.
    if (auto object = std::exchange(editedObject_, nullptr)) object->removeBaseTile();
}

void TownFieldLayer::doUnSelectObject()
{
    // The edit panel is closed while the object is still the edited one. unselectObject() alone
    // leaves that panel to its caller.
    if (Ref<TillhavenObject> object = editedObject_) object->closeEditPanel();
    unselectObject();
}

// Just forgets the villagers. Unlike releaseTouchedVillager(), it doesn't call letGo().
void TownFieldLayer::unSelectVillager()
{
    touchedVillager_.reset();
    editedVillager_.reset();
}
