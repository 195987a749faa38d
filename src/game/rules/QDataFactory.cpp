/*
 * Builds the dictionaries that the queue collects for its requests. Each call copies values out of
 * the object into a new entry, with numbers written as text, so the call must come after the rule
 * has updated the object. The action and the drop flag decide which optional keys an entry gets.
 */
#include "game/rules/QDataFactory.h"

#include "data/records/Buff.h"
#include "data/records/MapObj.h"
#include "data/records/VilBuffData.h"
#include "data/store/DataManager.h"
#include "game/rules/HarvestYield.h"

namespace {

using namespace FieldAction;

// Shared by both installs, as the entry doesn't say where the object came from; the queue passes
// that separately.
Ref<Dictionary> installed(const MapObj* object)
{
    auto entry = make<Dictionary>();
    entry->set("objSeq", std::to_string(object->getObjID()));
    entry->set("objData", object->getObjectString());
    return entry;
}

// The code of the place from which the server removes a sold object. "D" means thrown away without payment.
const char* soldFrom(const MapObj* object, FIELD_ACTION action, bool drop)
{
    // The order matters: a drop wins over the object's type, and the type wins over the action, so
    // a vault sold from the storage gives "V", not "S".
    if (drop) return "D";
    if (object->getObjType() == otLandMark) return "L";
    if (object->getObjType() == otVault) return "V";
    return action == kSellFromStorage ? "S" : action == kSellFromInventory ? "I" : nullptr;
}

}  // namespace

Ref<Dictionary> QDataFactory::sowingData(const MapObj* seed)
{
    auto entry = make<Dictionary>();
    // Here "objSeq" holds getUid, whereas installs and sales put getObjID under the same key.
    entry->set("objSeq", std::to_string(seed->getUid()));
    entry->set("objData", seed->getObjectString());
    return entry;
}

Ref<Dictionary> QDataFactory::installFromShop(const MapObj* object) { return installed(object); }
Ref<Dictionary> QDataFactory::installFromStorage(const MapObj* object) { return installed(object); }

Ref<Dictionary> QDataFactory::sellData(const MapObj* object, int count, FIELD_ACTION action, bool drop)
{
    int type = object->getObjType();
    bool upgradable = makesGoods(type);
    auto entry = make<Dictionary>();
    entry->set("objSeq", std::to_string(object->getObjID()));
    entry->set("objID", std::to_string(object->getUid()));
    entry->set("qty", std::to_string(count));
    // Objects that don't make goods are sent with grade 0, whatever step they hold.
    entry->set("grade", std::to_string(upgradable ? object->getUserUpgradeStep() : 0));
    // For other actions on ordinary objects there is no code, and the key is left out.
    if (const char* where = soldFrom(object, action, drop)) entry->set("where", where);
    return entry;
}

Ref<Dictionary> QDataFactory::editFieldData(const MapObj* object, FIELD_ACTION action, bool drop)
{
    auto entry = make<Dictionary>();
    // At most one of these applies; any other action leaves "exc" out.
    if (action == kMove) entry->set("exc", "move");
    if (action == kSellPlaced) entry->set("exc", drop ? "drop" : "sell");
    if (action == kStore) entry->set("exc", "store");
    entry->set("objData", object->getObjectString());
    return entry;
}

Ref<Dictionary> QDataFactory::fieldData(const MapObj* object, FIELD_ACTION action)
{
    auto entry = make<Dictionary>();
    entry->set("objData", object->getObjectString());
    auto describe = [&](const char* type, const std::string& product, int exp) {
        entry->set("product", product);
        // The food list goes along just when feeding; the other described actions send an empty
        // array, so the key is still there.
        entry->set("stuff", action == kFeed ? object->getFoodList() : make<Array>());
        entry->set("exp", std::to_string(exp));
        entry->set("type", type);
    };
    switch (action) {
        case kWater:
            describe("water", "", object->getExp_watering());
            break;
        case kFeed:
            describe("feed", "", 0);
            break;
        case kClean:
            describe("clean", "", object->getExp_cleaning());
            break;
        case kHarvest:
            // Amount and experience are computed here, so the good crop or guest's bonus must
            // already be in the record.
            describe("harvest", harvestProduct(object), harvestExperience(object));
            entry->set("isRevive", object->getIsRevivalPhoto() ? "Y" : "N");
            entry->set("gold", std::to_string(object->getHarvestGold()));
            entry->set("acquire", object->getIsGoodCrop() ? "Y" : "N");
            break;
    }
    // An action outside the four cases yields an entry with "objData" alone.
    return entry;
}
