/*
 * Builds, copies, saves and checks the objects of a town. An object combines a definition in def_,
 * its own state in own_ and two parallel food lists. Saved text is split into fields, the
 * definition is fetched by ID, and parseItem then lays the saved state over it; getObjectString
 * writes the fields in the same order. The player's house is the exception throughout: its
 * definition is chosen by upgrade step instead of ID. canBuyMoreItem compares the requirements
 * with the player's data and stores the single results in the object.
 */
#include "data/records/MapObj.h"

#include "data/codes/TownCodes.h"
#include "data/records/ObjectInfo.h"
#include "data/store/DataManager.h"
#include "data/util/Bounds.h"
#include "data/util/Util.h"
#include "game/flow/GameManager.h"
#include "ui/screens/UIManager.h"

namespace {

// The fields of an object's text, see MapObj::mapObjWithString
namespace ObjectField {
// The order is the text format itself, shared by parseItem and getObjectString; changing it would
// misread texts already saved. kCount is the least number of fields accepted.
enum { kUid, kType, kId, kBuilt, kState, kStart, kEnd, kExpiry, kColumn, kRow, kFlipped, kStep, kCount };
}

// The state number is the index, so each name must stay at its place.
const char* const kStateNames[] = {
    "osWater",         "osSeed",     "osSprout",     "osGrowing",  "osComplete",
    "osWither",        "osReady",    "osPlowing",    "osWatering", "osShopping",
    "osHarvesting",    "osNone",     "osEmpty",      "osBuilding", "osCompleteBuilding",
    "osReadyGenerate", "osCleaning", "osInstalling", "osRevive",   "osRepair",
};
// Indexed by type number; a dash holds the place of a number without a name.
const char* const kTypeNames[] = {
    "otEmptyField", "otCrop",  "otTree",    "otShed",    "otFactory", "otVault",   "otObject",   "otRoad",
    "otFieldMap",   "-",       "otTile",    "otMyHouse", "otNature",  "otVehicle", "otBuilding", "-",
    "otWall",       "otWater", "otTopiary", "-",         "-",         "otSky",     "otLandMark", "otCookRoom",
};

template <size_t N>
const char* nameOf(const char* const (&names)[N], int number)
{
    // The array size is deduced, and numbers outside it give an empty name.
    return number >= 0 && size_t(number) < N ? names[number] : "";
}

// The state to write into the text. A state that lasts only during the player's action is replaced by the
// next one.
int settledState(const MapObj& object)
{
    int state = object.getState();
    if (state == osPlowing) return osWater;
    if (state != osHarvesting && state != osCleaning && state != osInstalling) return state;
    // What follows a finished action depends on the type: a harvested crop leaves an empty field,
    // while a harvested tree needs water again.
    switch (object.getObjType()) {
        case otShed:
        case otFactory:
        case otThemePark:
            return osCompleteBuilding;
        case otEmptyField:
        case otCrop:
            return osEmpty;
        case otTree:
            return osWater;
        default:
            return osComplete;
    }
}

}  // namespace

MapObj::MapObj(const ObjectInfo& row) : MapObj() { makeItem(row); }

// Takes over the definition but not the instance state. The food entries are added one by one to
// this object's own lists, so adding to them later doesn't change the lists of the source.
MapObj::MapObj(const MapObj* definition) : MapObj()
{
    def_ = definition->def_;
    for (auto& id : *definition->foodIDs_) foodIDs_->add(id);
    bool oneOfEach = isFirstBuilding(getObjID()) && gameManager()->isTutorial();
    if (oneOfEach) {
        // In the tutorial the first building gets a count of 1 for each food instead of the
        // defined counts, which keeps both lists equally long.
        for (int i = 0; i < foodIDs_->count(); ++i) addFoodCount(1);
    } else {
        for (auto& count : *definition->foodCounts_) foodCounts_->add(count);
    }
    dropHarvestExp();
    own_.parsed = true;
}

void MapObj::initData()
{
    static const Definition kBlank;
    own_ = Instance();
    def_ = kBlank;
    // New lists are made instead of emptying the old ones, so another holder of those isn't
    // affected.
    foodIDs_ = make<Array>();
    foodCounts_ = make<Array>();
}

void MapObj::makeItem(const ObjectInfo& row)
{
    // The row must be filled in first, since the lines below test its type and override some of
    // its values.
    row.fill(*this);
    if (getObjType() != otLandMark && getObjType() != otHouseSkin) setUserUpgradeStep(0);
    if (gameManager()->isTutorial()) setIsReverse(false);
    setInstall_type(fromElsewhere);
    dropHarvestExp();
    own_.parsed = true;
}

void MapObj::dropHarvestExp()
{
    // An outgrown object yields no harvest experience, except while a neighbour's town is shown.
    if (isOutgrown(getObjID(), dataManager()->getUserLevel()) &&
        uiManager()->getMenuMode() != MenuMode::kNeighbourTown)
        setExp_harvesting(0);
}

