#pragma once

#include "data/util/Field.h"
#include "villager/rules/AppearanceCounts.h"

class MapObj;
class TownFieldLayer;
class Villager;

// Whether the player has met a villager, and has switched this villager on or off.
namespace MetState {
inline constexpr int kUnmet = 1, kOn = 2, kOff = 3;
}

// Knows which villagers live in the shown town, what they want today, and who walks on the field.
class VillagerManager : public Object {
    FIELD(bool, IsVilShowChange, false);

public:
    static constexpr char kGuide[] = "700002";  // Lena, who leads new players through the tutorial

    static VillagerManager* shareInstance() { return single<VillagerManager>(); }
    VillagerManager();
    ~VillagerManager() override;
    void resetVillager();  // clears all data

    // --- The villagers of the town
    void initTownVillagersAppearInfo();
    void addTownVillagersAppearInfo(MapObj* placed);
    void removeTownVillagersAppearInfo(MapObj* removed);
    const AppearanceCounts& getAppearanceCounts() const { return counts_; }
    // Notes who comes for the first time. Returns true when a villager should appear who isn't among the
    // current ids.
    bool DoGetNewAppearVillagerInfo();
    bool checkInstantMessage_NewVillager() { return DoGetNewAppearVillagerInfo(); }
    void letNewVillagersIn();  // moves in who was noted, so that they walk with the others
    // The villager lives in the town from now on, also for the restaurant and the server, and is welcomed.
    void moveIn(const std::string& id);
    void showVillagers(Array* ids);  // the same without the server and the welcome
    void initCurrentAppearVillagerInfo();
    void resetCurrentAppearVillagerIDList();
    Ref<Array> getAppearVillagerIDList();
    Array* getCurrentVillagerIDList() const { return currentIds_; }
    bool isAppearVillager(const std::string& id);
    int isVillagerAlbum(const std::string& id) const;  // a MetState
    std::string getVillagerClothSeq(const std::string& id, bool withDefault) const;
    std::string getPictureId(
        // The id in the names of the villager's pictures in the present clothes.
        const std::string& id) const;

    // --- Each of a friend's villagers gives hearts once a visit
    void makeSocilVilList() { touched_.clear(); }
    void addSocialActionVillager(const std::string& id) { touched_.push_back(id); }

    // --- The villagers' wishes of today (VillagerManagerActions.cpp)
    void villagerActCheck();
    bool vilActResetTime() const;
    void vilActReset();
    bool needsActionList() const { return day_.listNeeded; }
    void vilActListMake();
    void vilActSeverList();
    // The villager's action that is on offer, or null.
    Ref<Dictionary> villagerActionResult(const std::string& id);
    // Removes the finished action; returns whether the villager has another one.
    bool checkVilActRemain(int index, Villager* villager);
    void checkSocialAfterAction(const std::string& id, Villager* villager);
    int villagerActionRewardResult(const std::string& rewardCode) const;
    void countActionDone() { ++day_.done; }
    void sendActionResult(Dictionary* action, int answer, int badVillagersLeft, int reward) const;

    // --- Bad villagers (VillagerManagerActions.cpp)
    void onBadVillager() { day_.badVillagerDue = true; }
    int BadVillagerListCount() const { return int(day_.badVillagers.size()); }
    void badVillagerCatchResult(const std::string& id);
    void happyVillager();

    // --- On the field (VillagerManagerField.cpp)
    const std::vector<Ref<Villager>>& getVillagers() const { return walking_; }
    bool skipCreateVillager() const { return !walking_.empty(); }
    void createVillager(const std::string& id, Point tile, TownFieldLayer* field);
    void dropVillager(const std::string& id, Point tile, TownFieldLayer* field);
    void removeVillager(Villager* villager);
    void removeAllVillager();
    void reset();
    void villagerCollision(Villager* villager, TownFieldLayer* field);
    void resetSocialPanels();
    void checkObjectAmount(int objectId);

private:
    static Dictionary* recordOf(const std::string& id);  // the villager's record in the shown town, or null
    void chooseSocialVillagers();
    void initListData();
    void promoteNextAction();
    Villager* addVillager(const std::string& id, Point tile, TownFieldLayer* field);
    void giveTaskAtHome(Villager* villager);
    void giveHeart(Villager* villager);

    struct Day {
        IdList actions, offered;
        IdList badVillagers;  // the ids of the bad villagers that are in the town
        int picks = 0, done = 0, badCount = 0;
        int actionIndex = 0;  // the index of the action that villagerActionResult returned
        bool listNeeded = false, badVillagerDue = false, badVillagersPresent = false;
    } day_;

    AppearanceCounts counts_;
    Ref<Array> currentIds_;
    IdList newVillagers_;
    IdList social_, touched_;
    std::vector<Ref<Villager>> walking_;
};

inline VillagerManager* villagerManager() { return VillagerManager::shareInstance(); }
