/*
 * Runs the cycle of work on fields, trees, sheds, factories and vaults: startGrowing sets the
 * times in server milliseconds, stopGrowing clears them, and the public methods add the costs,
 * products and experience around these two. Single actions then queue the record, mostly through
 * addExpAndQueue; bulk calls leave that out. The harvests of crops, trees and items look up the
 * product first and change nothing if there is none. completeNow ends running work early, and
 * reviveCrop leaves its result to the server.
 */
#include <algorithm>

#include "data/codes/CashCodes.h"
#include "data/codes/TownCodes.h"
#include "data/records/Buff.h"
#include "data/records/MapObj.h"
#include "data/records/VilBuffData.h"
#include "data/records/social/FarmStayInfo.h"
#include "data/store/DataManager.h"
#include "data/util/Bounds.h"
#include "engine/core/Clock.h"
#include "game/flow/GameManager.h"
#include "game/rules/HarvestYield.h"
#include "game/rules/QueingManager.h"
#include "game/rules/UserStateManager.h"
#include "net/requests/GameRequest.h"
#include "town/objects/TillhavenObject.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/UIManager.h"

// Sowing, watering, producing and harvesting. TillhavenObject has already checked the object's state and
// whether the player can pay.

namespace {

constexpr int64_t kStartDelay = 1500;  // ms for the animation of the action's icon

// The time at which a product that is ready at `ready` spoils; 0: never. Unused eco points delay it.
int64_t spoilTime(const MapObj* record, int64_t ready)
{
    int64_t lasts = inMilliseconds(record->getTime_expire());
    if (lasts <= 0) return 0;
    float bonus = static_cast<float>(lasts) * dataManager()->getWitherDurationBonusRatio();
    // Example: a product that lasts 3,600,000 ms with a bonus ratio of 0.5 gets 1,800,000 ms more,
    // so it spoils 5,400,000 ms after it is ready.
    return wideSum(ready, lasts + static_cast<int64_t>(bonus));
}

// Whether a harvest keeps the expiry time: a tree never withers, and a vault's expiry is the end of the
// vault.
bool keepsExpiry(const MapObj* record)
{
    return record->getObjType() == otTree || record->getObjType() == otVault;
}

void startGrowing(MapObj* record)
{
    // Example: at server time 1,000,000 with a growth time of 60,000 ms, the start is 1,001,500
    // and the end 1,061,500. The expiry counts from that end, so the three times must be set in
    // this order.
    record->setStartTime(wideSum(dataManager()->getServerTimeByMSec(), kStartDelay));
    record->setEndTime(wideSum(record->getStartTime(), inMilliseconds(record->getTime_growth())));
    if (!keepsExpiry(record)) record->setExpireTime(spoilTime(record, record->getEndTime()));
    // The same state marks work in progress for crops, trees and buildings alike.
    record->setState(osSeed);
    dataManager()->updateTHObject(record);
}

void stopGrowing(MapObj* record, int state)
{
    record->setState(state);
    record->setStartTime(0);
    record->setEndTime(0);
    if (!keepsExpiry(record)) record->setExpireTime(0);
    dataManager()->updateTHObject(record);
}

// Empties the field. The record keeps the crop's product and experience, which the request and the floating
// amounts still need.
void emptyField(MapObj* record)
{
    // The ID and type change before stopGrowing, which reads the type to decide about the expiry
    // and then passes the record on to the data manager.
    record->setObjID(kEmptyFieldId);
    record->setRes_id(kEmptyFieldId);
    record->setObjType(otEmptyField);
    stopGrowing(record, osEmpty);
    // The counterpart of the decrease in seedToEmptyField. The count decides when sowing ends, so
    // each field must be counted once each way.
    dataManager()->increaseEmptyCropCount();
}

Ref<MapObj> productOf(const MapObj* record)
{
    // Null covers both an ID that the tables lack and an entry that isn't a product.
    Ref<MapObj> product = MapObj::mapObjWithID(record->getProduct_id());
    return product && product->isProduct() ? product : nullptr;
}

// The bonus of a farm stay, from the random number drawn for it: about half of a small number, at most 20.
int stayExtra(int drawn)
{
    constexpr int kMost = 20;
    // Examples: 10 drawn takes off 4 and gives 6; 2 drawn takes off the minimum of 1 and gives 1;
    // 40 drawn takes off the maximum of 9, and the 31 left are cut to 20.
    return std::min(drawn - std::clamp(drawn / 2 - 1, 1, 9), kMost);
}

}  // namespace

