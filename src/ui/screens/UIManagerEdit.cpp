/*
 * Runs the modes in which the player arranges the town. An entry such as placeShopItem or
 * installObject stores the chosen record, closes the window it came from, enters the mode through
 * enterEditMode, lets tryOut prepare the town and hands the item to the field layer. commit then
 * ties the object to a tile and lists it with the data manager, and putNext can start another copy
 * beside it. The menu mode and the scenery flag decide what releaseEditMode does on leaving: undo
 * a tried scenery or send the edits. changeBgLayer is the way out that keeps the scenery.
 */
#include "data/codes/TownCodes.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "hud/menus/TownMenuLayer.h"
#include "town/layers/TownBackgroundLayer.h"
#include "town/layers/TownFieldLayer.h"
#include "town/layers/TownPanelLayer.h"
#include "town/layers/TownTileLayer.h"
#include "town/objects/TillhavenObject.h"
#include "town/scenes/TownScene.h"
#include "ui/screens/UIManager.h"

namespace {

// EditTileLayer gives kFull to the layer being edited and kFaint to the other one.
constexpr int kFull = 255, kFaint = 90;

// Width and height change places for a flipped object, so one of 2 by 3 at column 5, row 7 covers
// {5, 7, 3, 2}.
Rect footprint(const MapObj* record)
{
    float width = record->getObjWidth(), height = record->getObjHeight();
    if (record->getIsFliped()) std::swap(width, height);
    return {float(record->getCol()), float(record->getRow()), width, height};
}

// Starts placing another copy of the last object, next to it.
void putNext(MapObj* record, void (TownFieldLayer::*put)(MapObj*, bool))
{
    auto* ui = uiManager();
    TownFieldLayer* field = callIf(ui->getTownScene(), &TownScene::getFdLayer);
    if (!record || !field) return;
    // The new column and row go into the record first, so the selected info is made from a record
    // that already has them.
    ui->makeItemPosition(record);
    ui->setSelectedShopInfo(record);
    bool snap = record->getObjType() != otTile;
    (field->*put)(record, snap);
    field->showGrid(true, snap);
}

}  // namespace

void UIManager::setObjectsOpacity(int tileOpacity, int objectOpacity)
{
    callIf(tiles(), &TownTileLayer::setAllObjectOpacity, tileOpacity);
    callIf(field(), &TownFieldLayer::setAllObjectOpacity, objectOpacity);
}

void UIManager::showPanels(bool show) { callIf(panels(), &TownPanelLayer::showStatePanel, show); }
void UIManager::followFlatMode() { callIf(field(), &TownFieldLayer::setSkyObjectFlatMode, getFlatMode()); }

// ---------------------------------------------------------------- Entering the modes

void UIManager::setMoveMode()
{
    enterEditMode(MenuMode::kEdit, UserAction::kMoving);
    callIf(field(), &TownFieldLayer::showStatePanel, false);
}

void UIManager::setInstallMode()
{
    // Without the panel layer the mode is not entered at all, so neither the menu mode nor the
    // user action changes.
    if (panels()) enterEditMode(MenuMode::kInstall, UserAction::kInstalling);
}

void UIManager::setPlaceMode()
{
    if (panels()) enterEditMode(MenuMode::kPlace, UserAction::kPlacing);
}

// Clearing the eco difference here makes the notice in releaseEditMode count only what changed
// during this mode. The mode starts with the tile layer off, so a caller that places ground tiles
// must turn it on afterwards, as tryOut does.
void UIManager::enterEditMode(int menuMode, int userAction)
{
    dataManager()->resetEcoDifference();
    setMenuMode(menuMode);
    setUserAction(userAction);
    callIf(getTownScene(), &TownScene::setMoveMode, true);
    EditTileLayer(false);
    showPanels(false);
    followFlatMode();
}

void UIManager::EditTileLayer(bool on)
{
    // The flag is set even when the layers are missing. With them, `on` gives tiles 255 and
    // objects 90, and off gives the reverse.
    tileEditMode_ = on;
    if (!tiles() || !field()) return;
    setObjectsOpacity(on ? kFull : kFaint, on ? kFaint : kFull);
    field()->showGrid(true, !on);
    tileModeSelect(on);
}

void UIManager::tileModeSelect(bool on) { callIf(hud(), &TownMenuLayer::tileModeSelect, on); }
bool UIManager::getFlatMode() const { return callIf(field(), &TownFieldLayer::getIsFlatMode); }

void UIManager::setFlatMode(bool flat)
{
    if (field() && field()->isTouchEnabled()) field()->setFlatMode(flat);
}

void UIManager::setSelectedShopInfo(MapObj* record)
{
    selectedShopInfo_ = record ? MapObj::mapObjWithMapObj(record) : nullptr;
}

