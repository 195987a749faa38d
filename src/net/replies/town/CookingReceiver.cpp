/*
 * Applies restaurant replies: bought ingredients and recipes, and dishes started, finished early
 * or collected. setResult stores the player's counters and level first, then calls the one method
 * that the table pairs with the act. Lists arrive as delimited texts, which are split into fields
 * and checked for length before use. The cooking manager and the store change before the windows
 * are refreshed, and the base class gets the reply at the end.
 */
#include "net/replies/town/CookingReceiver.h"

#include "data/codes/CookCodes.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "data/util/Util.h"
#include "engine/core/CallIf.h"
#include "net/replies/Reply.h"
#include "restaurant/model/CookManager.h"
#include "restaurant/model/CookingItem.h"
#include "restaurant/model/ReceiptItem.h"
#include "restaurant/windows/CookingView.h"
#include "ui/screens/UIManager.h"

namespace {

// The fields of an "inven" text.
enum Stock { StockId, StockStep, StockAmount, StockFields };

}  // namespace

void CookingReceiver::setResult(const Dictionary* reply)
{
    constexpr std::pair<const char*, void (CookingReceiver::*)()> kActs[] = {
        {"buyStuff", &CookingReceiver::buyStuff},         {"buyRecipe", &CookingReceiver::buyRecipe},
        {"requestCook", &CookingReceiver::requestCook},   {"instantCook", &CookingReceiver::instantCook},
        {"completecook", &CookingReceiver::completecook},
    };
    if (parseResult(reply)) {
        commoncooking();
        // An act without an entry gets only the common update.
        for (auto& [act, apply] : kActs) {
            if (getAct() == act) (this->*apply)();
        }
    } else if (getAct() == "requestCook") {
        callIf(uiManager()->getCookingView(), &CookingView::SaveCurrentPoz);
        uiManager()->refreshRecipe();
    }
    // Cleared on success and failure alike; otherwise a failed request would leave the flag set.
    dataManager()->setIsCookingAni(false);
    // The screen is unlocked whether the dish was collected or not, so an error can't leave it
    // locked.
    if (getAct() == "completecook") callIf(uiManager()->getCookingView(), &CookingView::unLockScreen);
    BaseReceiver::setResult(reply);
}

void CookingReceiver::commoncooking()
{
    auto* userInfo = data()->dictionary("userInfo");
    if (!userInfo) return;
    // The counters are stored only in the player's own town, the level in any town.
    if (dataManager()->isMyTown()) reply::storeAllCounters(userInfo);
    reply::storeLevel(userInfo);
}

void CookingReceiver::buyStuff()
{
    auto* store = dataManager();
    auto* userInfo = data()->dictionary("userInfo");
    for (auto& entry : all<String>(userInfo ? userInfo->array("inven") : nullptr)) {
        auto fields = Util::DodelimiterValue(entry->get());
        int amount = toInt(fields->textAt(StockAmount));
        // Skips a text with fewer than three fields or an amount of 0 or less. The fields 12, 0, 5
        // mean object 12 at step 0 with an amount of 5.
        if (fields->count() < StockFields || amount <= 0) continue;
        int id = toInt(fields->textAt(StockId));
        Ref<MapObj> known = store->getInvenData(id);
        // An object already in the inventory is updated in place; otherwise a record is obtained
        // for its id, and an unknown id is skipped.
        Ref<MapObj> stock = known ? known : reply::objectOf(id);
        if (!stock) continue;
        stock->setInstall_type(fromInventory);
        stock->setAmount(amount);
        stock->setUserUpgradeStep(toInt(fields->textAt(StockStep)));
        // A known object already got its amount from setAmount, so 0 is added. Passing the amount
        // again would count it twice.
        store->addItemToInven(stock, known ? 0 : amount);
    }
    uiManager()->refreshDoCooking();
}

void CookingReceiver::buyRecipe()
{
    updateRecipes(true);
    auto* screens = uiManager();
    // While the padlock is on the screen, the recipes aren't redrawn from here.
    if (!screens->IsIncludeChild(CookTag::kPadlock)) screens->refreshRecipe();
}

void CookingReceiver::updateRecipes(bool open)
{
    auto* cooking = data()->dictionary("userCookInfo");
    for (auto& entry : all<String>(cooking ? cooking->array("recipe") : nullptr)) {
        auto fields = Util::DodelimiterValue(entry->get());
        if (fields->count() < RecipeFields) continue;
        for (auto& recipe : all<ReceiptItem>(cookManager()->getReceiptList())) {
            if (recipe->getID() != toInt(fields->textAt(RecipeId))) continue;
            // Only a purchase opens a recipe. After collecting a dish, just the count and the step
            // are updated.
            if (open) recipe->setIsOpen(true);
            recipe->setCookCount(toInt(fields->textAt(RecipeCount)));
            recipe->setUpgradeStep(toInt(fields->textAt(RecipeStep)));
        }
    }
}

void CookingReceiver::requestCook()
{
    auto* screens = uiManager();
    auto* dishes = data()->array("obj");
    auto dish = Util::DodelimiterValue(dishes ? dishes->textAt(0) : "");
    // Without a complete dish in the reply nothing can be cooked, so the villager reserved under
    // cookUid_ is released.
    if (dish->count() < CookFields)
        cookManager()->setVillagerStateToFree(cookUid_);
    else
        cookManager()->startCooking(wholeNumber(dish->textAt(CookUid)), dish->textAt(CookRecipe),
                                    wholeNumber(dish->textAt(CookStart)), wholeNumber(dish->textAt(CookEnd)));
    // The position must be saved before refreshRecipe rebuilds the list.
    callIf(screens->getCookingView(), &CookingView::SaveCurrentPoz);
    screens->closeDoCooking();
    screens->refreshRecipe();
}

void CookingReceiver::instantCook()
{
    auto* screens = uiManager();
    auto* dishes = data()->array("obj");
    if (!dishes || !dishes->at<String>(0)) return;
    auto dish = Util::DodelimiterValue(dishes->textAt(0));
    for (auto& cook : all<CookingItem>(cookManager()->getCookingList())) {
        if (dish->count() > CookRecipe && cook->getID() == toInt(dish->textAt(CookRecipe))) {
            // Equal times leave no cooking time: a dish from 1000 to 1600 now ends at 1000.
            cook->setEndTime(cook->getStartTime());
            // Dishes are matched by recipe, so the loop stops at the first one; going on would
            // finish other dishes of the same recipe too.
            break;
        }
    }
    callIf(screens->getCookingView(), &CookingView::DoSelectedTabButton, CookTab::kDishes);
    screens->refreshRecipe();
}

void CookingReceiver::completecook()
{
    auto* screens = uiManager();
    auto* userInfo = data()->dictionary("userInfo");
    // Without a "popup" the dish is collected and the recipes are redrawn at once.
    if (!userInfo || !userInfo->has("popup")) {
        collectDish();
        screens->refreshRecipe();
        return;
    }
    auto* sale = userInfo->dictionary("popup");
    dataManager()->setLvUpSaleData(sale);
    // "popup" may be present without being a dictionary. The sale is then null and the cooking
    // window stays open.
    if (sale) screens->closeCookingView();
    collectDish();
}

void CookingReceiver::collectDish()
{
    // Recipe counts are updated before the dish is completed.
    updateRecipes(false);
    cookManager()->completeCook(cookUid_);
}
