/*
 * Runs the modes in which the player moves, places, installs or sows things in the town. Entering
 * a mode sets the menu mode, the user action and which layer is drawn faint; commit then writes a
 * placed object's tile into its record and hands it to the layers and the data manager.
 * Backgrounds and field sceneries are instead shown at once and either kept by changeBgLayer or
 * put back by releaseEditMode. The selected record, the scenery flag and the ids of the replaced
 * scenery carry this state between the calls, so they must be set before a mode is left.
 */
#include "data/DataManager.h"
#include "data/MapObj.h"
#include "game/GameManager.h"
#include "game/UserStateManager.h"
#include "hud/TownMenuLayer.h"
#include "town/TillhavenObject.h"
#include "town/TownBackgroundLayer.h"
#include "town/TownFieldLayer.h"
#include "town/TownPanelLayer.h"
#include "town/TownScene.h"
#include "town/TownTileLayer.h"
#include "ui/Tell.h"
#include "ui/UIManager.h"

namespace {

// Opacities run to 255, so 90 is about 35 percent.
constexpr int kFull = 255, kFaint = 90;
constexpr int kPlacing = 2, kMoving = 7, kInstalling = 10;  // what the player does in the town

// The area in tiles that a record covers, with a flipped one turned on its side. A record 2 wide
// and 3 high at column 4, row 5 gives {4, 5, 2, 3}, or {4, 5, 3, 2} when flipped.
Rect footprint(const MapObj* record)
{
    float width = record->getObjWidth(), height = record->getObjHeight();
    if (record->getIsFliped()) std::swap(width, height);
    return {float(record->getCol()), float(record->getRow()), width, height};
}

bool isScenery(const MapObj* record)
{
    return record->getObjType() == otBackground || record->getObjType() == otFieldScenery;
}

DataManager* data() { return DataManager::shareInstance(); }
// Another one of what was placed last, beside it.
void putNext(MapObj* record, void (TownFieldLayer::*put)(MapObj*, bool))
{
    auto* ui = UIManager::shareInstance();
    TownFieldLayer* field = tell(ui->getTownScene(), &TownScene::getFdLayer);
    if (!record || !field) return;
    // The new column and row are written into the record first, so the selection and the field
    // both receive it with its new place.
    ui->makeItemPosition(record);
    ui->setSelectedShopInfo(record);
    // False for ground tiles only. The same value goes to the grid, which is thus shown for the
    // kind of thing being laid.
    bool snap = record->getObjType() != otTile;
    (field->*put)(record, snap);
    field->showGrid(true, snap);
}

UserStateManager* rules() { return GameManager::sharedManager()->getUserStateManager(); }

}  // namespace

void UIManager::setObjectsOpacity(int tileOpacity, int objectOpacity)
{
    tell(tiles(), &TownTileLayer::setAllObjectOpacity, tileOpacity);
    tell(field(), &TownFieldLayer::setAllObjectOpacity, objectOpacity);
}

void UIManager::showPanels(bool show) { tell(panels(), &TownPanelLayer::showStatePanel, show); }
void UIManager::followFlatMode() { tell(field(), &TownFieldLayer::setSkyObjectFlatMode, getFlatMode()); }

// ---------------------------------------------------------------- Entering the modes

void UIManager::setMoveMode()
{
    enterEditMode(MenuMode::kEdit, kMoving);
    tell(field(), &TownFieldLayer::showStatePanel, false);
}

void UIManager::setInstallMode()
{
    // Without a panel layer the mode is not entered, and menu mode and user action stay as they
    // were. setMoveMode has no such condition.
    if (panels()) enterEditMode(MenuMode::kInstall, kInstalling);
}

void UIManager::setPlaceMode()
{
    if (panels()) enterEditMode(MenuMode::kPlace, kPlacing);
}

void UIManager::enterEditMode(int menuMode, int userAction)
{
    // Starts the count at zero, so that the notice in releaseEditMode covers only this session.
    data()->resetEcoDifference();
    setMenuMode(menuMode);
    setUserAction(userAction);
    tell(getTownScene(), &TownScene::setMoveMode, true);
    // A session begins with objects in front and tiles faint. Code that wants tile editing must
    // switch it on after this call.
    EditTileLayer(false);
    showPanels(false);
    followFlatMode();
}

// Chooses whether ground tiles or objects are being edited. On gives tiles 255 and objects 90, off
// the reverse; neither leaves both at full, so whoever ends a mode has to restore them.
void UIManager::EditTileLayer(bool on)
{
    // Recorded before the layers are checked, so the flag is right even while they are absent.
    tileEditMode_ = on;
    if (!tiles() || !field()) return;
    setObjectsOpacity(on ? kFull : kFaint, on ? kFaint : kFull);
    field()->showGrid(true, !on);
    tileModeSelect(on);
}

void UIManager::tileModeSelect(bool on) { tell(hud(), &TownMenuLayer::tileModeSelect, on); }
bool UIManager::getFlatMode() const { return tell(field(), &TownFieldLayer::getIsFlatMode); }

