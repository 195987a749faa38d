// The player's inventory, storage and vault, and the limits on what may be owned.
#include "data/codes/ShopCodes.h"
#include "data/records/MapObj.h"
#include "data/records/UserData.h"
#include "data/records/shop/THRandomBoxReward.h"
#include "data/store/DataManager.h"
#include "data/util/Bounds.h"
#include "engine/core/CallIf.h"
#include "villager/rules/VillagerManager.h"

namespace {

// Gives the first entry that passes the test, or null. Entries of other types are skipped, so the
// test never sees a null. The array itself must not be null, and the result still belongs to it.
template <class Test>
MapObj* findObject(const Array* objects, Test test)
{
    for (auto& item : *objects) {
        auto* object = as<MapObj>(item);
        if (object && test(object)) return object;
    }
    return nullptr;
}

void removeByUid(Array* objects, int64_t uid)
{
    objects->remove(findObject(objects, [&](MapObj* entry) { return entry->getUid() == uid; }));
}

// A landmark that has stood in a town holds eco points of its own, so it can't be stacked with equal
// landmarks.
bool isOneOfAKind(const MapObj* object)
{
    // A landmark whose uid is 0 doesn't count as one of a kind and is stacked like other objects.
    return object->getObjType() == otLandMark && object->getUid() != 0;
}

// The storage entry that holds the object: an entry of its own, or the stack of equal objects.
MapObj* entryFor(const Array* storage, const MapObj* object)
{
    return findObject(storage, [&](MapObj* entry) {
        if (entry->getObjID() != object->getObjID()) return false;
        // Both sides are checked, so a landmark of its own never merges with a stack: an entry
        // with uid 7 and an object with uid 0 have different uids and don't match, even with the
        // same objID.
        if (isOneOfAKind(entry) || isOneOfAKind(object)) return entry->getUid() == object->getUid();
        return entry->getUserUpgradeStep() == object->getUserUpgradeStep();
    });
}

// A copy of one object for the storage, with all its times cleared.
Ref<MapObj> storedCopy(const MapObj* object)
{
    auto copy = MapObj::mapObjWithMapObj(object);
    if (!copy) return {};
    // The amount of the source is dropped, because each copy stands for exactly one object.
    copy->setAmount(1);
    copy->setStartTime(0);
    copy->setEndTime(0);
    // Set from the source explicitly, so that the stored object keeps its own total while its
    // times are cleared.
    copy->setSumEcoPoint(object->getSumEcoPoint());
    return copy;
}

template <class Key>
void sortObjects(Array* objects, Key key)
{
    if (!objects) return;
    objects->sort([&](Object* a, Object* b) {
        auto *first = as<MapObj>(a), *second = as<MapObj>(b);
        if (!first || !second) return false;
        // Pairs compare the key first and the upgrade step only on a tie: (3, 1) comes before (3,
        // 2), and both come before (4, 0).
        return std::pair(key(first), first->getUserUpgradeStep()) <
               std::pair(key(second), second->getUserUpgradeStep());
    });
}

}  // namespace

// --- Inventory

MapObj* DataManager::getInvenData(int objID) const
{
    // The inventory is searched by objID alone, while the storage also tells upgrade steps apart.
    return findObject(inventory_, [&](MapObj* entry) { return entry->getObjID() == objID; });
}

void DataManager::addItemToInven(const MapObj* item, int amount)
{
    if (!item) return;
    int objID = item->getObjID();
    if (auto* entry = getInvenData(objID)) {
        // An entry that exists takes any amount, also a negative one, and stays in the list
        // whatever the sum is. Only usingItemInInven removes an entry that is used up.
        entry->setAmount(boundedSum(entry->getAmount(), amount));
    } else if (amount > 0) {
        auto added = MapObj::mapObjWithMapObj(item);
        // Only products get an entry of their own. For anything else nothing is added, though the
        // villagers are still told below.
        if (added && added->isProduct()) {
            added->setInstall_type(fromInventory);
            added->setAmount(amount);
            inventory_->add(added);
        }
    }
    villagerManager()->checkObjectAmount(objID);
}

void DataManager::addGoodItemToInven(const MapObj* item) { addItemToInven(item, getGoodCrop()); }

int DataManager::existItemInInven(const std::string& objID) const
{
    // The id comes as text, and the answer is the amount held, not just yes or no.
    return callIf(getInvenData(toInt(objID)), &MapObj::getAmount);
}

void DataManager::usingItemInInven(const MapObj* item)
{
    auto* entry = item ? getInvenData(item->getObjID()) : nullptr;
    if (!entry) return;
    // Read before the entry may be removed, as removal can free it. The item passed in may be that
    // same entry, so neither is used after this.
    const int objID = entry->getObjID();
    // The amount of the item says how many are used: 5 held and 3 used leave 2, while 5 used take
    // the entry out.
    int left = boundedDifference(entry->getAmount(), item->getAmount());
    if (left < 1)
        inventory_->remove(entry);
    else
        entry->setAmount(left);
    villagerManager()->checkObjectAmount(objID);
}