void UserStateManager::addExpAndQueue(const MapObj* record, FIELD_ACTION action, int experience)
{
    dataManager()->plusUserExp(experience);
    updateUserExp();
    // Callers change the record before they come here, so it is queued in its new state.
    queue_->push(record, action);
}

// ---------------------------------------------------------------- Crops and trees

void UserStateManager::seedToEmptyField(TillhavenObject* field)
{
    MapObj* seed = field->getMapObj();
    // The field's record already describes the seed at this point, so the price is read from it. A
    // seed without a price is sown free of charge.
    if (auto price = priceOf(seed, {Currency::Cash, Currency::Gold})) payAt(field, *price);
    queue_->pushSowing(seed);
    dataManager()->updateTHObject(seed);
    dataManager()->decreaseEmptyCropCount();
    // While empty fields remain, the sowing only collects in the queue. With three empty fields,
    // the third sowing brings the count to 0, sends the queue and ends the sowing mode.
    if (dataManager()->getEmptyCropFieldCount() > 0) return;
    fireSowing();
    uiManager()->releaseSowMode();
}

void UserStateManager::waterToCrop(TillhavenObject* object, bool inBulk)
{
    MapObj* record = object->getMapObj();
    record->setConstructionStep(0);
    startGrowing(record);
    inBulk ? updateUserExp() : addExpAndQueue(record, FieldAction::kWater, record->getExp_watering());
}

void UserStateManager::waterToTree(TillhavenObject* object, bool inBulk)
{
    MapObj* record = object->getMapObj();
    record->setUserAction(UserAction::kNone);
    record->setConstructionStep(0);
    startGrowing(record);
    if (!inBulk) addExpAndQueue(record, FieldAction::kWater, record->getExp_watering());
}

void UserStateManager::harvestGoodCropRatio(MapObj* crop)
{
    constexpr uint32_t kRolls = 1'000'000;
    // The roll runs from 1 to 1,000,000, so a ratio of 0 never wins and 100 always does. Example:
    // 2.5 percent with a buff of 0.2 becomes 3 percent, and rolls up to about 30,000 win.
    auto roll = static_cast<float>(Random::next() % kRolls + 1);
    float percent = crop->getGoodCrop_ratio();
    percent += percent * dataManager()->getBuffData(kBuffGoodCrop);
    crop->setIsGoodCrop(roll <= percent * (kRolls / 100));
}

bool UserStateManager::harvestCrop(TillhavenObject* object, bool inBulk)
{
    MapObj* record = object->getMapObj();
    Ref<MapObj> product = productOf(record);
    if (!product) return false;
    emptyField(record);
    dataManager()->removeReviveInfo(record->getUid());
    // Must come before the amount and the experience are worked out from the record, so that both
    // calculations find the flag of this harvest and not of the last one.
    harvestGoodCropRatio(record);
    dataManager()->addItemToInven(product, harvestAmount(record));
    if (!inBulk) addExpAndQueue(record, FieldAction::kHarvest, harvestExperience(record));
    return true;
}

bool UserStateManager::harvestTree(TillhavenObject* object, bool inBulk)
{
    MapObj* record = object->getMapObj();
    Ref<MapObj> product = productOf(record);
    if (!product) return false;
    // The tree stays and waits for water again, so the next round begins with waterToTree.
    stopGrowing(record, osWater);
    dataManager()->addItemToInven(product, harvestAmount(record));
    if (!inBulk) addExpAndQueue(record, FieldAction::kHarvest, harvestExperience(record));
    return true;
}

void UserStateManager::cleaningCrop(TillhavenObject* object, bool inBulk)
{
    MapObj* record = object->getMapObj();
    emptyField(record);
    if (!inBulk) addExpAndQueue(record, FieldAction::kClean, record->getExp_cleaning());
}

