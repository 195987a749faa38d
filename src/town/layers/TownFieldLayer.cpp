/*
 * Keeps the placed objects in two depth lists, ground and sky, through which the rest of the game
 * adds, finds and changes them. An added object is sorted into its list first and then becomes a
 * child node if it has a picture. Searches and calls on many objects walk one list or both.
 * Expanding the map and upgrading a building also pass the records on to the data manager.
 */
#include "town/layers/TownFieldLayer.h"

#include <algorithm>

#include "data/codes/TownCodes.h"
#include "data/codes/TutorialSteps.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "town/layers/TownFieldGrid.h"
#include "town/layers/TownPanelLayer.h"
#include "town/layers/TownTileLayer.h"
#include "town/objects/ObjectRules.h"
#include "town/objects/TillhavenObject.h"
#include "town/scenes/TownScene.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr Point kTutorialField{TutorialObject::kFieldColumn, TutorialObject::kFieldRow};

// Compares what the given getter returns for each record with `wanted`. The result keeps the order
// of the list, so its first entry is the front-most match.
Ref<Array> select(const PlacedObjects& objects, int (MapObj::*property)() const, int wanted)
{
    auto found = make<Array>();
    for (auto& object : objects) {
        if ((object->getMapObj()->*property)() == wanted) found->add(object);
    }
    return found;
}

}  // namespace

TownFieldLayer::TownFieldLayer() = default;
TownFieldLayer::~TownFieldLayer() = default;

bool TownFieldLayer::init()
{
    if (!Layer::init()) return false;
    setAnchorPoint({0, 0});
    setTouchEnabled(true);
    return true;
}

TownScene* TownFieldLayer::town() const { return as<TownScene>(getParent()); }

// ---------------------------------------------------------------- Adding, removing and changing objects

void TownFieldLayer::add(DepthList& list, TillhavenObject* object)
{
    if (!object) return;
    list.sort(object);
    show(object);
}

// An object without a picture stays in the lists, but has no node to draw or to tap.
void TownFieldLayer::show(TillhavenObject* object)
{
    if (!object->getParent() && object->existBody()) addChild(object);
}

void TownFieldLayer::remove(DepthList& list, TillhavenObject* object)
{
    // Holds the object until the end of the method, as the list gives up its own reference below.
    Ref<TillhavenObject> leaving = object;
    if (!leaving) return;
    unselectObject();
    leaving->closeObjectStatePanel();
    list.remove(leaving->getMapObj()->getUid());
}

void TownFieldLayer::putOnItsTile(TillhavenObject* object)
{
    object->setPosition(uiManager()->getLocWithFieldLocInfo(object->getMapObj()->getLocInfo()));
}

// The records keep their column and row when the map grows. Screen positions and the data
// manager's map are rebuilt from them, and the map has to be cleared before the first record goes
// back in.
void TownFieldLayer::expandMap()
{
    dataManager()->clearMap();
    for (auto& object : allObjects()) {
        putOnItsTile(object);
        dataManager()->insertMapObject(object->getMapObj());
    }
    updateGrid();
    callIf(callIf(town(), &TownScene::getTileLayer), &TownTileLayer::updateCliff);
}

// Copies the tile layer's position, so the tile layer has to be moved first.
void TownFieldLayer::setPositionByBG()
{
    if (auto* tiles = callIf(town(), &TownScene::getTileLayer)) setPosition(tiles->getPosition());
    uiManager()->moveObjectMenu();
}

void TownFieldLayer::upgradeLandMark(MapObj* upgraded)
{
    // Only the ground list is searched, and by uid, so `upgraded` must already carry the uid of
    // the placed landmark. The house below is found by its object id instead and hands its uid
    // over.
    Ref<TillhavenObject> landmark = upgraded ? ground_.find(upgraded->getUid()) : nullptr;
    if (!landmark) return;
    landmark->setMapObj(upgraded);
    dataManager()->updateExtendObjectInfo(landmark->getMapObj());
    landmark->initStateView();
    dataManager()->updateTHObject(landmark->getMapObj());
}

void TownFieldLayer::upgradeMyHouse(MapObj* upgraded)
{
    Ref<TillhavenObject> house = findTHObjectsByObjId(kHouseId)->at<TillhavenObject>(0);
    if (!house || !upgraded) return;
    // The mode decides how this ends: a preview goes on into editing, a cancelled upgrade only
    // closes the edit panel, and other modes just update the house.
    int mode = uiManager()->getUpgradeMode();
    const MapObj* current = house->getMapObj();
    // Read before the new record replaces the current one, because the swap of width and height
    // below depends on it.
    bool flipped = current->getIsFliped();
    upgraded->setUid(current->getUid());
    upgraded->setCol(current->getCol());
    upgraded->setRow(current->getRow());
    upgraded->setIsFliped(flipped);
    upgraded->setUserUpgradeStep(dataManager()->getHouseLevel());

    // Editing starts before the record changes, so that the grid frees the cells of the old footprint.
    if (mode == UpgradeMode::kPreview) house->startEditMode();
    // A flipped house has its sides swapped: a record of 3 by 2 gives a width of 2 and a height of
    // 3.
    house->setThWidth(flipped ? upgraded->getObjHeight() : upgraded->getObjWidth());
    house->setThHeight(flipped ? upgraded->getObjWidth() : upgraded->getObjHeight());
    house->setMapObj(upgraded);
    house->initStateView();

    // Returns before the data manager's update at the end, which a preview does reach.
    if (mode == UpgradeMode::kCancelled) {
        house->closeEditPanel();
        return uiManager()->setUpgradeMode(UpgradeMode::kNone);
    }
    if (mode == UpgradeMode::kPreview) {
        uiManager()->setMoveMode();
        setEditObject(house);
        lookAt(*house);
        house->doCheckIsEmpty();
        house->doSetBaseTileColor();
        house->doTouchDownAction();
    }
    dataManager()->updateTHObject(house->getMapObj());
}