int MapObj::experience(int value) { return gameManager()->isGuestLimit() ? 0 : value; }

Ref<MapObj> MapObj::mapObjWithID(int objID)
{
    // The ID alone can't tell which upgrade step of the house is meant.
    if (objID == kHouseId) return nullptr;
    auto object = dataManager()->getObjectInfoByID(objID);
    // An unknown ID gives a blank object, not null. Callers that must tell the difference use
    // knownWithID.
    if (!object) return make<MapObj>();
    object->setState(osNone);
    object->setCol(0);
    object->setRow(0);
    object->setUserUpgradeStep(0);
    return object;
}

Ref<MapObj> MapObj::knownWithID(int objID)
{
    auto object = mapObjWithID(objID);
    return object && object->parseOK() ? object : nullptr;
}

// Fetches the definition anew and lays the state of the source over it. The result is null if the
// source is null or its definition isn't found.
Ref<MapObj> MapObj::mapObjWithMapObj(const MapObj* source)
{
    if (!source) return nullptr;
    auto* data = dataManager();
    bool house = source->getObjID() == kHouseId;
    auto object = house ? data->getHouseUpgradeInfo(source->getUserUpgradeStep())
                        : data->getObjectInfoByID(source->getObjID());
    if (!object) return nullptr;

    // Must precede the state correction at the end, which would otherwise be overwritten by the
    // state of the source.
    object->copyInstanceFrom(*source);
    object->setUserUpgradeStep(source->getUserUpgradeStep());
    object->setGrade(source->getGrade());
    object->setOption_eco(source->getOption_eco());
    object->setObjWidth(source->getObjWidth());
    object->setObjHeight(source->getObjHeight());
    if (house) {
        // canBuyMoreItem applies a limit only above 0, so this means no limit.
        object->setLimitCount(0);
        return object;
    }

    object->setValidityTerm(source->getValidityTerm());
    object->setReq_level(source->getReq_level());
    object->setReq_villagerCount(source->getReq_villagerCount());
    object->setSubType(source->getSubType());
    // A workshop whose building time has run out is completed in the copy, while the source stays
    // as it is. Reaching the end time exactly is enough.
    if (source->isWorkshop() && source->getState() == osBuilding &&
        data->getServerTimeByMSec() >= source->getEndTime())
        object->setState(osCompleteBuilding);
    return object;
}

// Copies what belongs to the single object rather than to its definition. A new field of that sort
// must be added here, or mapObjWithMapObj loses it.
void MapObj::copyInstanceFrom(const MapObj& source)
{
    setUid(source.getUid());
    setIsBuilded(source.getIsBuilded());
    setState(source.getState());
    setStartTime(source.getStartTime());
    setEndTime(source.getEndTime());
    setExpireTime(source.getExpireTime());
    setCol(source.getCol());
    setRow(source.getRow());
    setIsFliped(source.getIsFliped());
    setAmount(source.getAmount());
    setInstall_type(source.getInstall_type());
    setIsReverse(source.getIsReverse());
}

Ref<MapObj> MapObj::mapObjWithString(const std::string& text)
{
    auto fields = Util::DodelimiterValue(text);
    return mapObjWithArray(fields);
}

Ref<MapObj> MapObj::mapObjWithArray(const Array* fields)
{
    // Texts with fewer than twelve fields are rejected; additional fields at the end are ignored.
    if (!fields || fields->count() < ObjectField::kCount) return nullptr;
    int objID = toInt(fields->textAt(ObjectField::kId));
    auto object = objID == kHouseId
                      ? dataManager()->getHouseUpgradeInfo(toInt(fields->textAt(ObjectField::kStep)))
                      : knownWithID(objID);
    if (!object) return nullptr;
    object->parseItem(fields);
    return object;
}

void MapObj::parseItem(const Array* fields)
{
    if (!fields || fields->count() < ObjectField::kCount) return;
    // The saved type replaces the one from the definition. The ID isn't read here, because
    // mapObjWithArray has already used it to fetch the object.
    setObjType(toInt(fields->textAt(ObjectField::kType)));
    setUid(toInt64(fields->textAt(ObjectField::kUid)));
    setIsBuilded(toBool(fields->textAt(ObjectField::kBuilt)));
    setState(toInt(fields->textAt(ObjectField::kState)));
    setStartTime(toInt64(fields->textAt(ObjectField::kStart)));
    setEndTime(toInt64(fields->textAt(ObjectField::kEnd)));
    setExpireTime(toInt64(fields->textAt(ObjectField::kExpiry)));
    setCol(toInt(fields->textAt(ObjectField::kColumn)));
    setRow(toInt(fields->textAt(ObjectField::kRow)));
    setIsFliped(toBool(fields->textAt(ObjectField::kFlipped)));
    setUserUpgradeStep(toInt(fields->textAt(ObjectField::kStep)));
    setInstall_type(fromElsewhere);
    // The text holds no amount, so it starts at zero.
    setAmount(0);
    own_.parsed = true;
}

