/*
 * Keeps track of which villager is busy with which dish. A new dish takes free villagers by
 * number, a dish from the server's lists takes them by id, and both note the dish's uid, by which
 * setVillagerStateToFree later releases them. busy and cook are changed together.
 */
#include "restaurant/model/CookManager.h"

// Stores the villagers of the town as cooks, in their order.

void CookManager::setVillagerData(const Array* villagers)
{
    // Everybody is free after this, so the dishes have to be read again to make their helpers
    // busy.
    villagers_.clear();
    for (int i = 0; villagers && i < villagers->count(); ++i) {
        std::string id = villagers->textAt(i);
        if (toInt(id) > 0) villagers_.push_back({0, id, false});
    }
}

void CookManager::addNewVillager(const std::string& villager)
{
    if (toInt(villager) == 0) return;
    villagers_.push_back({0, villager, false});
    updateReceiptRequire();
}

bool CookManager::hasVillager(const std::string& villager) const
{
    return std::ranges::find(villagers_, villager, &CookVillager::id) != villagers_.end();
}

bool CookManager::isCookingVillager(const std::string& villager) const
{
    return std::ranges::any_of(villagers_, [&](auto& each) { return each.busy && each.id == villager; });
}

int CookManager::getFreeVillagerCnt() const
{
    return int(std::ranges::count(villagers_, false, &CookVillager::busy));
}

Ref<Array> CookManager::setVillagerStateToCook(int64_t uid, int count)
{
    // Checked before anyone is taken, so a failure changes nothing. With 3 free villagers, a count
    // of 4 gives null, and a count of 2 takes the first two free ones in the list.
    if (getFreeVillagerCnt() < count) return nullptr;
    auto taken = make<Array>();
    for (auto& villager : villagers_) {
        if (taken->count() >= count) break;
        if (villager.busy) continue;
        villager.busy = true;
        villager.cook = uid;
        taken->add(villager.id);
    }
    return taken;
}

void CookManager::setVillagerStateToCook(const Array* villagers, int64_t uid)
{
    for (int i = 0; villagers && i < villagers->count(); ++i) {
        std::string id = villagers->textAt(i);
        // An id that matches no free villager is skipped, so the dish may get fewer helpers than
        // the list names.
        auto free = std::ranges::find_if(villagers_, [&](auto& each) { return !each.busy && each.id == id; });
        if (free == villagers_.end()) continue;
        free->busy = true;
        free->cook = uid;
    }
}

void CookManager::setVillagerStateToFree(int64_t uid)
{
    for (auto& villager : villagers_) {
        if (villager.busy && villager.cook == uid) villager = {0, villager.id, false};
    }
}

Ref<Array> CookManager::getcookVillager(int64_t uid) const
{
    auto cooks = make<Array>();
    for (auto& villager : villagers_) {
        // A free villager has 0 as cook, so without the test of busy a uid of 0 would match
        // everyone who is free.
        if (villager.busy && villager.cook == uid) cooks->add(villager.id);
    }
    return cooks;
}