void UIManager::placeShopItem(MapObj* record)
{
    if (!record || !hasTownLayers()) return;
    Ref<MapObj> item = record;  // keeps the record alive while the shop that owns it closes
    setIsBgMode(item->isScenery());
    setSelectedShopInfo(item);
    closeVipShop(true);
    closeShop(true);
    setPlaceMode();
    tryOut(item);
    field()->placeShopItem(item, item->getObjType() != otTile);
    // Scenery leaves tryOut without a call to EditTileLayer, so the tiles are still at the 90 that
    // enterEditMode gave them. Both layers go back to 255 to show the whole town with the new
    // scenery.
    if (isBgMode()) setObjectsOpacity(kFull, kFull);
}

// Takes the same path as placeShopItem, but from the house. The install mode set here is what
// later makes changeBgLayer take the item out of storage.
void UIManager::installObject(MapObj* record)
{
    if (!record || !hasTownLayers()) return;
    Ref<MapObj> item = record;
    setIsBgMode(item->isScenery());
    setSelectedShopInfo(item);
    closeMyHouse(true);
    setInstallMode();
    tryOut(item);
    field()->installObject(item, item->getObjType() != otTile);
    if (isBgMode()) setObjectsOpacity(kFull, kFull);
}

// Prepares the town for trying out an item. A background or field scenery is shown at once, and the one that
// it replaces is remembered. Other items only switch the layer for ground tiles on or off.
void UIManager::tryOut(MapObj* item)
{
    // If the app goes to the background, these values are used to restore the town.
    dataManager()->setAgoBgId(dataManager()->getTownBgID());
    dataManager()->setAgoFieldId(dataManager()->getTownTileID());
    switch (item->getObjType()) {
        case otBackground:
            showBackground(item->getRes_id());
            break;
        case otFieldScenery:
            showFieldScenery(item->getRes_id());
            break;
        default:
            EditTileLayer(item->getObjType() == otTile);
            return;
    }
    callIf(background(), &TownBackgroundLayer::setMinScaleBackground);
}

void UIManager::showBackground(int id)
{
    callIf(background(), &TownBackgroundLayer::setChangeBackgroundImage, id);
    dataManager()->setTownBgID(id);
    callIf(tiles(), &TownTileLayer::updateCliff);
}

void UIManager::showFieldScenery(int id)
{
    // changeBgTile is given no id, so the new one is stored before the call.
    dataManager()->setTownTileID(id);
    callIf(tiles(), &TownTileLayer::changeBgTile);
}

void UIManager::startSow(MapObj* seed)
{
    if (!seed) return;
    Ref<MapObj> item = seed;
    setSelectedShopInfo(item);
    closeVipShop(false);
    closeShop(true);
    setMenuMode(MenuMode::kSow);
    callIf(getTownScene(), &TownScene::setSowMode, true, item);
    showPanels(false);
}

// ---------------------------------------------------------------- Placing, and placing another

void UIManager::addItemFromShop(TillhavenObject* object) { commit(object); }
void UIManager::addItemFromStorage(TillhavenObject* object) { commit(object); }

void UIManager::commit(TillhavenObject* placed)
{
    if (!placed || !tiles() || !field()) return;
    // Holds the object while it is taken from its parent below, which may have been its only
    // owner.
    Ref<TillhavenObject> object = placed;
    MapObj* record = object->getMapObj();
    // The position is turned into a tile and back, so the object stands where its tile says and
    // the record's column and row agree with it.
    Point tile = getLocationByTileInfo(object->getPosition());
    object->setPosition(getLocWithFieldLocInfo(tile));
    record->setCol(static_cast<int>(tile.x));
    record->setRow(static_cast<int>(tile.y));
    object->initStateView();

    bool isTile = record->getObjType() == otTile;
    if (!isTile) object->removeFromParent(false);
    addObjectToField(object);
    if (!isTile) addVillagerObject(object);
    unSelectFieldObject();
    if (isTile) {
        dataManager()->insertTile(record);
        dataManager()->addTileObject(record);
        refreshTileLayer();
    } else {
        dataManager()->insertMapObject(record);
        dataManager()->addTHObject(record);
    }
    field()->showGrid(false, !isTile);
    setUserAction(UserAction::kNone);
    closeObjectMenu();
    // Uses the column and row written above. makeItemPosition asks copies_ for the next place, so
    // a run of copies continues from here.
    copies_.placed(footprint(record));
}

void UIManager::sequencePlaceShopItem(MapObj* record) { putNext(record, &TownFieldLayer::placeShopItem); }
void UIManager::sequenceInstallObject(MapObj* record) { putNext(record, &TownFieldLayer::installObject); }

