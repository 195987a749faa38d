/*
 * Keeps the recipes and dishes in step with what the server sends. setCookInfo only puts the lists
 * aside; parseCookInfo later rebuilds villagers, recipes and dishes from them. After that,
 * startCooking and completeCook change single dishes, and refreshCookingCount changes the counts
 * of recipes. A recipe is found by its id, a dish by its uid, which is also noted with the
 * villagers who are busy with it.
 */
#include "restaurant/model/CookManager.h"

#include "data/codes/CookCodes.h"
#include "data/codes/SortOrders.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/Util.h"
#include "restaurant/model/CookingItem.h"
#include "restaurant/model/ReceiptItem.h"
#include "ui/screens/UIManager.h"

// Recipes and dishes. The villagers who cook are in CookManagerVillagers.cpp.

namespace {

// The fields of the texts in "userCookInfo", which are separated by "|".
enum Helper { HelperCook, HelperVillager, HelperRecipe, HelperFields };

// Splits the texts at "|". Texts with missing fields are left out.
std::vector<Ref<Array>> split(const Ref<const Array>& texts, int fields)
{
    // The number of fields is a minimum: with 3, "900|12|30" and longer texts are kept, and
    // "900|12" is dropped. A null list gives an empty result.
    std::vector<Ref<Array>> found;
    for (int i = 0; texts && i < texts->count(); ++i) {
        auto entry = Util::DodelimiterValue(texts->textAt(i));
        if (entry->count() >= fields) found.push_back(entry);
    }
    return found;
}

int64_t serverTime() { return dataManager()->getServerTimeByMSec(); }

}  // namespace

void CookManager::setCookInfo(const Dictionary* info)
{
    if (!info) return;
    // A missing list becomes null and replaces the one stored before, so the lists of two calls
    // are never mixed.
    auto listOf = [&](const char* key) {
        auto* list = info->array(key);
        return list ? list->copy() : nullptr;
    };
    pendingCooks_ = listOf("cook");
    pendingRecipes_ = listOf("recipe");
    pendingVillagers_ = listOf("villager");
    needsRebuild_ = true;
}

void CookManager::parseCookInfo()
{
    auto villagers = make<Array>();
    auto living = dataManager()->getVillagerData();
    for (int i = 0; living && i < living->count(); ++i) {
        auto* villager = living->at<Dictionary>(i);
        if (villager && villager->has("villager")) villagers->add(villager->text("villager"));
    }
    setCookingData(villagers);
}

void CookManager::setCookingData(const Array* villagers)
{
    auto* store = dataManager();
    // The order is needed: setVillagerData makes everybody free, so it must come before readCooks,
    // which marks the helpers busy. The recipes must be there by then too, since a dish is built
    // from its recipe.
    setVillagerData(villagers);
    auto catalogue = store->getReceiptList();
    auto steps = store->getReceiptUpgradeInfo(), conditions = store->getReceiptRequireInfo(),
         flags = store->getReceiptFlagInfo();
    setReceiptList(catalogue, steps, conditions, flags);
    readCooks();
    needsRebuild_ = false;
}

// ---------------------------------------------------------------- Recipes

void CookManager::setReceiptList(const Array* catalogue, const Dictionary* steps,
                                 const Dictionary* conditions, const Dictionary* flags)
{
    recipes_ = make<Array>();
    if (!catalogue || catalogue->empty()) return;
    auto known = make<Dictionary>();
    // Taking the list out of pendingRecipes_ makes it count for one rebuild only. Without a
    // catalogue the method has already returned, and the list stays stored.
    for (auto& recipe : split(std::exchange(pendingRecipes_, nullptr), RecipeFields)) {
        known->set(recipe->textAt(RecipeId), recipe);
    }
    for (auto& entry : *catalogue) {
        auto* recipe = as<MapObj>(entry);
        if (!recipe) continue;
        std::string id = std::to_string(recipe->getObjID());
        // -1 stands for a recipe without progress, which the ReceiptItem leaves closed. A count of
        // 0 would open it.
        int count = -1;
        if (auto* progress = known->array(id)) {
            // The step goes into the catalogue's record first, because the ReceiptItem is built
            // from that record and checks its step in the constructor.
            recipe->setUserUpgradeStep(toInt(progress->textAt(RecipeStep)));
            count = toInt(progress->textAt(RecipeCount));
        }
        auto* row = flags ? flags->dictionary(id) : nullptr;
        // A missing flag or town becomes -1, and then the recipe is not marked as shown.
        auto flag = [&](const char* key) { return row && row->has(key) ? row->integer(key) : -1; };
        setReceipt(make<ReceiptItem>(recipe, count, flag("flag"), flag("town"),
                                     steps ? steps->array(id) : nullptr,
                                     conditions ? conditions->dictionary(id) : nullptr));
    }
    updateReceiptRequire();
}