void DataManager::removeItemFromInven(const MapObj* item)
{
    // Takes out the whole entry, whatever amount the item has, and doesn't call checkObjectAmount
    // as usingItemInInven does.
    if (item) inventory_->remove(getInvenData(item->getObjID()));
}

Array* DataManager::getInvenArray()
{
    // Sorts the inventory in place and returns that same array, so positions remembered from
    // earlier may no longer fit and changes by the caller reach the inventory.
    sortBysortIndex(inventory_);
    return inventory_;
}

void DataManager::resetInvenData() { inventory_->clear(); }

// --- Storage

MapObj* DataManager::getStorageData(int objID, int upgradeStep) const
{
    return findObject(storage_, [&](MapObj* entry) {
        return entry->getObjID() == objID && entry->getUserUpgradeStep() == upgradeStep;
    });
}

void DataManager::addItemToStorage(Ref<MapObj> object, int amount)
{
    if (!object) return;
    // Must come before the search for a stack. The landmark is stored as a copy with amount 1, and
    // the amount passed in is ignored.
    if (isOneOfAKind(object)) return addItemToLandMarkList(object);
    if (auto* entry = entryFor(storage_, object)) {
        entry->setAmount(boundedSum(entry->getAmount(), amount));
        return;
    }
    // With no stack to join, the object itself becomes the entry and its own amount is
    // overwritten. The caller shouldn't go on using it as a separate object.
    object->setAmount(amount);
    storage_->add(object);
}

bool DataManager::removeItemFromStorage(const MapObj* object, int amount)
{
    auto* entry = object ? entryFor(storage_, object) : nullptr;
    if (!entry) return false;
    int left = boundedDifference(entry->getAmount(), amount);
    if (left > 0)
        entry->setAmount(left);
    else
        storage_->remove(entry);
    // True means that some are left. False covers both an object that wasn't stored and one whose
    // last pieces were just taken.
    return left > 0;
}

bool DataManager::canStoreObject(const MapObj* object) const
{
    auto* entry = getStorageData(object->getObjID(), object->getUserUpgradeStep());
    // Asks for room for one more piece, so a stack that is exactly full is refused.
    // canStoreObject2 asks for the whole amount of the object instead.
    return !entry || entry->getAmount() < kStackLimit;
}

bool DataManager::canStoreObject2(const MapObj* object) const
{
    auto* entry = getStorageData(object->getObjID(), object->getUserUpgradeStep());
    // The sum may reach the limit but not pass it: with a limit of 100, a stack of 98 takes 2 more
    // but not 3.
    return !entry || boundedSum(entry->getAmount(), object->getAmount()) <= kStackLimit;
}

bool DataManager::canStoreObject2CNT(const THRandomBoxReward* reward, int count) const
{
    // Rewards are looked up at upgrade step 0, so stacks of upgraded objects with the same id
    // don't count.
    auto* entry = getStorageData(reward->getObjid(), 0);
    // The product is computed in 64 bits, so a large count can't overflow an int and slip under
    // the limit.
    return !entry || entry->getAmount() + int64_t{count} * reward->getAmount() <= kStackLimit;
}

bool DataManager::haveItemInStorage(int objID) const
{
    return callIf(shown_, &UserData::hasTownBG, objID) || callIf(shown_, &UserData::hasTownField, objID) ||
           findObject(storage_, [&](MapObj* entry) { return entry->getObjID() == objID; });
}

// Several towns may show the same scenery, so the storage keeps one for each town that doesn't show it.
bool DataManager::canKeepScenery(int objID) const
{
    // With 4 towns of which 1 shows the scenery, 3 are without it: another piece is accepted while
    // 2 are stored, but not once there are 3.
    return callIf(getStorageData(objID, 0), &MapObj::getAmount) <
           callIf(shown_, &UserData::countTownsWithout, objID);
}

int DataManager::getStuffInStorage(int productID) const
{
    auto* maker = findObject(storage_, [&](MapObj* entry) {
        int type = entry->getObjType();
        bool makes = type == otTree || makesGoods(type);
        return makes && entry->getProduct_id() == productID;
    });
    // The result is the id of the first stored object that makes the product, not an amount, and
    // -1 if there is none.
    return maker ? maker->getObjID() : -1;
}

void DataManager::addItemToLandMarkList(const MapObj* landmark)
{
    if (landmark) storage_->add(storedCopy(landmark));
}

void DataManager::removeItemFromLandMarkList(const MapObj* landmark)
{
    // Goes by uid, because several landmarks with the same objID can be stored as separate
    // entries.
    if (landmark) removeByUid(storage_, landmark->getUid());
}

void DataManager::resetStorageData() { storage_->clear(); }

// --- Vault

void DataManager::addItemToVaultList(const MapObj* vault)
{
    auto copy = vault ? storedCopy(vault) : Ref<MapObj>();
    if (!copy) return;
    // The copy has no start or end time any more, so it is marked as completely built whatever
    // state the vault was in.
    copy->setState(osCompleteBuilding);
    vault_->add(copy);
}

