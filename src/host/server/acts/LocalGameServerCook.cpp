/*
 * Takes a dish from buying its recipe to collecting its reward, with all state kept in the
 * account. A recipe must be learnt through buyRecipe before requestCook accepts it; requestCook
 * then uses up ingredients from the inventory, which buyStuff can fill, and ties villagers to the
 * dish. The uid sent with that request links the dish to its helpers and is the key by which
 * instantCook and completecook find it. instantCook is optional and only brings the end forward,
 * while completecook pays out, frees the helpers and advances the recipe. Handlers answer unknown
 * for a request that doesn't fit the state, and cantPay when something needed isn't available.
 */
#include <algorithm>

#include "data/codes/CookCodes.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/Util.h"
#include "engine/core/Clock.h"
#include "host/server/LocalGameServer.h"

// The restaurant. "userCookInfo" is kept in the form in which it is sent: "cook" and "recipe" are lists of
// texts, and "villager" lists the villagers who help with each dish.

namespace {

constexpr const char *kCooking = "1", *kDone = "3";  // values of the field CookAction

// Returns the account's own list, not a copy, so adding, replacing or removing through the pointer
// changes the account directly.
Array* kitchen(LocalAccount& account, const char* key)
{
    return LocalAccount::list(account.part("userCookInfo"), key);
}

// The table's row for the recipe's current step; null when the player hasn't learnt the recipe.
Ref<Dictionary> stepOf(LocalAccount& account, const std::string& recipe)
{
    auto* known = kitchen(account, "recipe");
    auto fields = Util::DodelimiterValue(known->textAt(indexOfId(known, recipe)));
    Ref<Dictionary> steps = dataManager()->getReceiptUpgradeInfo();
    // The step comes from the player's own entry "id|step|count": with "204|2|7", the row of
    // recipe 204 whose step is "2" is returned. Prices, rewards and the count needed to advance
    // are all read from this row.
    return findRecord(steps ? steps->array(recipe) : nullptr, "step", fields->textAt(RecipeStep));
}

Ref<Array> fieldsOf(const Dictionary& parameters)
{
    auto* entry = firstObject(parameters);
    return Util::DodelimiterValue(entry ? entry->text("objData") : "");
}

// Buys one ingredient.
LocalReply buyStuff(LocalAccount& account, const Dictionary& parameters)
{
    auto* wanted = parameters.dictionary("obj");
    Ref<MapObj> stuff = wanted ? dataManager()->getObjectInfoByID(wanted->integer("objSeq")) : nullptr;
    bool cash = wanted && wanted->text("ordTp") == "C";
    // The price is checked in the chosen currency, so an ingredient priced only in gold can't be
    // had for nothing by asking to pay in cash.
    if (!stuff || !stuff->isProduct() || (cash ? stuff->getBuy_hardcash() : stuff->getBuy_gamecash()) < 1)
        return LocalReply::unknown();
    if (!account.buy(stuff, cash ? "C" : "G")) return LocalReply::cantPay();
    account.put("inven", stuff->getObjID(), 1);
    auto user = account.purse();
    // Read after the purchase was added, so the reply carries the new total, not the amount
    // bought: with 12 held before, it ends in 13.
    int now = account.count("inven", stuff->getObjID());
    user->set("inven", listOf({formatText("%d|0|%d", stuff->getObjID(), now)}));
    return LocalReply::success(record({{"userInfo", user}}));
}

LocalReply recipeReply(const std::string& text)
{
    return LocalReply::success(record({{"userCookInfo", record({{"recipe", listOf({text})}})}}));
}

LocalReply buyRecipe(LocalAccount& account, const Dictionary& parameters)
{
    auto* wanted = parameters.dictionary("obj");
    std::string id = wanted ? wanted->text("objSeq") : "";
    Ref<MapObj> recipe = dataManager()->getObjectInfoByID(toInt(id));
    Array* known = kitchen(account, "recipe");
    // A known recipe is refused before any payment. A second entry with the same id would also
    // leave two progress counts, of which the lookups by id use one.
    if (!recipe || recipe->getObjType() != otRecipe || indexOfId(known, id) >= 0)
        return LocalReply::unknown();
    if (!account.buy(recipe, wanted->text("ordTp") == "C" ? "C" : "G")) return LocalReply::cantPay();
    const std::string learnt = id + "|1|0";  // at step 1, never cooked
    known->add(learnt);
    return recipeReply(learnt);
}

// Whether these villagers can cook the dish: enough of them, all living in the town, none listed twice, and
// none busy with another dish.
bool areFree(LocalAccount& account, const std::string& recipe, const Array* cooks)
{
    std::set<std::string> free;
    for (auto& villager : all<Dictionary>(account.list("villagerInfo")))
        free.insert(villager->text("villager"));
    // An entry is "uid|villager|recipe", so field 1 names the helper who is busy.
    for (auto& busy : all<String>(kitchen(account, "villager")))
        free.erase(Util::DodelimiterValue(busy->get())->textAt(1));
    const auto named = all<String>(cooks);
    const Ref<Dictionary> conditions = dataManager()->getReceiptRequireInfo();
    const Dictionary* row = conditions ? conditions->dictionary(recipe) : nullptr;
    // Each name is erased as it is checked. In a list of A, B, A the second A erases nothing, so
    // the whole list fails. A recipe without a row of conditions needs no helpers.
    return std::ssize(named) >= (row ? row->integer("villagernum") : 0) &&
           std::ranges::all_of(named, [&](auto& cook) { return free.erase(cook->get()) == 1; });
}

// "uid|recipe|action|start|end"
LocalReply requestCook(LocalAccount& account, const Dictionary& parameters)
{
    auto sent = fieldsOf(parameters);
    std::string uid = sent->textAt(CookUid), id = sent->textAt(CookRecipe);
    Ref<MapObj> recipe = dataManager()->getObjectInfoByID(toInt(id));
    Array* cooks = kitchen(account, "cook");
    // The uid must be new, because later acts find the dish by it and completecook releases all
    // helpers entered under it.
    if (!recipe || !stepOf(account, id) || indexOfId(cooks, uid) >= 0) return LocalReply::unknown();
    const Array* helpers = firstObject(parameters)->array("villager");
    if (!areFree(account, id, helpers)) return LocalReply::cantPay();
    for (auto& food : all<String>(recipe->getFoodList())) {
        auto fields = Util::DodelimiterValue(food->get());
        if (!account.take("inven", toInt(fields->textAt(0)), toInt(fields->textAt(1)))) {
            return LocalReply::cantPay();
        }
    }
    // The game knows the server's time only to the second, and ignores a dish that starts later than that.
    const int64_t now = Clock::milliseconds(),
                  start = std::clamp(toInt64(sent->textAt(CookStart)), now - 1000, now);
    // The growth time is in seconds and is widened before multiplying, as an int would overflow
    // above 2,147,483 seconds. If now is 50,000 and the game sent 20,000, start becomes 49,000,
    // and a 60-second recipe ends at 109,000.
    const int64_t end = start + int64_t(recipe->getTime_growth()) * 1000;
    std::string cook = formatText("%s|%s|%s|%lld|%lld", uid, id, kCooking, start, end);
    cooks->add(cook);
    for (auto& helper : all<String>(helpers)) {
        kitchen(account, "villager")->add(formatText("%s|%s|%s", uid, helper->get(), id));
    }
    return LocalReply::success(record({{"obj", listOf({cook})}}));
}

// Finishes a dish at once, for the price of the recipe's step.
LocalReply instantCook(LocalAccount& account, const Dictionary& parameters)
{
    Array* cooks = kitchen(account, "cook");
    int index = indexOfId(cooks, fieldsOf(parameters)->textAt(CookUid));
    auto cook = Util::DodelimiterValue(cooks->textAt(index));
    auto step = stepOf(account, cook->textAt(CookRecipe));
    // A dish already marked as done is refused, so the player can't pay for it twice.
    if (index < 0 || !step || cook->textAt(CookAction) == kDone) return LocalReply::unknown();
    if (!account.pay("C", step->integer("cookprice"))) return LocalReply::cantPay();
    std::string start = cook->textAt(CookStart);
    // The end is set to the start, which has already passed, so completecook's time check lets the
    // dish through. The helpers stay busy until then.
    std::string done =
        formatText("%s|%s|%s|%s|%s", cook->textAt(CookUid), cook->textAt(CookRecipe), kDone, start, start);
    cooks->replace(index, text(done));
    return LocalReply::success(record({{"obj", listOf({done})}}));
}

LocalReply completecook(LocalAccount& account, const Dictionary& parameters)
{
    Array* cooks = kitchen(account, "cook");
    std::string uid = fieldsOf(parameters)->textAt(CookUid);
    int index = indexOfId(cooks, uid);
    auto cook = Util::DodelimiterValue(cooks->textAt(index));
    std::string id = cook->textAt(CookRecipe);
    auto step = stepOf(account, id);
    // Readiness is judged by the end time alone. The action field isn't consulted, so a dish that
    // simply ran its time needs no change to kDone first.
    if (index < 0 || !step || toInt64(cook->textAt(CookEnd)) > Clock::milliseconds())
        return LocalReply::unknown();
    // The dish is removed before the reward is given, so a repeated request with this uid finds
    // nothing to collect.
    cooks->removeAt(index);
    Array* helpers = kitchen(account, "villager");
    while (indexOfId(helpers, uid) >= 0) helpers->removeAt(indexOfId(helpers, uid));

    // The reward is that of the step the recipe has now, before this dish is counted. The buff
    // raises the gold but not the experience.
    int gold = step->integer("getgold");
    account.give("G", account.withBuff(gold, kBuffSaleGold));
    account.give("E", step->integer("getexp"));
    Array* known = kitchen(account, "recipe");
    int place = indexOfId(known, id);
    auto recipe = Util::DodelimiterValue(known->textAt(place));
    int number = toInt(recipe->textAt(RecipeStep)), count = toInt(recipe->textAt(RecipeCount)) + 1;
    auto steps = dataManager()->getReceiptUpgradeInfo();
    bool more = findRecord(steps->array(id), "step", std::to_string(number + 1)) != nullptr;
    // The count runs on across steps, so cookcount is compared with the total ever cooked. With
    // cookcount 10, a recipe at step 1 with 9 dishes becomes "id|2|10". At the last step there is
    // no next row, so the step stays and only the count grows; a step without a row would make
    // stepOf fail and block the recipe.
    if (count >= step->integer("cookcount") && more) ++number;
    std::string now = formatText("%s|%d|%d", id, number, count);
    known->replace(place, text(now));
    return recipeReply(now);
}

}  // namespace

void writeKitchen(LocalAccount& account, Dictionary& data)
{
    // The results are ignored; the calls are there so that all three lists exist before the copy
    // is made.
    for (const char* key : {"cook", "recipe", "villager"}) kitchen(account, key);
    // A deep copy keeps the data being sent separate from the account, whose lists the handlers go
    // on changing in place.
    data.set("userCookInfo", account.part("userCookInfo")->deepCopy());
}

void addCookActs(LocalActs& acts)
{
    acts["buyStuff"] = buyStuff;
    acts["buyRecipe"] = buyRecipe;
    acts["requestCook"] = requestCook;
    acts["instantCook"] = instantCook;
    acts["completecook"] = completecook;
}