void CookManager::setReceipt(Ref<ReceiptItem> recipe) { recipes_->add(recipe); }

void CookManager::updateReceiptRequire()
{
    for (auto& recipe : *recipes_) as<ReceiptItem>(recipe)->updateRequire();
}

Ref<Array> CookManager::getReceiptList() const
{
    // The result is a new array, so a caller can sort it again with sortBytype without changing
    // the order of recipes_.
    auto shown = make<Array>();
    for (auto& recipe : *recipes_) {
        if (as<ReceiptItem>(recipe)->isShow()) shown->add(recipe);
    }
    shown->insertionSort([](Object* a, Object* b) {
        return as<ReceiptItem>(a)->getSortIndex() < as<ReceiptItem>(b)->getSortIndex();
    });
    return shown;
}

void CookManager::sortBytype(Array* recipes, COOKSORT_ENUM order) const
{
    static const std::map<COOKSORT_ENUM, int64_t (*)(const ReceiptItem&)> kValues = {
        {CookSort::kOpen, [](auto& recipe) -> int64_t { return recipe.isOpen(); }},
        {CookSort::kGrade, [](auto& recipe) -> int64_t { return recipe.getGrade(); }},
        {CookSort::kVillagers, [](auto& recipe) -> int64_t { return recipe.getVillagerCount(); }},
        {CookSort::kTime, [](auto& recipe) -> int64_t { return recipe.getCookTime(); }},
        {CookSort::kCash, [](auto& recipe) -> int64_t { return recipe.getBuyCash(); }},
    };
    // Both directions of an order share one entry in kValues, under its highest-first form; the
    // comparison below then picks the direction. An order without an entry leaves the array as it
    // is.
    const auto found = kValues.find(SortOrder::highestFirst(order));
    if (!recipes || found == kValues.end()) return;
    auto value = found->second;
    recipes->insertionSort([&](Object* a, Object* b) {
        auto *first = as<ReceiptItem>(a), *second = as<ReceiptItem>(b);
        if (!first || !second) return false;
        return SortOrder::isLowestFirst(order) ? value(*first) < value(*second)
                                               : value(*first) > value(*second);
    });
}

ReceiptItem* CookManager::findReceipt(int id) const
{
    for (auto& entry : *recipes_) {
        auto* recipe = as<ReceiptItem>(entry);
        if (recipe->getID() == id) return recipe;
    }
    return nullptr;
}

ReceiptItem* CookManager::findShownReceipt(int id) const
{
    ReceiptItem* recipe = findReceipt(id);
    return recipe && recipe->isShow() ? recipe : nullptr;
}

bool CookManager::hasReceipt(const std::string& id, int step) const
{
    // Hidden recipes count here too, unlike in findShownReceipt.
    auto* recipe = findReceipt(toInt(id));
    return recipe && recipe->isOpenReceipt(step);
}

void CookManager::refreshCookingCount(const Array* recipes)
{
    for (auto& recipe : split(recipes, RecipeFields)) {
        // Only the id and the count are used: "12|2|40" sets the count of recipe 12 to 40 and
        // leaves its step alone.
        refreshCookingCount(recipe->textAt(RecipeId), toInt(recipe->textAt(RecipeCount)));
    }
}

void CookManager::refreshCookingCount(const std::string& id, int count)
{
    if (auto* recipe = findReceipt(toInt(id))) recipe->setCookCount(count);
}

