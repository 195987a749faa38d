/*
 * Places objects from the shop or the storage, and moves, sells or stores those in the town. The
 * public methods that get one object first take a Ref to it, because it may lose its place in the
 * scene on the way. Selling and storing both run through leaveTown and finish with
 * showChangedTown. The bulk methods collect their objects with pickForStorage and hand them to
 * storeAll, which frees the cells, stores each object and then fires the edit queue; storeIfRoom
 * sits between the two where room has to be checked.
 */
#include <algorithm>
#include <optional>

#include "data/codes/TownCodes.h"
#include "data/codes/texts/Town.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameAlerts.h"
#include "game/flow/GameManager.h"
#include "game/rules/QueingManager.h"
#include "game/rules/UserStateManager.h"
#include "town/layers/TownFieldLayer.h"
#include "town/layers/TownTileLayer.h"
#include "town/objects/TillhavenObject.h"
#include "town/scenes/TownScene.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/Kit.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/UIManager.h"
#include "villager/rules/VillagerManager.h"

// Placing, moving, storing and selling objects.

namespace {

// Tiles have their own layer and their own calls in the data manager, so adding, removing and
// picking objects all branch on this test.
bool isTile(const MapObj* record) { return record->getObjType() == otTile; }
// storeIfRoom uses this to skip the room check and storeAll to sell instead of store. Both must
// use the same test, or a field could reach the storage unchecked.
bool isEmptyField(const MapObj* record)
{
    return record->getObjType() == otEmptyField && record->getState() == osEmpty;
}

// Decides what moveAllFieldItemToStorage takes. A type missing from the list stays in the town, so
// a new kind of decoration has to be added here.
bool isDecoration(const MapObj* record)
{
    constexpr int kTypes[] = {otObject, otRoad,    otNature,   otVehicle, otBuilding, otWall,
                              otWater,  otTopiary, otLandMark, otSky,     otTile};
    return std::ranges::find(kTypes, record->getObjType()) != std::end(kTypes);
}

// The store-all kind of an idle field, tree or production building; -1 for any other object.
int idleKind(const MapObj* record)
{
    int type = record->getObjType();
    if (isEmptyField(record)) return kEmptyFieldsKind;
    // osWater is the state in which a tree waits for water, where harvestTree puts it back. A
    // growing or ripe tree is in another state and stays in the town.
    if (type == otTree && record->getState() == osWater) return otTree;
    if (record->getState() != osCompleteBuilding) return -1;
    // Sheds and factories share one kind, so one command stores both. A shed in osCompleteBuilding
    // gives otFactory, while a vault in the same state gives -1 and is left standing.
    return type == otShed || type == otFactory ? otFactory : type == otThemePark ? otThemePark : -1;
}

// Ends an unfinished edit, then collects the objects and tiles that pass the test.
template <class Test>
PlacedObjects pickForStorage(Test wanted)
{
    auto* town = uiManager()->getTownScene();
    // Without a town the result is empty, which callers treat like a town that has nothing to
    // store.
    if (!town || !town->getFdLayer()) return {};
    PlacedObjects picked = town->getFdLayer()->allObjects();
    for (auto& object : picked) {
        // An object under edit has already given up its cells, while storeAll frees the cells of
        // each object itself. Closing the panel first brings all objects to the same starting
        // point.
        if (object->getIsEditMode() && object->getMapObj()->getObjID() != kHouseId) object->closeEditPanel();
    }
    // Tiles come from their layer's own list and join before the filter, so one test decides about
    // objects and tiles alike.
    for (auto& tile : *town->getTileLayer()->getObjList()) picked.push_back(as<TillhavenObject>(tile));
    std::erase_if(picked, [&](auto& object) { return !wanted(object->getMapObj()); });
    return picked;
}

// Removes the object from the town's records and the screen. Its cells were already freed when the edit
// began.
void leaveTown(TillhavenObject* object)
{
    // The caller must hold a reference to the object. removeFromParent below may drop the scene's
    // last one, and callers go on using the record afterwards.
    MapObj* record = object->getMapObj();
    gameManager()->unRegistPulse(object);
    uiManager()->removeObjectFromField(object);
    if (!isTile(record)) uiManager()->removeVillagerObject(record);  // as placing a tile doesn't count either
    // Takes back what raiseEcoPoints added. The HUD isn't touched here; showChangedTown does that
    // once for the whole action.
    dataManager()->updateEcoPoint(record, false);
    isTile(record) ? dataManager()->removeTileObject(record) : dataManager()->removeTHObject(record);
    object->removeFromParent();
}

void raiseEcoPoints(const MapObj* record)
{
    // A vault itself needs no eco points, but it raises the number that all factories use together.
    if (record->getReq_eco() <= 0 && record->getOption_eco() <= 0 && record->getObjType() != otVault) return;
    dataManager()->updateEcoPoint(record, true);
    userState()->updateUserEco();
}

std::optional<Price> affordablePrice(const MapObj* record)
{
    for (Currency currency : {Currency::Cash, Currency::Hearts, Currency::Gold}) {
        // Example: an object costs 5 cash or 300 gold, and the player has 2 cash and 400 gold.
        // Cash has a price but can't be paid, hearts have no price, so the result is 300 gold. An
        // object without any price gives the same empty result as one that is too expensive.
        if (Price price = priceIn(currency, record); price.amount > 0 && canPay(price)) return price;
    }
    return {};
}

// The next object to place; null when the player may have no more of them.
Ref<MapObj> nextCopy(const MapObj* record, bool checkCost)
{
    Ref<MapObj> copy = MapObj::mapObjWithMapObj(record);
    if (!copy) return nullptr;
    // The original's uid belongs to the object just placed; keeping it would give two objects the
    // same identity.
    copy->setUid(0);
    return copy->canBuyMoreItem(checkCost) ? copy : nullptr;
}

}  // namespace

