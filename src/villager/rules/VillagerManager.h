#pragma once

#include "data/Prelude.h"

class MapObj;
class TownFieldLayer;
class Villager;

// Which villagers live in the town, and what they want.
class VillagerManager : public Object {
public:
    static VillagerManager* shareInstance() { return single<VillagerManager>(); }

    // --- Who comes to the town
    void initTownVillagersAppearInfo();
    void addTownVillagersAppearInfo(MapObj* placed);
    void removeTownVillagersAppearInfo(MapObj* removed);
    bool checkInstantMessage_NewVillager();
    std::string takeNewVillager();  // whose welcome is due, once; else empty
    void initCurrentAppearVillagerInfo();
    void resetCurrentAppearVillagerIDList();
    Array* getCurrentVillagerIDList() const;
    void showVillagers(Array* ids);
    void makeSocilVilList();

    // --- What they want today
    bool needsActionList() const;
    void vilActListMake();
    void onBadVillager();
    void checkObjectAmount(int objectId);

    // --- On the field
    bool skipCreateVillager() const;
    void createVillager(const std::string& id, Point tile, TownFieldLayer* field);
    void dropVillager(const std::string& id, Point tile, TownFieldLayer* field);
    void removeVillager(Villager* villager);
    void removeAllVillager();
    void villagerCollision(Villager* villager, TownFieldLayer* field);
    void resetSocialPanels();
};
