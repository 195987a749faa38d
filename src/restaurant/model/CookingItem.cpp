/*
 * Works out a dish's state from the server's time and builds the data for its requests. The
 * requests share the text from cookText and differ in the action and the end time. getObjData is
 * the one that changes something: it takes villagers from the CookManager and sets the start.
 */
#include "restaurant/model/CookingItem.h"

#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "restaurant/model/CookManager.h"
#include "restaurant/model/ReceiptItem.h"

namespace {

enum Action { Start = 1, FinishNow = 3, Collect = 4 };

std::string cookText(int64_t uid, int recipe, Action action, int64_t start, int64_t end)
{
    // A dish with uid 900 of recipe 12, started at 5000 and cooking for 60 seconds, gives
    // "900|12|1|5000|65000|0".
    return formatText("%lld|%d|%d|%lld|%lld|0", uid, recipe, int(action), start, end);
}

}  // namespace

CookingItem::CookingItem()
{
    setObjType(otRecipe);
    setUpgradeStep(1);
}

CookingItem::CookingItem(const ReceiptItem* recipe) : Dish(recipe)
{
    // The base constructor sees only a MapObj, which lacks this field, so it is copied here.
    setVillagerCount(recipe->getVillagerCount());
}

CookingItem::State CookingItem::getState(int64_t now) const
{
    if (getStartTime() == 0 || getEndTime() == 0) return Waiting;
    // The end itself still counts as cooking: from 1000 to 5000, a dish is Waiting at 999, Cooking
    // at 5000 and Done at 5001.
    if (getEndTime() < now) return Done;
    return now < getStartTime() ? Waiting : Cooking;
}

Ref<Dictionary> CookingItem::getObjData()
{
    int64_t uid = gameManager()->getObjectUniqueId();
    auto villagers = cookManager()->setVillagerStateToCook(uid, getVillagerCount());
    // Returns before the start is set, so a failed attempt leaves the dish as it was.
    if (!villagers) return nullptr;
    setStartTime(dataManager()->getServerTimeByMSec());
    int64_t end = getStartTime() + getCookTime() * 1000;
    auto data = make<Dictionary>();
    data->set("objData", cookText(uid, getID(), Start, getStartTime(), end));
    data->set("stuff", getFoodList());
    data->set("villager", villagers);
    return data;
}

Ref<Dictionary> CookingItem::getCookingInstantObjData() const
{
    auto data = make<Dictionary>();
    data->set("objData", cookText(getUid(), getID(), FinishNow, getStartTime(), getStartTime()));
    return data;
}

std::string CookingItem::getCookingObjString() const
{
    return cookText(getUid(), getID(), Collect, getStartTime(), getEndTime());
}

Ref<Dictionary> CookingItem::getCookingObjData() const
{
    auto data = make<Dictionary>();
    data->set("objData", getCookingObjString());
    // The villagers are looked up by uid, so this has to be called before completeCook frees them.
    data->set("villager", cookManager()->getcookVillager(getUid()));
    return data;
}
