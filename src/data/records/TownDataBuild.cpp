/*
 * Builds a town from the server's texts and keeps its eco points and counters. setTownData parses
 * and sorts the objects, then takes them one by one: in the player's own town each is repaired,
 * placed and counted, while in another player's town an object that doesn't fit simply stays in
 * the list without cells. Repairs collect in recoveryData_ and returned products in
 * recoveryProduct_ until releaseRecovery drops both. updateEcoPoint serves the build as well as
 * later changes, so both count by the same rules.
 */
#include <array>

#include "data/codes/TownCodes.h"
#include "data/records/MapData.h"
#include "data/records/MapObj.h"
#include "data/records/TownData.h"
#include "data/store/DataManager.h"
#include "data/util/Bounds.h"
#include "game/flow/GameManager.h"

namespace {

// The order in which objects are placed. Of two objects that overlap, the one placed first stays.
enum Group : size_t {
    kHouse,
    kCookRoom,
    kFactories,
    kSheds,
    kThemeParks,
    kTreesAndLandmarks,
    kFields,
    kOthers,
    // The number of groups, which sizes the array in sortedObjects; a new group must stand before
    // it.
    kGroups
};

// Types without a case of their own are placed last and so give way to all others.
Group groupOf(int type)
{
    switch (type) {
        case otMyHouse:
            return kHouse;
        case otCookRoom:
            return kCookRoom;
        case otFactory:
            return kFactories;
        case otShed:
            return kSheds;
        case otThemePark:
            return kThemeParks;
        case otTree:
        case otVault:
        case otSky:
        case otLandMark:
            return kTreesAndLandmarks;
        case otEmptyField:
        case otCrop:
            return kFields;
        default:
            return kOthers;
    }
}

void moveTo(MapObj* object, int col, int row)
{
    object->setCol(col);
    object->setRow(row);
}

}  // namespace

void TownData::setTownData(int objID, int townSize, int tileID, int bgID, const Array* mapInfo,
                           const Array* tileInfo)
{
    objID_ = objID;
    size_ = townSize;
    tileID_ = tileID;
    bgID_ = bgID;
    // The grid is handed this town, so the size has to be set before this line.
    map_ = std::make_unique<MapData>(*this);
    objects_ = make<Array>();
    tiles_ = make<Array>();
    // The loop below counts every object afresh; without this reset, a second call would double
    // the totals. Repairs from an earlier call are kept.
    ecoPoint_ = usedEcoPoint_ = fields_ = emptyFields_ = factories_ = 0;
    cookRoom_ = witherCrop_ = false;

    // Repairs are reported to the server. With an invalid town size in the reply, no object would fit, and
    // the repairs would clear the town on the server.
    bool repairs = map_->getSize() > 0;
    for (auto& object : sortedObjects(mapInfo)) {
        if (dataManager()->isMyTown()) {
            if (repairs) repairHouse(object);
            // An object that place rejects is neither counted nor listed. When repairs are off,
            // objects are listed and counted but take no cells.
            if (repairs && !place(object)) continue;
            count(object);
        } else if (map_->isEmpty(object)) {
            map_->insertMapObj(object);
        }
        objects_->add(object);
    }
    for (int i = 0; tileInfo && i < tileInfo->count(); ++i) {
        auto tile = MapObj::mapObjWithString(tileInfo->textAt(i));
        // An unreadable tile or one on a taken cell is dropped without a repair record.
        if (!tile || !map_->isEmptyTile(tile)) continue;
        map_->insertTile(tile);
        tiles_->add(tile);
    }
}