// ---------------------------------------------------------------- Finding objects

PlacedObjects TownFieldLayer::allObjects() const
{
    PlacedObjects all = getObjList();
    all.insert(all.end(), getSkyObjList().begin(), getSkyObjList().end());
    return all;
}

TillhavenObject* TownFieldLayer::findTHObjet(int64_t uid) const
{
    auto* onGround = ground_.find(uid);
    return onGround ? onGround : sky_.find(uid);
}

// Sky objects are searched only for otSky; for other types the result comes from the ground list
// alone.
Ref<Array> TownFieldLayer::findTHObjectsByType(OBJECT_TYPE type) const
{
    return select(type == otSky ? getSkyObjList() : getObjList(), &MapObj::getObjType, type);
}

// Looks on the ground only, so the id of a sky object finds nothing here. getLimitCount() counts
// in both lists.
Ref<Array> TownFieldLayer::findTHObjectsByObjId(int objectId) const
{
    return select(getObjList(), &MapObj::getObjID, objectId);
}

// A record has one type at a time, so no field counts twice: 3 empty fields and 5 with crops give
// 8.
int TownFieldLayer::getCropFieldCount() const
{
    return findTHObjectsByType(otEmptyField)->count() + findTHObjectsByType(otCrop)->count();
}

int TownFieldLayer::getLimitCount(int objectId) const
{
    return select(allObjects(), &MapObj::getObjID, objectId)->count();
}

bool TownFieldLayer::hasRestaurant() const { return !findTHObjectsByType(otCookRoom)->empty(); }

Point TownFieldLayer::getObjectLocWithUID(int64_t uid) const
{
    auto* object = sky_.find(uid) ? sky_.find(uid) : ground_.find(uid);
    if (!object) return {};
    Rect rect = object->getObjectRect();
    // Half the width to the right of the rectangle's origin and half its height below it: an
    // origin of (100, 200) and a size of 80 by 60 give (140, 170).
    return rect.origin + Point{rect.size.width / 2, -rect.size.height / 2};
}

// ---------------------------------------------------------------- All objects at once

void TownFieldLayer::setFlatMode(bool flat)
{
    flatMode_ = flat;
    for (auto& object : allObjects()) {
        // The edited object keeps its present look while the others change. setIsFlatMode() sets
        // the flag without touching an object.
        if (object != editedObject_) object->setFlatMode(flat);
    }
}

// Leaves flatMode_ as it is, so getIsFlatMode() doesn't tell about this call.
void TownFieldLayer::setSkyObjectFlatMode(bool flat)
{
    for (auto& object : getSkyObjList()) object->setFlatMode(flat);
}

void TownFieldLayer::setAllObjectOpacity(int opacity)
{
    for (auto& object : allObjects()) object->setOpacity(opacity);
}

void TownFieldLayer::showStatePanel(bool show)
{
    for (auto& object : allObjects()) object->viewObjectPanel(show);
}

void TownFieldLayer::closeAllStatePanel()
{
    for (auto& object : allObjects()) object->closeObjectStatePanel();
}

void TownFieldLayer::closeAllObjectInfoPanel()
{
    for (auto& object : allObjects()) object->closeObjectInfoPanel();
}

void TownFieldLayer::resumePulse()
{
    for (auto& object : getObjList()) object->resumePulse();
}

void TownFieldLayer::updateReviveHelp()
{
    if (!inMode({MenuMode::kFriendTown})) return;
    for (auto& object : getObjList()) {
        const MapObj* record = object->getMapObj();
        if (record->getObjType() == otCrop && record->getState() == osWither) object->closeRevivalPicket();
    }
}

void TownFieldLayer::updateFarmStayPanel()
{
    for (auto& object : getObjList()) {
        int state = object->getMapObj()->getState();
        if (state == osSeed || state == osComplete) object->updateFarmStayPanel();
    }
}

void TownFieldLayer::updateFarmStayPanel(int64_t uid)
{
    auto* object = findTHObjet(uid);
    if (!object) return;
    // The panel is updated after the object has its new stay, or it would be built from the old
    // one.
    object->setFarmStayInfo(dataManager()->findFarmStayWithObjUid(uid));
    object->updateFarmStayPanel();
}

void TownFieldLayer::setSecretFarmStay(int64_t uid)
{
    auto* object = findTHObjet(uid);
    if (!object) return;
    object->setSecretFarmStayInfo(dataManager()->findSecretFarmStayWithObjUid(uid));
    object->updateSecretFarmStay();
}

void TownFieldLayer::removeFarmStayRequestPanels()
{
    for (auto& object : getObjList()) object->removeFarmStayRequestPanel();
}

void TownFieldLayer::removeFarmStayAcceptPanel()
{
    for (auto& object : getObjList()) object->removeFarmStayAcceptPanel();
}

void TownFieldLayer::showArrow(int objectId)
{
    auto candidates = findTHObjectsByObjId(objectId);
    // An empty field is no target yet, since the town can have many of them; the loop picks the
    // one on the tutorial's tile. For another id the front-most object gets the arrow.
    auto* target = objectId == kEmptyFieldId ? nullptr : candidates->at<TillhavenObject>(0);
    for (int i = 0; objectId == kEmptyFieldId && i < candidates->count(); ++i) {
        auto* field = candidates->at<TillhavenObject>(i);
        if (field->getMapObj()->getLocInfo() == kTutorialField) target = field;
    }
    // Without an empty field on that tile there is no target, and no arrow appears.
    if (target) callIf(callIf(town(), &TownScene::getPnLayer), &TownPanelLayer::addArrow, target);
}
