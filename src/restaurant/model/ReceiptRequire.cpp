/*
 * Holds the conditions for learning a recipe: the setters fill them in, updateRequire() compares
 * them with the kitchen, and isMet() reads the stored results, so it's up to date only after an
 * update.
 */
#include "restaurant/model/ReceiptRequire.h"

#include "restaurant/model/CookManager.h"

void ReceiptRequire::setReceiptRequire(const String* recipe, int step, const String* description)
{
    if (!recipe || !description) return;
    receipt_ = {recipe->get(), description->get()};
    step_ = step;
}

void ReceiptRequire::setVillagerRequire(const String* villager, const String* description, int slot)
{
    if (!villager || !description || slot < 0 || slot >= int(villagers_.size())) return;
    villagers_[size_t(slot)] = {villager->get(), description->get()};
}

void ReceiptRequire::updateRequire()
{
    auto* kitchen = cookManager();
    // An id of "0" or a step below 1 asks for nothing, and the condition counts as met.
    bool asksRecipe = toInt(receipt_.id) != 0 && step_ > 0;
    receipt_.met = !asksRecipe || kitchen->hasReceipt(receipt_.id, step_);
    for (auto& villager : villagers_) villager.met = villager.id.empty() || kitchen->hasVillager(villager.id);
}

bool ReceiptRequire::isMet() const
{
    return receipt_.met && std::ranges::all_of(villagers_, &Condition::met);
}