// Returns the objects group by group, and by ascending uid within a group. Among overlapping
// objects of one group, the lowest uid therefore stays.
std::vector<Ref<MapObj>> TownData::sortedObjects(const Array* texts)
{
    std::array<std::vector<Ref<MapObj>>, kGroups> groups;
    bool own = dataManager()->isMyTown();
    int fieldLimit = dataManager()->getShopEmptyFieldInfo();
    bool limited = own && fieldLimit > 0;  // 0: the table of limits is missing, so all fields stay
    for (int i = 0; texts && i < texts->count(); ++i) {
        auto object = MapObj::mapObjWithString(texts->textAt(i));
        if (!object) continue;
        Group group = groupOf(object->getObjType());
        // The limit applies in the order of the texts, before sorting. With a limit of 2, the
        // third field or crop in the list is recorded as "remove" and left out.
        if (limited && group == kFields && groups[kFields].size() >= size_t(fieldLimit)) {
            makeRecoveryData("remove", object);
            continue;
        }
        // A town has only one of each; the last in the list is kept.
        if (group == kHouse || group == kCookRoom) groups[group].clear();
        groups[group].push_back(std::move(object));
    }
    cookRoom_ = !groups[kCookRoom].empty();

    std::vector<Ref<MapObj>> sorted;
    for (auto& group : groups) {
        // A stable sort keeps objects with equal uids in the order of the texts.
        std::stable_sort(group.begin(), group.end(),
                         [](auto& a, auto& b) { return a->getUid() < b->getUid(); });
        sorted.insert(sorted.end(), group.begin(), group.end());
    }
    return sorted;
}

// Changes the house to the player's house level and moves it inside the town's borders.
void TownData::repairHouse(Ref<MapObj>& house)
{
    // The house is passed by reference because it may be replaced by another object, which the
    // caller then places and lists.
    if (house->getObjID() != kHouseId) return;
    auto* data = dataManager();
    bool changed = false;
    if (int level = data->getHouseLevel(); house->getUserUpgradeStep() != level) {
        if (auto replacement = data->getHouseUpgradeInfo(level)) {
            replacement->copyInstanceFrom(*house);
            // Set after the copy, so that a step copied from the old house can't undo it.
            replacement->setUserUpgradeStep(level);
            house = replacement;
            changed = true;
        }
    }
    // An object's cell is the corner with the highest column and row, and its footprint reaches
    // down from there. A house 4 cells wide in a town of size 30 can have columns 3 to 29: 1
    // becomes 3, and 35 becomes 29.
    int col = std::min(std::max(house->getCol(), house->footprintWidth() - 1), size_ - 1);
    int row = std::min(std::max(house->getRow(), house->footprintHeight() - 1), size_ - 1);
    changed = changed || col != house->getCol() || row != house->getRow();
    moveTo(house, col, row);
    if (changed) makeRecoveryData("move", house);
}

// Marks the object's cells as taken. Returns false when one is taken already; the object then leaves the
// town.
bool TownData::place(const Ref<MapObj>& object)
{
    if (map_->isEmpty(object)) {
        // The cells are taken at once, so the objects that follow are tested against this one.
        map_->insertMapObj(object);
        return true;
    }
    switch (object->getObjType()) {
        case otMyHouse:
            // The house never leaves the town. If it doesn't fit, it is kept without taking cells.
            return true;
        case otCookRoom:
            moveToFreePlace(object);
            return true;
        case otEmptyField:
        case otCrop:
            // Two records are made: the first returns the unfinished product to the player, the
            // second reports the object itself.
            makeRecoveryData(object);
            makeRecoveryData("remove", object);
            return false;
        case otTree:
        case otShed:
        case otFactory:
        case otThemePark:
            makeRecoveryData(object);
            makeRecoveryData("storage", object);
            return false;
        case otVault:
            makeRecoveryData("vault", object);
            return false;
        case otLandMark:
            makeRecoveryData("landmark", object);
            return false;
        default:
            makeRecoveryData("storage", object);
            return false;
    }
}

// Tries column after column, starting where the footprint just fits: a footprint of 2 by 3 starts
// at column 1, row 2. The first free place is taken and reported as "move".
void TownData::moveToFreePlace(const Ref<MapObj>& object)
{
    int oldCol = object->getCol(), oldRow = object->getRow();
    for (int col = std::max(object->footprintWidth(), 1) - 1; col < map_->getSize(); ++col) {
        for (int row = std::max(object->footprintHeight(), 1) - 1; row < map_->getSize(); ++row) {
            // isEmpty takes the position from the object, so the object has to be moved before
            // each test.
            moveTo(object, col, row);
            if (!map_->isEmpty(object)) continue;
            map_->insertMapObj(object);
            makeRecoveryData("move", object);
            return;
        }
    }
    // No place was free. The object gets its old position back and stays in the town without cells
    // and without a repair record.
    moveTo(object, oldCol, oldRow);
}