// ---------------------------------------------------------------- Placing

void UserStateManager::addItemFromShop(TillhavenObject* placed)
{
    Ref<TillhavenObject> object = placed;
    MapObj* record = object->getMapObj();
    auto price = affordablePrice(record);
    // An empty result means free or too expensive. Only an empty field may be placed without a
    // price; anything else ends the edit mode with nothing charged or queued.
    if (!price && record->getObjType() != otEmptyField) return uiManager()->releaseEditMode();
    // A bought tree skips plowing and waits for water at once. This comes before the push, so the
    // record is queued in its final state.
    if (record->getObjType() == otTree && record->getState() == osPlowing) record->setState(osWater);
    raiseEcoPoints(record);
    if (price) payAt(object, *price);
    queue_->pushInstallFromShop(record);
    uiManager()->addItemFromShop(object);
    object->onPurchase();

    // The tutorial takes one placement per step. Otherwise the player goes on with a copy of the
    // same object, and the edit mode stays on until no further copy is allowed. The cost is
    // checked after paying, against what is left.
    if (gameManager()->isTutorial())
        gameManager()->tutorialNextStep();
    else if (Ref<MapObj> next = nextCopy(record, true))
        return uiManager()->sequencePlaceShopItem(next);
    uiManager()->releaseEditMode();
}

void UserStateManager::installItemFromStorage(TillhavenObject* placed)
{
    Ref<TillhavenObject> object = placed;
    MapObj* record = object->getMapObj();
    bool stored = record->getInstall_type() == fromStorage, more = false;
    if (stored) queue_->pushInstallFromHouse(record);
    if (record->getObjType() != otCrop) raiseEcoPoints(record);
    if (stored) more = takeFromStorage(record);
    uiManager()->addItemFromStorage(object);
    object->onPurchase();

    // Goes on only while the stack has more. The cost isn't checked, because the player already
    // owns these objects.
    if (Ref<MapObj> next = more ? nextCopy(record, false) : nullptr)
        return uiManager()->sequenceInstallObject(next);
    uiManager()->releaseEditMode();
}

// ---------------------------------------------------------------- One object

void UserStateManager::editFieldItemPosition(TillhavenObject* moved)
{
    Ref<TillhavenObject> object = moved;
    MapObj* record = object->getMapObj();
    auto* ui = uiManager();
    queue_->pushEdit(record, FieldAction::kMove, 0);
    object->setPosition(ui->getLocWithFieldLocInfo(record->getLocInfo()));
    object->flipItem();
    if (isTile(record)) {
        dataManager()->insertTile(record);
        dataManager()->addTileObject(record);
        object->doSetOldLoc();
    } else {
        // The object loses its parent here and gets one again in addObjectToField; the Ref above
        // keeps it alive in between.
        object->removeFromParent(false);
        dataManager()->insertMapObject(record);
        dataManager()->addTHObject(record);
    }
    ui->addObjectToField(object);
    ui->unSelectFieldObject();
    if (isTile(record)) ui->refreshTileLayer();
    record->setIsPlace(true);
    record->setUserAction(UserAction::kNone);
    object->setFlatMode(ui->getFlatMode());
    object->animateWithState();
    ui->closeObjectMenu();
}

