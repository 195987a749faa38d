#pragma once

#include "data/util/Field.h"
#include "villager/rules/AppearanceCounts.h"

class MapObj;
class TownFieldLayer;
class Villager;

// Whether the player has met a villager, and lets it walk the town.
namespace MetState {
inline constexpr int kUnmet = 1, kOn = 2, kOff = 3;
}

// Which villagers live in the town on the screen, what they want today, and those who walk the field.
class VillagerManager : public Object {
    FIELD(bool, IsVilShowChange, false);

public:
    static VillagerManager* shareInstance() { return single<VillagerManager>(); }
    VillagerManager();
    ~VillagerManager() override;
    void resetVillager();  // forgets everything

    // --- Who comes to the town
    void initTownVillagersAppearInfo();
    void addTownVillagersAppearInfo(MapObj* placed);
    void removeTownVillagersAppearInfo(MapObj* removed);
    const AppearanceCounts& getAppearanceCounts() const { return counts_; }
    // Records those who come for the first time. True while anybody is due who isn't among the current ids.
    bool DoGetNewAppearVillagerInfo();
    bool checkInstantMessage_NewVillager() { return DoGetNewAppearVillagerInfo(); }
    std::string takeNewVillager();   // whose welcome is due, once; else empty
    void showVillagers(Array* ids);  // granted as a reward
    void initCurrentAppearVillagerInfo();
    void resetCurrentAppearVillagerIDList();
    Ref<Array> getAppearVillagerIDList();
    Array* getCurrentVillagerIDList() const { return currentIds_; }
    bool isAppearVillager(const std::string& id);
    int isVillagerAlbum(const std::string& id) const;  // a MetState
    std::string getVillagerClothSeq(const std::string& id, bool withDefault) const;
    std::string getPictureId(
        const std::string& id) const;  // what its pictures in today's clothes are named after

    // --- A friend's villagers give their hearts once a visit
    void makeSocilVilList() { touched_.clear(); }
    void addSocialActionVillager(const std::string& id) { touched_.push_back(id); }

    // --- What they want today (VillagerManagerActions.cpp)
    void villagerActCheck();
    bool vilActResetTime() const;
    void vilActReset();
    bool needsActionList() const { return day_.listNeeded; }
    void vilActListMake();
    void vilActSeverList();
    Ref<Dictionary> villagerActionResult(const std::string& id);  // its action that is on offer, or null
    bool checkVilActRemain(int index, Villager* villager);        // its action is done; true: it has another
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
    static Dictionary* recordOf(const std::string& id);  // in the town on the screen; null without one
    void chooseSocialVillagers();
    void initListData();
    void promoteNextAction();
    Villager* addVillager(const std::string& id, Point tile, TownFieldLayer* field);
    void giveTaskAtHome(Villager* villager);
    void giveHeart(Villager* villager);

    struct Day {
        IdList actions, offered;
        IdList badVillagers;  // an id for each one that is in town
        int picks = 0, done = 0, badCount = 0;
        int actionIndex = 0;  // of what villagerActionResult has found
        bool listNeeded = false, badVillagerDue = false, badVillagersPresent = false;
    } day_;

    AppearanceCounts counts_;
    Ref<Array> currentIds_;
    std::string newVillager_;
    IdList social_, touched_;
    std::vector<Ref<Villager>> walking_;
};

inline VillagerManager* villagerManager() { return VillagerManager::shareInstance(); }