std::string MapObj::getObjectString() const
{
    auto boolean = [](bool value) { return value ? "true" : "false"; };
    return formatText("%llu|%d|%d|%s|%d|%llu|%llu|%llu|%d|%d|%s|%d", uint64_t(getUid()), getObjType(),
                      getObjID(), boolean(getState() == osWater), settledState(*this),
                      uint64_t(getStartTime()), uint64_t(getEndTime()), uint64_t(getExpireTime()), getCol(),
                      getRow(), boolean(getIsFliped()), getUserUpgradeStep());
}

// The smallest column covered, matching MapData's areas: column 5 with a footprint of 2 gives 4.
// The subtraction is done in 64 bits so that it can't overflow before bounded() sees it.
int MapObj::endCol() const { return bounded(int64_t{getCol()} - footprintWidth() + 1); }

int MapObj::endRow() const { return bounded(int64_t{getRow()} - footprintHeight() + 1); }

bool MapObj::isWorkshop() const
{
    int type = getObjType();
    return type == otShed || type == otFactory || type == otVault || type == otThemePark;
}

bool MapObj::hasHeight() const
{
    return getObjType() != otEmptyField && getObjType() != otCrop && getObjType() != otRoad;
}

// With checkCost false, levels and prices count as met, but field limits, vault limits, eco points
// and the state of a field map still apply. The early returns leave the stored results of a
// previous call untouched.
bool MapObj::canBuyMoreItem(bool checkCost)
{
    auto* data = dataManager();
    int type = getObjType();
    if (type == otEmptyField && !data->canHaveMoreField()) return false;
    if (type == otCashPack) return true;
    // Without checkCost the limit is enforced for vaults alone.
    if (getLimitCount() > 0 && !data->canHaveMoreLimitItem(this) && (type == otVault || checkCost))
        return false;

    int64_t extraEco = type == otTree         ? 0
                       : type == otEmptyField ? data->getCropEcoEffective()
                                              : data->getFactoryEcoEffective();
    int eco = data->remainEcoPoint();
    // With 10 points left and 3 extra, an object needing 7 fits and one needing 8 doesn't. A
    // negative remainder is refused even if nothing is needed.
    setIsEco(eco >= 0 && eco >= extraEco + getReq_eco());
    setIsTown(true);

    // A negative value means that the player's amount isn't known yet; it meets every requirement.
    auto enough = [checkCost](int64_t has, int needs) { return !checkCost || has < 0 || has >= needs; };
    // A price of 0 or less is met whatever the player has. With 50 gold a price of 80 fails, but
    // an unknown amount of -1 passes.
    auto pays = [&](int64_t has, int price) { return price <= 0 || enough(has, price); };
    setIsHouseLevel(enough(data->getHouseLevel(), getReq_houseLevel()));
    setIsUserLevel(enough(data->getMyLevel(), getReq_level()));
    setIsGold(pays(data->getUserGold(), getBuy_gamecash()));
    setIsCash(pays(data->getUserCash(), getBuy_hardcash()));
    setIsFriend(pays(data->getFriendCount(), getReq_friendCount()));
    setIsHeart(pays(data->getUserHeart(), getBuy_heart()));

    if (!getIsUserLevel() || !getIsGold() || !getIsCash() || !getIsFriend() || !getIsHeart()) return false;
    if (type == otFieldMap && getState() != osReady) return false;
    // The eco result is stored for every type that gets this far, but blocks only fields, trees
    // and workshops.
    bool usesEco = type == otEmptyField || type == otTree || isWorkshop();
    return getIsHouseLevel() && (getIsEco() || !usesEco);
}

Ref<Array> MapObj::getFoodList() const
{
    auto list = make<Array>();
    for (int i = 0; i < foodIDs_->count(); ++i) {
        // Joins each food ID with its count, and a missing count becomes 1: IDs 12 and 15 with the
        // single count 3 give "12|3" and "15|1".
        list->add(foodIDs_->textAt(i) + "|" + (foodCounts_->at(i) ? foodCounts_->textAt(i) : "1"));
    }
    return list;
}

std::string MapObj::toString() const
{
    return formatText(
        "\n\tUID = %lld\n\tObject ID = %d\n\tObject col = %d, row = %d"
        "\n\tObject width = %d, height = %d\n\tTime = %lld\n\tstate = %s",
        getUid(), getObjID(), getCol(), getRow(), getObjWidth(), getObjHeight(), getEndTime(),
        nameOf(kStateNames, getState()));
}

std::string MapObj::getObjTypeString() const { return nameOf(kTypeNames, getObjType()); }