void UIManager::makeItemPosition(MapObj* record)
{
    auto isFree = [isTile = record->getObjType() == otTile](const Rect& place) {
        return dataManager()->isEmptyMapWithRect(place, !isTile);
    };
    Rect place = footprint(record);
    place.origin = copies_.next(place, isFree);
    // The proposed place is tested again, because copies_.next may return one that is taken. The
    // record then gets column 0 and row 0.
    if (!isFree(place)) place.origin = {};  // then the object itself looks for free ground
    record->setCol(static_cast<int>(place.origin.x));
    record->setRow(static_cast<int>(place.origin.y));
}

// ---------------------------------------------------------------- Leaving the modes

void UIManager::releaseEditMode()
{
    if (isTileEditMode()) EditTileLayer(false);
    // A scenery flag that is still set means the scenery was not kept, since changeBgLayer clears
    // it. Both branches must run before the menu mode returns to kTown, because sendEdits chooses
    // by that mode.
    if (isBgMode())
        undoScenery();
    else
        sendEdits();

    callIf(getTownScene(), &TownScene::setMoveMode, false);
    setMenuMode(MenuMode::kTown);
    setUserAction(UserAction::kNone);
    setObjectsOpacity(kFull, kFull);
    followFlatMode();
    callIf(field(), &TownFieldLayer::showStatePanel, true);
    showPanels(true);
    unSelectFieldObject();

    // A difference of 0 shows no notice. After a notice the value is cleared, so it is not
    // reported twice.
    if (int difference = dataManager()->getEcoDifference()) {
        callIf(hud(), &TownMenuLayer::showEcoNotice, difference);
        dataManager()->resetEcoDifference();
    }
}

void UIManager::undoScenery()
{
    if (callIf(getSelectedShopInfo(), &MapObj::getObjType) == otBackground)
        showBackground(dataManager()->getAgoBgId());
    else
        showFieldScenery(dataManager()->getAgoFieldId());
    setIsBgMode(false);
}

void UIManager::sendEdits()
{
    int mode = getMenuMode();
    if (mode == MenuMode::kEdit) {
        // A previewed house upgrade is cancelled, a confirmed one sends nothing here, and in the
        // other cases the edits are sent.
        if (getUpgradeMode() == UpgradeMode::kPreview)
            userState()->upgradeSizeMyHouseCancel();
        else if (getUpgradeMode() != UpgradeMode::kConfirmed)
            userState()->fireEdit();
        closeEditInvenView();
        setUpgradeMode(UpgradeMode::kNone);
    } else if (mode == MenuMode::kInstall || mode == MenuMode::kPlace) {
        userState()->fireInstall();
    }
    copies_.reset();
}

// Keeps the scenery being tried. An installed one leaves storage, and the one it replaced goes
// into storage if canKeepScenery allows it. The id of the replaced one comes from the values that
// tryOut saved, so those must still be unchanged here.
void UIManager::changeBgLayer()
{
    MapObj* chosen = getSelectedShopInfo();
    if (getMenuMode() == MenuMode::kInstall && chosen) {
        if (auto record = dataManager()->getObjectInfoByID(chosen->getObjID()))
            dataManager()->removeItemFromStorage(record, 1);
    }
    bool isBackground = callIf(chosen, &MapObj::getObjType) == otBackground;
    // If the app was in the background meanwhile, the old scenery was restored, so the new one is set again.
    if (chosen) isBackground ? showBackground(chosen->getRes_id()) : showFieldScenery(chosen->getRes_id());
    int before = isBackground ? dataManager()->getAgoBgId() : dataManager()->getAgoFieldId();
    if (dataManager()->canKeepScenery(before)) {
        if (auto record = dataManager()->getObjectInfoByID(before)) {
            record->setAmount(1);
            dataManager()->addItemToStorage(record, 1);
        }
    }
    callIf(getTownScene(), &TownScene::setMoveMode, false);
    setIsBgMode(false);
    setMenuMode(MenuMode::kTown);
    setUserAction(UserAction::kNone);
    showPanels(true);
    followFlatMode();
}

void UIManager::releaseSowMode()
{
    // Must be asked before the mode is reset on the next line, or the sowing would not be sent.
    if (getMenuMode() == MenuMode::kSow) userState()->fireSowing();
    setMenuMode(MenuMode::kTown);
    setUserAction(UserAction::kNone);
    copies_.reset();
    EditTileLayer(false);
    if (!hasTownLayers()) return;
    townScene_->setSowMode(false, nullptr);
    // EditTileLayer(false) above left the tiles at 90, so both layers are set to full after it.
    setObjectsOpacity(kFull, kFull);
    showPanels(true);
}

void UIManager::upgradeLandMark(MapObj* record) { callIf(field(), &TownFieldLayer::upgradeLandMark, record); }
