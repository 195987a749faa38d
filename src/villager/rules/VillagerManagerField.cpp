/*
 * Puts villagers on the field, decides what each one carries there, and takes them off again.
 * Every arrival goes through addVillager, which places the villager, hands out a gift, wish or
 * heart according to whose town is shown, and enters the villager in walking_. That list is what
 * the later calls work on: sorting out equal depths, refreshing panels and removing villagers.
 */
#include "data/store/DataManager.h"
#include "town/layers/TownFieldLayer.h"
#include "ui/screens/UIManager.h"
#include "villager/rules/VillagerManager.h"
#include "villager/walking/Villager.h"

namespace {

void takeTouches(Villager* villager, const Dictionary* record)
{
    villager->setSocialMode(true);
    villager->setSocialNowCount(toInt(DataManager::getSocialVilCount(record)));
    villager->setSocialRewardType(DataManager::getSocialVilRewardType(record));
    villager->setSocialRewardCnt(toInt(DataManager::getSocialVilRewardCount(record)));
}

}  // namespace

// ---------------------------------------------------------------- Coming

void VillagerManager::createVillager(const std::string& id, Point tile, TownFieldLayer* field)
{
    Villager* villager = addVillager(id, tile, field);
    if (!villager) return;
    // In a neighbour's town the villager starts with waiting(), which only delays the first walk
    // by 10 to 39 seconds; elsewhere the villager sets off at once.
    bool onlyStands = !uiManager()->getIsMyTown() && uiManager()->getMenuMode() == MenuMode::kNeighbourTown;
    onlyStands ? villager->waiting() : villager->walk();
}

void VillagerManager::dropVillager(const std::string& id, Point tile, TownFieldLayer* field)
{
    if (Villager* villager = addVillager(id, tile, field)) villager->waiting();
}

// Returns null when the villager's pictures are missing.
Villager* VillagerManager::addVillager(const std::string& id, Point tile, TownFieldLayer* field)
{
    auto villager = make<Villager>(id, tile);
    // A villager without pictures has put no shadow or marker on the field yet, so leaving here
    // needs no tidying up.
    if (!villager->isParseOK()) return nullptr;
    field->addChild(villager);
    if (uiManager()->getIsMyTown())
        giveTaskAtHome(villager);
    else if (uiManager()->getMenuMode() != MenuMode::kNeighbourTown)
        giveHeart(villager);
    field->villagerZOrder(villager);
    walking_.push_back(villager);
    return villager;
}

// A visitor's gift is shown before the villager's own wish.
void VillagerManager::giveTaskAtHome(Villager* villager)
{
    if (Dictionary* record = recordOf(villager->getVillagerId()); DataManager::getSocialVil(record)) {
        takeTouches(villager, record);
        // The visitor's data is set before the panel is shown, the opposite of the order in
        // giveHeart.
        villager->setSocialURL(DataManager::getSocialVilUrl(record));
        villager->setSocialFLv(DataManager::getSocialVilLv(record));
        villager->setSocialFUid(DataManager::getSocialVilFuid(record));
        villager->showSocialPanel();
    } else if (Ref<Dictionary> action = villagerActionResult(villager->getVillagerId())) {
        villager->setVilActIndex(day_.actionIndex);
        villager->setVillagerActInfo(action);
        villager->setVillagerAction();
    }
    // Stands outside the choice above, so a villager with a gift or a wish gets the rain too.
    if (day_.badVillagersPresent) villager->setBadVillagerAction();
}

void VillagerManager::giveHeart(Villager* villager)
{
    const std::string& id = villager->getVillagerId();
    if (!hasId(social_, id) || hasId(touched_, id)) return;
    villager->showSocialPanel();  // called before the touches are set, because a visitor sees no gauge
    takeTouches(villager, recordOf(id));
}

// ---------------------------------------------------------------- Going

void VillagerManager::removeVillager(Villager* villager)
{
    // The reference keeps the villager alive after the list has let go, which matters because
    // doRemoveVillager passes the very object it runs on.
    Ref<Villager> leaving = villager;
    std::erase(walking_, leaving);
    if (leaving) leaving->removeVillager();
}

void VillagerManager::removeAllVillager()
{
    for (auto& villager : std::vector(walking_)) villager->removeVillager();
    uiManager()->setIsVilDropIng(false);  // a villager who was falling will never land
    reset();
}

void VillagerManager::reset()
{
    // Only forgets the villagers. Those still on the field stay there, so removeAllVillager takes
    // them off first.
    day_.done = 0;
    walking_.clear();
}

// ---------------------------------------------------------------- While they walk

void VillagerManager::villagerCollision(Villager* villager, TownFieldLayer* field)
{
    auto reach = [](const Node* node) { return node->getPosition().x + node->getPosition().y; };
    int z = villager->getZOrder();
    // Among villagers of equal depth, the one with the larger x + y goes behind. At depth 20, a
    // villager at (100, 50) has 150 against 130 for one at (90, 40), and drops to 19. The next
    // villagers in the list are then compared with 19.
    for (auto& other : walking_) {
        if (other->getZOrder() != z || other->isEditMode()) continue;
        if (other->getVillagerId() != villager->getVillagerId()) z += reach(villager) > reach(other) ? -1 : 1;
    }
    villager->setDepth(field, z);
}

void VillagerManager::resetSocialPanels()
{
    for (auto& villager : walking_) villager->resetSocialPanel();
}

void VillagerManager::checkObjectAmount(int objectId)
{
    for (auto& villager : walking_) {
        if (villager->getActionType() == ActType::kRequest) villager->checkObjectAmount(objectId);
    }
}
