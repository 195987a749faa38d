#pragma once

#include "data/Prelude.h"

class Villager;

// Which villagers live in the town, and what they want.
class VillagerManager : public Object {
public:
    static VillagerManager* shareInstance() { return single<VillagerManager>(); }
    void checkObjectAmount(int /*objectId*/) { NOT_BUILT(); }
    void initCurrentAppearVillagerInfo() { NOT_BUILT(); }
    void makeSocilVilList() { NOT_BUILT(); }
    void showVillagers(Array* /*ids*/) { NOT_BUILT(); }
    void removeAllVillager() { NOT_BUILT(); }
    void villagerCollision(Villager* /*villager*/) { NOT_BUILT(); }
};
