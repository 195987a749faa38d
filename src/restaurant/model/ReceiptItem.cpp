/*
 * Puts a recipe together from its catalogue record, the player's progress, the flags, the table of
 * steps and the conditions. The constructor fills steps_ and require_; the getters for experience,
 * gold and price then look up the entry of the current step. A recipe is also the template for its
 * dishes, which getCookingInfo creates.
 */
#include "restaurant/model/ReceiptItem.h"

#include "data/records/Buff.h"
#include "data/records/VilBuffData.h"
#include "data/store/DataManager.h"
#include "data/text/StringTable.h"
#include "restaurant/model/CookingItem.h"

ReceiptItem::ReceiptItem(const MapObj* recipe, int cookCount, int badge, int town, const Array* steps,
                         const Dictionary* conditions)
    : Dish(recipe)
{
    if (getUpgradeStep() == 0) setUpgradeStep(1);
    // A count of 0 also opens the recipe; a negative one means that there is no progress.
    if (cookCount >= 0) {
        setCookCount(cookCount);
        setIsOpen(true);
    }
    if (badge >= 0 && town >= 0) {
        setBadgeType(badge);
        setTownIndex(town);
        setIsShow(true);
    }
    readSteps(steps);
    if (conditions) readConditions(conditions);
}

void ReceiptItem::readSteps(const Array* steps)
{
    constexpr const char* kKeys[] = {"step", "cookcount", "getexp", "getgold", "cookprice"};
    for (int i = 0; steps && i < steps->count(); ++i) {
        auto* step = steps->at<Dictionary>(i);
        // A row that lacks one of the keys is skipped as a whole, and its step then has no entry.
        if (!step || !std::ranges::all_of(kKeys, [&](auto* key) { return step->has(key); })) continue;
        steps_->set(step->integer("step"),
                    make<ReceiptUpgrade>(step->integer("cookcount"), step->integer("getexp"),
                                         step->integer("getgold"), step->integer("cookprice")));
    }
}

void ReceiptItem::readConditions(const Dictionary* conditions)
{
    std::string description = languageColumn("desc", dataManager()->getLanguage());
    setVillagerCount(conditions->integer("villagernum"));
    if (conditions->has("upgradestep")) {
        require_->setReceiptRequire(conditions->get<String>("id"), conditions->integer("upgradestep"),
                                    conditions->get<String>(description));
    }
    auto* villagers = conditions->array("villagers");
    for (int i = 0; villagers && i < villagers->count(); ++i) {
        // i is the villager's place in the list, which stays the same when an empty row before it
        // is skipped.
        if (auto* villager = villagers->at<Dictionary>(i))
            require_->setVillagerRequire(villager->get<String>("id"), villager->get<String>(description), i);
    }
}

Ref<Array> ReceiptItem::getUniqueFoodInfo() const
{
    auto sold = make<Array>();
    for (auto& id : *getFoodInfo()) {
        auto food = dataManager()->getObjectInfoByID(toInt(textOf(id)));
        if (food && (food->getBuy_gamecash() > 0 || food->getBuy_hardcash() > 0)) sold->add(food);
    }
    return sold;
}

int ReceiptItem::getUpgradeNedCount(int step) const
{
    auto* upgrade = getupgraderecipeStep(step);
    return upgrade ? upgrade->getCookCount() : 0;
}

// When a step's count is reached, the progress is already that of the following step, even before the server
// has raised the recipe's step.
std::optional<ReceiptItem::Progress> ReceiptItem::getStepProgress() const
{
    const int step = getUpgradeStep();
    if (step >= kLastStep) return {};
    // The counts in the table are totals from the first dish on, so the previous step's count is
    // taken off. If step 1 needs 10 and step 2 needs 30, a recipe at step 2 with 15 dishes has
    // done 5 of 20.
    const int before = step <= 1 ? 0 : getUpgradeNedCount(step - 1), goal = getUpgradeNedCount(step);
    const Progress progress{boundedDifference(std::max(getCookCount(), 0), before),
                            boundedDifference(goal, before)};
    if (progress.done != progress.needed) return progress;
    // With 30 dishes that recipe has done 20 of 20, so the next span is used: if step 3 needs 60,
    // the result is 0 of 30.
    const int span = boundedDifference(getUpgradeNedCount(step + 1), goal);
    if (span == 0 && step >= 2) return {};
    return Progress{0, span};
}

int ReceiptItem::getCompleteEXP() const
{
    auto* upgrade = getupgraderecipeStep(getUpgradeStep());
    // -1 means that the step has no entry, which keeps it apart from a reward of 0.
    return upgrade ? upgrade->getExp() : -1;
}

int ReceiptItem::getCompleteGold() const
{
    auto* upgrade = getupgraderecipeStep(getUpgradeStep());
    return upgrade ? withBuff(upgrade->getGold(), kBuffSaleGold) : -1;
}

int ReceiptItem::getCompleteNowPrice() const
{
    auto* upgrade = getupgraderecipeStep(getUpgradeStep());
    return upgrade ? upgrade->getCash() : -1;
}

Ref<CookingItem> ReceiptItem::getCookingInfo() const { return make<CookingItem>(this); }
// The dish made here is dropped after the call, but its villagers stay busy under the uid in the
// returned data. The result is null when too few of them are free.
Ref<Dictionary> ReceiptItem::getObjData() const { return getCookingInfo()->getObjData(); }