void UserStateManager::sellFieldItem(TillhavenObject* sold, int gold)
{
    Ref<TillhavenObject> object = sold;
    // A negative price is a credit: a sale for 120 gold pays -120. It comes before leaveTown
    // because the amount floats over the object, which must still be in the town.
    if (gold > 0) payAt(object, {Currency::Gold, -gold});
    queue_->pushEdit(object->getMapObj(), FieldAction::kSellPlaced, gold);
    leaveTown(object);
    showChangedTown(isTile(object->getMapObj()));
}

void UserStateManager::addItemToStorage(TillhavenObject* stored)
{
    Ref<TillhavenObject> object = stored;
    putInStorage(object);
    showChangedTown(isTile(object->getMapObj()));
}

bool UserStateManager::takeFromStorage(const MapObj* record)
{
    auto* data = dataManager();
    // The list of vaults also holds landmarks that had no room in a town.
    auto isIt = [&](auto& entry) {
        return entry->getUid() == record->getUid() && entry->getObjID() == record->getObjID();
    };
    // Whatever is in the vault list is a single entry, not a stack, so the result is false and no
    // further copy is offered. A landmark found there by uid and object ID takes this path
    // although its type isn't otVault.
    if (record->getObjType() != otVault && std::ranges::none_of(all<MapObj>(data->getVaultArray()), isIt))
        return data->removeItemFromStorage(record, 1);
    data->removeItemFromVaultList(record);
    return false;
}

void UserStateManager::putInStorage(TillhavenObject* object)
{
    MapObj* record = object->getMapObj();
    queue_->pushEdit(record, FieldAction::kStore, 0);
    leaveTown(object);
    // One placed object is stored as one item, whatever amount its record held before.
    record->setAmount(1);
    if (record->getObjType() == otVault)
        dataManager()->addItemToVaultList(record);
    else
        dataManager()->addItemToStorage(record, 1);
}

void UserStateManager::showChangedTown(bool tilesChanged)
{
    updateUserEco();
    if (tilesChanged) uiManager()->refreshTileLayer();
    uiManager()->closeObjectMenu();
}

// ---------------------------------------------------------------- All of a kind to the storage

void UserStateManager::moveFieldtileToStorage(int kind)
{
    // Tiles go straight to storeAll, without the room check and without removing the villagers as
    // storeIfRoom does.
    PlacedObjects tiles = pickForStorage(isTile);
    tiles.empty() ? gameManager()->showFieldItemToStorageErr(kind) : storeAll(tiles);
}

void UserStateManager::moveFieldItemToStorage(int kind)
{
    // Tiles have their own command, so calling this with otTile finds nothing and shows the
    // message.
    auto wanted = [kind](const MapObj* record) { return record->getObjType() == kind && !isTile(record); };
    if (!storeIfRoom(wanted)) gameManager()->showFieldItemToStorageErr(kind);
}

void UserStateManager::moveProductionItemToStorage(int kind)
{
    auto wanted = [kind](const MapObj* record) { return idleKind(record) == kind; };
    if (!storeIfRoom(wanted)) gameManager()->showProductionItemToStorageErr(kind);
}

void UserStateManager::moveAllFieldItemToStorage()
{
    if (!storeIfRoom(isDecoration)) gameManager()->showFieldItemToStorageErr(kAllKinds);
}

void UserStateManager::moveAllProductionItemToStorage()
{
    // Relies on the kind constants not being negative, since -1 marks an object that isn't idle.
    auto wanted = [](const MapObj* record) { return idleKind(record) >= 0; };
    if (!storeIfRoom(wanted)) gameManager()->showProductionItemToStorageErr(kAllKinds);
}

// Returns false when the town has nothing of the kind.
bool UserStateManager::storeIfRoom(const std::function<bool(const MapObj*)>& wanted)
{
    villagerManager()->removeAllVillager();
    PlacedObjects objects = pickForStorage(wanted);
    if (objects.empty()) return false;
    // The whole selection is checked before the first object is touched, so a refusal leaves all
    // of them in place.
    bool room = std::ranges::all_of(objects, [](auto& object) {
        return isEmptyField(object->getMapObj()) || dataManager()->canStoreObject(object->getMapObj());
    });
    room ? storeAll(objects) : THAlertView::notify(localeText(Text::kStorageFullForThis));
    return true;
}

void UserStateManager::storeAll(const PlacedObjects& objects)
{
    for (auto& object : objects) {
        MapObj* record = object->getMapObj();
        // leaveTown expects the cells to be free already, as they are after an edit starts. These
        // objects weren't being edited, so their cells are freed here.
        isTile(record) ? dataManager()->removeTile(record) : dataManager()->removeMapObject(record);
        isEmptyField(record) ? object->sellFieldItem(0) : putInStorage(object);
    }
    showChangedTown(true);
    // Comes after the loop, so the entries of the whole group are already queued.
    queue_->fireEdit(true);
}