// ---------------------------------------------------------------- Dishes

void CookManager::readCooks()
{
    // The array is emptied and not replaced, since getCookingList hands out this very object.
    cooks_->clear();
    auto helpers = split(std::exchange(pendingVillagers_, nullptr), HelperFields);
    for (auto& cook : split(std::exchange(pendingCooks_, nullptr), CookFields)) {
        int64_t uid = toInt64(cook->textAt(CookUid));
        auto* recipe = findReceipt(toInt(cook->textAt(CookRecipe)));
        // A dish can't be built without its recipe, so it is left out, and its helpers stay free.
        if (!recipe) continue;
        addCook(uid, recipe, toInt64(cook->textAt(CookStart)), toInt64(cook->textAt(CookEnd)));
        auto villagers = make<Array>();
        for (auto& helper : helpers) {
            // "900|12|30" makes villager 12 a helper of dish 900. The uids are compared as texts,
            // not as numbers.
            if (helper->textAt(HelperCook) == cook->textAt(CookUid))
                villagers->add(helper->textAt(HelperVillager));
        }
        setVillagerStateToCook(villagers, uid);
    }
}

CookingItem* CookManager::findCook(int64_t uid) const
{
    for (auto& entry : *cooks_) {
        auto* cook = as<CookingItem>(entry);
        if (cook->getUid() == uid) return cook;
    }
    return nullptr;
}

CookingItem* CookManager::findCookOf(int recipeId) const
{
    auto found =
        std::ranges::find(*cooks_, recipeId, [](auto& cook) { return as<CookingItem>(cook)->getID(); });
    return found == cooks_->end() ? nullptr : as<CookingItem>(*found);
}

void CookManager::addCook(int64_t uid, const ReceiptItem* recipe, int64_t start, int64_t end)
{
    auto cook = recipe->getCookingInfo();
    // The new item starts with the uid and times of the recipe's record, so all three are replaced
    // by the dish's own.
    cook->setUid(uid);
    cook->setStartTime(start);
    cook->setEndTime(end);
    cooks_->add(cook);
}

// The server's reply may come after a rebuild that has already listed this dish.
void CookManager::startCooking(int64_t uid, const std::string& recipeId, int64_t start, int64_t end)
{
    auto* recipe = findReceipt(toInt(recipeId));
    auto* listed = findCook(uid);
    if (!recipe || (listed && listed->getID() == recipe->getID())) return;
    addCook(uid, recipe, start, end);
    // Each text holds an id and an amount: "31|4" takes 4 of object 31 from the inventory. For a
    // dish that was already listed, the method has returned before this.
    for (auto& food : split(recipe->getFoodList(), 2)) {
        auto used = MapObj::mapObjWithID(toInt(food->textAt(0)));
        if (!used) continue;
        used->setAmount(toInt(food->textAt(1)));
        dataManager()->usingItemInInven(used);
    }
}

void CookManager::completeCook(int64_t uid)
{
    cooks_->remove(findCook(uid));
    setVillagerStateToFree(uid);
    uiManager()->refreshCookbutton();
}

void CookManager::sortByPostIDCooking(Array* cooks) const
{
    if (!cooks) return;
    // The time is read once, so that no dish changes its state in the middle of the sort. Done
    // minus Cooking is 2 - 1 = 1, which puts the finished dish first; within one state the lower
    // sort index comes first.
    cooks->insertionSort([now = serverTime()](Object* a, Object* b) {
        auto *first = as<CookingItem>(a), *second = as<CookingItem>(b);
        if (!first || !second) return false;
        int ahead = first->getState(now) - second->getState(now);
        return ahead ? ahead > 0 : first->getSortIndex() < second->getSortIndex();
    });
}

int CookManager::getCurrentState() const
{
    int state = CookingItem::Waiting;
    for (auto& cook : *cooks_) {
        state = std::max<int>(state, as<CookingItem>(cook)->getState(serverTime()));
    }
    return state;
}

// Done is the highest state, so one finished dish is enough. Without dishes the state is Waiting.
bool CookManager::hasCompleteCook() const { return getCurrentState() == CookingItem::Done; }
