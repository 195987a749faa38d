#include "villager/rules/VillagerManager.h"

void VillagerManager::initTownVillagersAppearInfo() { NOT_BUILT(); }
void VillagerManager::addTownVillagersAppearInfo(MapObj*) { NOT_BUILT(); }
void VillagerManager::removeTownVillagersAppearInfo(MapObj*) { NOT_BUILT(); }
void VillagerManager::initCurrentAppearVillagerInfo() { NOT_BUILT(); }
void VillagerManager::resetCurrentAppearVillagerIDList() { NOT_BUILT(); }
void VillagerManager::showVillagers(Array*) { NOT_BUILT(); }
void VillagerManager::makeSocilVilList() { NOT_BUILT(); }
void VillagerManager::vilActListMake() { NOT_BUILT(); }
void VillagerManager::onBadVillager() { NOT_BUILT(); }
void VillagerManager::checkObjectAmount(int) { NOT_BUILT(); }
void VillagerManager::createVillager(const std::string&, Point, TownFieldLayer*) { NOT_BUILT(); }
void VillagerManager::dropVillager(const std::string&, Point, TownFieldLayer*) { NOT_BUILT(); }
void VillagerManager::removeVillager(Villager*) { NOT_BUILT(); }
void VillagerManager::removeAllVillager() { NOT_BUILT(); }
void VillagerManager::villagerCollision(Villager*, TownFieldLayer*) { NOT_BUILT(); }
void VillagerManager::resetSocialPanels() { NOT_BUILT(); }

bool VillagerManager::checkInstantMessage_NewVillager()
{
    NOT_BUILT();
    return {};
}

std::string VillagerManager::takeNewVillager()
{
    NOT_BUILT();
    return {};
}

Array* VillagerManager::getCurrentVillagerIDList() const
{
    NOT_BUILT();
    return {};
}

bool VillagerManager::needsActionList() const
{
    NOT_BUILT();
    return {};
}

bool VillagerManager::skipCreateVillager() const
{
    NOT_BUILT();
    return {};
}