void UserStateManager::reviveCrop(TillhavenObject* object)
{
    if (dataManager()->getReviveCount() > 0) request().sendRevive(object, dataManager()->getFUID());
}

// ---------------------------------------------------------------- Sheds, factories and vaults

void UserStateManager::generateItem(TillhavenObject* object)
{
    MapObj* record = object->getMapObj();
    startGrowing(record);
    for (int i = 0; i < record->getFood_ids()->count(); ++i) {
        Ref<MapObj> food = MapObj::mapObjWithID(toInt(record->getFood_ids()->textAt(i)));
        // The IDs and counts are parallel lists. An entry with an unknown ID or no count is passed
        // over, and the rest are still used.
        if (!food || !record->getFood_counts()->at(i)) continue;
        food->setAmount(toInt(record->getFood_counts()->textAt(i)));
        dataManager()->usingItemInInven(food);
    }
    queue_->push(record, FieldAction::kFeed);
    // In the tutorial the entry is sent at once instead of waiting in the queue.
    if (gameManager()->isTutorial()) fireFieldAction();
}

bool UserStateManager::harvestItem(TillhavenObject* object, bool inBulk)
{
    MapObj* record = object->getMapObj();
    Ref<MapObj> product = productOf(record);
    if (!product) return false;
    stopGrowing(record, osCompleteBuilding);
    auto* stay = dataManager()->findFarmStayWithObjUid(record->getUid());
    // Written on each harvest, so the flag from an earlier stay is cleared once no accepted stay
    // is found.
    record->setIsFarmStay(stay && stay->getStatus() == StayStatus::kAccepted);
    // Example: a product amount of 3 with 10 drawn stores 3 + 6 = 9. It is set before
    // harvestAmount gets the record.
    if (record->getIsFarmStay())
        record->setFarmStayBonusAmount(
            boundedSum(record->getProduct_amount(), stayExtra(stay->getBonusAmount())));
    dataManager()->addItemToInven(product, harvestAmount(record));
    if (inBulk) return true;
    dataManager()->plusUserGold(record->getHarvestGold());
    addExpAndQueue(record, FieldAction::kHarvest, harvestExperience(record));
    return true;
}

// Products go to the inventory at once; gold, cash and hearts are added when the server replies.
void UserStateManager::harvestVaultItem(TillhavenObject* object, bool inBulk)
{
    MapObj* record = object->getMapObj();
    stopGrowing(record, osCompleteBuilding);
    if (Ref<MapObj> product = record->getProductType() == ptItem ? productOf(record) : nullptr)
        dataManager()->addItemToInven(product, harvestAmount(record));
    // Pushes directly instead of through addExpAndQueue, because harvesting a vault gives no
    // experience here.
    if (!inBulk) queue_->push(record, FieldAction::kHarvest);
}

void UserStateManager::cleaningItem(TillhavenObject* object, bool inBulk)
{
    MapObj* record = object->getMapObj();
    stopGrowing(record, osCompleteBuilding);
    if (!inBulk) addExpAndQueue(record, FieldAction::kClean, record->getExp_cleaning());
}

void UserStateManager::completeNow(TillhavenObject* object)
{
    MapObj* record = object->getMapObj();
    // Read before the state changes below, since the price and the new state both depend on it.
    bool building = record->getState() == osBuilding;
    int price =
        dataManager()->getCashInfo(building ? CashInfo::kFinishBuilding : CashInfo::kFinishProduction);
    record->setState(building ? osCompleteBuilding : osComplete);
    record->setEndTime(dataManager()->getServerTimeByMSec());
    // A product finished early also spoils earlier. If it was due in two hours and lasts one hour
    // without a bonus, it now spoils in one hour instead of three. A vault is left out because its
    // expiry isn't tied to its product.
    if (record->getObjType() != otVault && record->getExpireTime() > 0)
        record->setExpireTime(spoilTime(record, record->getEndTime()));
    spend({Currency::Cash, price});
    fireFieldAction();  // the server must get the start of the work before its end
    request().completeNow(record);
    dataManager()->updateTHObject(record);
    object->afterCompleteNow();
    uiManager()->completeNowEffect(object, -price);
}