void TownData::count(MapObj* object)
{
    auto* data = dataManager();
    switch (object->getObjType()) {
        case otMyHouse:
            // The house's points depend on skin and level, so it returns here and skips
            // updateEcoPoint, which would add the object's own points.
            ecoPoint_ = boundedSum(
                ecoPoint_, data->getHouseEco(toInt(data->getMyhouseSkinTheme()), data->getHouseLevel()));
            return;
        case otLandMark:
            // Must come before updateEcoPoint, which looks up a landmark's points by its upgrade
            // step.
            data->updateExtendObjectInfo(object);
            break;
        case otCrop:
            // An expire time of 0 means that the crop doesn't expire. During the tutorial no crop
            // counts as withered.
            if (object->getExpireTime() > 0 && object->getExpireTime() < data->getServerTimeByMSec() &&
                !gameManager()->isTutorial()) {
                witherCrop_ = true;
            }
    }
    updateEcoPoint(object, true);
}

// Each case falls through to the next, so an empty field counts as empty and as a field, but a
// crop only as a field. Adding an empty field that needs 5 points raises both counters by 1 and
// the used points by 5, and returns 5; removing it returns -5.
int TownData::updateEcoPoint(const MapObj* object, bool add)
{
    if (!object) return 0;
    int64_t sign = add ? 1 : -1;
    int64_t eco = 0, used = 0;
    switch (object->getObjType()) {
        case otEmptyField:
            add ? increaseEmptyCropCount() : decreaseEmptyCropCount();
            [[fallthrough]];
        case otCrop:
            add ? increaseCropCount() : decreaseCropCount();
            [[fallthrough]];
        case otTree:
            used = sign * object->getReq_eco();
            break;
        case otShed:
        case otFactory:
        case otVault:
        case otThemePark:
            add ? increaseFactoryCount() : decreaseFactoryCount();
            used = sign * object->getReq_eco();
            break;
        case otLandMark:
            // Without data for this step the landmark gives 0 points.
            if (auto step =
                    dataManager()->getLandmarkUpgradeInfo(object->getObjID(), object->getUserUpgradeStep())) {
                eco = sign * step->getOption_eco();
            }
            break;
        default:
            eco = sign * object->getOption_eco();
    }
    ecoPoint_ = boundedSum(ecoPoint_, eco);
    usedEcoPoint_ = boundedSum(usedEcoPoint_, used);
    return boundedSum(eco, used);
}

// --- Repairs, which are reported to the server

void TownData::makeRecoveryData(const std::string& kind, Ref<MapObj> object)
{
    auto* data = dataManager();
    if (!object || !data->isMyTown()) return;
    // The server gets "storage" for both kinds, but here the object goes to the vault list and not
    // to the storage.
    bool inVault = kind == "vault" || kind == "landmark";
    auto repair = make<Dictionary>();
    repair->set("type", inVault ? "storage" : kind);
    repair->set("objSeq", std::to_string(object->getUid()));
    repair->set("objData", object->getObjectString());
    repair->set("gameid", townID_);
    if (!recoveryData_) recoveryData_ = make<Array>();
    recoveryData_->add(repair);

    if (inVault) data->addItemToVaultList(object);
    if (kind != "storage") return;
    object->setAmount(1);
    data->addItemToStorage(object, 1);
}

// Returns the product to the inventory and notes it for the server. The object itself is not
// reported; that takes the other overload.
void TownData::makeRecoveryData(Ref<MapObj> object)
{
    auto* data = dataManager();
    if (!object || !data->isMyTown()) return;
    // Created before the state is checked, so the list can exist and be empty.
    if (!recoveryProduct_) recoveryProduct_ = make<Array>();
    switch (object->getState()) {
        case osSeed:
        case osGrowing:
        case osComplete:
        case osWither:
            break;
        default:
            return;
    }
    // Product 12 with amount 3 becomes "12|3".
    recoveryProduct_->add(formatText("%d|%d", object->getProduct_id(), object->getProduct_amount()));
    auto product = MapObj::mapObjWithID(object->getProduct_id());
    data->addItemToInven(product, object->getProduct_amount());
}

void TownData::releaseRecovery()
{
    recoveryData_.reset();
    recoveryProduct_.reset();
}