void UIManager::setFlatMode(bool flat)
{
    // A change of flat mode is ignored while the field takes no touches.
    if (field() && field()->isTouchEnabled()) field()->setFlatMode(flat);
}

void UIManager::setSelectedShopInfo(MapObj* record)
{
    // Keeps a record made from the given one instead of the given pointer. Null clears the
    // selection.
    selectedShopInfo_ = record ? MapObj::mapObjWithMapObj(record) : nullptr;
}

void UIManager::placeShopItem(MapObj* record)
{
    if (!record || !hasTownLayers()) return;
    Ref<MapObj> item = record;  // the shop that owns it closes
    // The flag and the selection are what releaseEditMode and undoScenery go by, so they are set
    // before the scenery is changed.
    setIsBgMode(isScenery(item));
    setSelectedShopInfo(item);
    closeVipShop(true);
    closeShop(true);
    setPlaceMode();
    // Must follow setPlaceMode, whose EditTileLayer(false) would otherwise switch off the tile
    // editing that tryOut turns on for a tile.
    tryOut(item);
    field()->placeShopItem(item, item->getObjType() != otTile);
    // Entering the mode left the tiles faint, but a scenery is judged with the whole town in view.
    if (isBgMode()) setObjectsOpacity(kFull, kFull);
}

void UIManager::installObject(MapObj* record)
{
    if (!record || !hasTownLayers()) return;
    // Held because closing the house window may let go of the record. From here on the steps match
    // placeShopItem, with the storage item going to the field's installObject.
    Ref<MapObj> item = record;
    setIsBgMode(isScenery(item));
    setSelectedShopInfo(item);
    closeMyHouse(true);
    setInstallMode();
    tryOut(item);
    field()->installObject(item, item->getObjType() != otTile);
    if (isBgMode()) setObjectsOpacity(kFull, kFull);
}

// A scenery is shown at once, and what it replaces is remembered; tiles are laid on the ground's own layer.
void UIManager::tryOut(MapObj* item)
{
    switch (item->getObjType()) {
        case otBackground:
            // Saved before showBackground overwrites the current id, since undoScenery and
            // changeBgLayer need the earlier one. The field scenery below follows the same rule.
            data()->setAgoBgId(data()->getTownBgID());
            showBackground(item->getRes_id());
            break;
        case otFieldScenery:
            data()->setAgoFieldId(data()->getTownTileID());
            showFieldScenery(item->getRes_id());
            break;
        default:
            EditTileLayer(item->getObjType() == otTile);
            // Things that are not scenery leave the background's scale alone.
            return;
    }
    tell(background(), &TownBackgroundLayer::setMinScaleBackground);
}

void UIManager::showBackground(int id)
{
    tell(background(), &TownBackgroundLayer::setChangeBackgroundImage, id);
    data()->setTownBgID(id);
    tell(tiles(), &TownTileLayer::updateCliff);
}

void UIManager::showFieldScenery(int id)
{
    // changeBgTile is given no id, so the new one is stored before it is called.
    data()->setTownTileID(id);
    tell(tiles(), &TownTileLayer::changeBgTile);
}

void UIManager::startSow(MapObj* seed)
{
    if (!seed) return;
    // Closing the shops may release the seed's record, and it is still needed for the sow mode
    // below.
    Ref<MapObj> item = seed;
    setSelectedShopInfo(item);
    closeVipShop(false);
    closeShop(true);
    setMenuMode(MenuMode::kSow);
    tell(getTownScene(), &TownScene::setSowMode, true, item);
    showPanels(false);
}

// ---------------------------------------------------------------- Placing, and placing another

void UIManager::addItemFromShop(TillhavenObject* object) { commit(object, true); }
// Differs from buying only in that commit does not call addVillagerObject.
void UIManager::addItemFromStorage(TillhavenObject* object) { commit(object, false); }

void UIManager::commit(TillhavenObject* placed, bool bought)
{
    if (!placed || !tiles() || !field()) return;
    // Keeps the object alive between leaving its old parent and joining the field.
    Ref<TillhavenObject> object = placed;
    MapObj* record = object->getMapObj();
    // Converting the position to a tile and back again puts the object exactly on the tile that
    // its record stores.
    Point tile = getLocationByTileInfo(object->getPosition());
    object->setPosition(getLocWithFieldLocInfo(tile));
    record->setCol(static_cast<int>(tile.x));
    record->setRow(static_cast<int>(tile.y));
    object->initStateView();

    bool isTile = record->getObjType() == otTile;
    // Anything but a ground tile is detached before addObjectToField hands it to the field layer.
    if (!isTile) object->removeFromParent(false);
    addObjectToField(object);
    if (bought && !isTile) addVillagerObject(object);
    unSelectFieldObject();
    // Tiles and other objects are kept by separate calls of the data manager, and only tiles need
    // their layer refreshed.
    if (isTile) {
        data()->insertTile(record);
        data()->addTileObject(record);
        refreshTileLayer();
    } else {
        data()->insertMapObject(record);
        data()->addTHObject(record);
    }
    field()->showGrid(false, !isTile);
    setUserAction(0);
    closeObjectMenu();
    // Remembers the area just covered, so that makeItemPosition can look for a place for the next
    // copy. The record must already hold its final column and row.
    copies_.placed(footprint(record));
}