void DataManager::removeItemFromVaultList(const MapObj* vault)
{
    if (vault) removeByUid(vault_, vault->getUid());
}

void DataManager::resetVaultData() { vault_->clear(); }

// --- How many the player may have

int DataManager::countLimitItem(const MapObj* item) const
{
    int objID = item->getObjID();
    // Coupons are counted from the server's list alone and never reach the search through storage
    // below.
    if (item->getObjType() == otCoupon) return getCouponLimitCount(objID);
    bool isVault = item->getObjType() == otVault;
    int count = callIf(shown_, &UserData::getLimitCount, objID);
    for (auto& stored : isVault ? *vault_ : *storage_) {
        auto* entry = as<MapObj>(stored);
        // Each vault entry counts as one, other entries with their amount: 2 from getLimitCount
        // and a stored stack of 3 make 5. The inventory isn't counted.
        if (entry && entry->getObjID() == objID) count = boundedSum(count, isVault ? 1 : entry->getAmount());
    }
    return count;
}

bool DataManager::canHaveMoreLimitItem(const MapObj* item) const
{
    // A limit of 0 or less means no limit, and then nothing is counted. With a limit of 5, the
    // fifth may still be added but not a sixth.
    return item->getLimitCount() <= 0 || countLimitItem(item) < item->getLimitCount();
}

void DataManager::setCouponLimitList(const Array* limits)
{
    // A copy is kept, so later changes to the caller's array have no effect. Null forgets the
    // list, after which every coupon counts as 0.
    couponLimits_ = limits ? limits->copy() : Ref<Array>();
}

int DataManager::getCouponLimitCount(int objID) const
{
    if (!couponLimits_) return 0;
    for (auto& item : *couponLimits_) {
        auto* limit = as<Dictionary>(item);
        if (limit && limit->integer("objSeq") == objID) return limit->integer("qty");
    }
    return 0;
}

// --- Order

void DataManager::sortBysortIndex(Array* objects)
{
    sortObjects(objects, [](MapObj* object) { return object->getSortIndex(); });
}

void DataManager::sortByObjectID(Array* objects)
{
    sortObjects(objects, [](MapObj* object) { return object->getObjID(); });
}

// --- Eco points and fields

// After the last row of the table, each further factory or field uses as many eco points as that row's.
int DataManager::getFactoryEcoEffective() const
{
    // With 3 factories the result is row 4 minus row 3. The cap keeps next inside the table, so
    // beyond its end the last two rows are compared again and again.
    int next = std::min(callIf(shown_, &UserData::getFactoryCount) + 1, GameDataLoader::kEcoTableFactories);
    return boundedDifference(tables_.getEcoAddInfo(next), tables_.getEcoAddInfo(next - 1));
}

int DataManager::getCropEcoEffective() const
{
    int next = std::min(callIf(shown_, &UserData::getAllCropCount) + 1, GameDataLoader::kEcoTableFields);
    return boundedDifference(tables_.getCropEcoAddInfo(next), tables_.getCropEcoAddInfo(next - 1));
}

int DataManager::getCurrentFactoryEcoAddInfo() const
{
    return tables_.getEcoAddInfo(callIf(shown_, &UserData::getFactoryCount));
}

int DataManager::getCurrentCropEcoAddInfo() const
{
    return tables_.getCropEcoAddInfo(callIf(shown_, &UserData::getAllCropCount));
}

int DataManager::remainEcoPoint() const { return boundedDifference(getEcoPoint(), getUsedEcoPoint()); }

int DataManager::setRemainCheckEcoPoint()
{
    setViewFactoryEcoEffective();
    // Stores the value and returns it. remainCheckEco_ is a snapshot and doesn't follow later
    // changes to the eco points by itself.
    return remainCheckEco_ = remainEcoPoint();
}

void DataManager::updateEcoPoint(const MapObj* object, bool added)
{
    // While another player's town is shown, the call does nothing, so a visit can't change the
    // player's own points.
    if (isMyTown()) own_->updateEcoPoint(townID_, object, added);
}

float DataManager::getWitherDurationBonusRatio() const
{
    constexpr int kLeastPoints = 500, kMostPoints = 5000;
    constexpr double kRatioPerPoint = 0.0001;
    int left = remainEcoPoint();
    // 499 points give nothing, 500 give 0.05, and from 5000 on the ratio stays at 0.5. The minimum
    // is a threshold and isn't subtracted from the points.
    return left < kLeastPoints ? 0 : static_cast<float>(std::min(left, kMostPoints) * kRatioPerPoint);
}

int DataManager::getShopEmptyFieldInfo() const { return tables_.getShopEmptyFieldInfo(getUserLevel()); }

bool DataManager::canHaveMoreField() const { return getCropFieldCount() < getShopEmptyFieldInfo(); }

int DataManager::getNextEmptyFieldInfo() const { return tables_.nextLevelWithOtherFieldLimit(getMyLevel()); }