void UIManager::sequencePlaceShopItem(MapObj* record) { putNext(record, &TownFieldLayer::placeShopItem); }
void UIManager::sequenceInstallObject(MapObj* record) { putNext(record, &TownFieldLayer::installObject); }

void UIManager::makeItemPosition(MapObj* record)
{
    bool isTile = record->getObjType() == otTile;
    // copies_ proposes the place, and the callback tells it whether an area is free, asking
    // separately for tiles and for objects.
    Point place = copies_.next(footprint(record), [isTile](const Rect& place) {
        return data()->isEmptyMapWithRect(place, !isTile);
    });
    record->setCol(static_cast<int>(place.x));
    record->setRow(static_cast<int>(place.y));
}

// ---------------------------------------------------------------- Leaving the modes

void UIManager::releaseEditMode()
{
    if (isTileEditMode()) EditTileLayer(false);
    // A scenery still on trial here was not kept, so the earlier one returns. Other edits are
    // sent.
    if (isBgMode())
        undoScenery();
    else
        sendEdits();

    tell(getTownScene(), &TownScene::setMoveMode, false);
    // Comes after sendEdits, which reads the menu mode to know what to send.
    setMenuMode(MenuMode::kTown);
    setUserAction(0);
    // Needed since EditTileLayer leaves one of the two layers faint.
    setObjectsOpacity(kFull, kFull);
    followFlatMode();
    tell(field(), &TownFieldLayer::showStatePanel, true);
    showPanels(true);
    unSelectFieldObject();

    // A loss is reported as well as a gain; only 0 shows no notice.
    if (int difference = data()->getEcoDifference()) {
        tell(hud(), &TownMenuLayer::showEcoNotice, difference);
        data()->resetEcoDifference();
    }
}

void UIManager::undoScenery()
{
    // The selection tells which of the two sceneries was on trial, so it must not be replaced
    // before this runs.
    if (tell(getSelectedShopInfo(), &MapObj::getObjType) == otBackground)
        showBackground(data()->getAgoBgId());
    else
        showFieldScenery(data()->getAgoFieldId());
    setIsBgMode(false);
}

void UIManager::sendEdits()
{
    constexpr int kEnlargement = 1, kConfirmed = 2;
    int mode = getMenuMode();
    if (mode == MenuMode::kEdit) {
        // A pending enlargement is cancelled and a confirmed one sends nothing from here; in any
        // other state the moves are sent.
        if (getUpgradeMode() == kEnlargement)
            rules()->upgradeSizeMyHouseCancel();
        else if (getUpgradeMode() != kConfirmed)
            rules()->fireEdit();
        closeEditInvenView();
        setUpgradeMode(0);
    } else if (mode == MenuMode::kInstall || mode == MenuMode::kPlace) {
        rules()->fireInstall();
    }
    copies_.reset();
}

// Keeps the scenery on trial: a stored one is taken out of storage, and the one it replaced goes
// in unless storage already has it. Clearing the scenery flag stops a later releaseEditMode from
// undoing the choice.
void UIManager::changeBgLayer()
{
    MapObj* chosen = getSelectedShopInfo();
    if (getMenuMode() == MenuMode::kInstall && chosen) {
        if (auto record = data()->getObjectInfoByID(chosen->getObjID()))
            data()->removeItemFromStorage(record, 1);
    }
    bool isBackground = tell(chosen, &MapObj::getObjType) == otBackground;
    int before = isBackground ? data()->getAgoBgId() : data()->getAgoFieldId();
    if (!data()->haveItemInStorage(before)) {
        if (auto record = data()->getObjectInfoByID(before)) {
            record->setAmount(1);
            data()->addItemToStorage(record, 1);
        }
    }
    tell(getTownScene(), &TownScene::setMoveMode, false);
    setIsBgMode(false);
    setMenuMode(MenuMode::kTown);
    setUserAction(0);
    showPanels(true);
    followFlatMode();
}

void UIManager::releaseSowMode()
{
    // Sent while the mode still says sowing, so this has to come before the mode is reset.
    if (getMenuMode() == MenuMode::kSow) rules()->fireSowing();
    setMenuMode(MenuMode::kTown);
    setUserAction(0);
    copies_.reset();
    EditTileLayer(false);
    // The mode is already reset by now, so a town without its layers only misses the visual part.
    // With them, the opacity call below undoes the fading from EditTileLayer.
    if (!hasTownLayers()) return;
    townScene_->setSowMode(false, nullptr);
    setObjectsOpacity(kFull, kFull);
    showPanels(true);
}

void UIManager::upgradeLandMark(MapObj* record) { tell(field(), &TownFieldLayer::upgradeLandMark, record); }
