#pragma once

#include "data/Prelude.h"

class CookingItem;
class MapObj;
class ReceiptItem;

// A villager of the town as a cook.
struct CookVillager {
    int64_t cook = 0;  // the uid of the dish that keeps the villager busy
    std::string id;
    bool busy = false;
};

// The restaurant of the player's town: its recipes, the dishes that are being cooked, and the villagers who
// cook them.
class CookManager {
public:
    static CookManager* shareInstance() { return single<CookManager>(); }

    // --- The lists of "userCookInfo" are kept until a town is shown; the rebuild consumes them
    void setCookInfo(const Dictionary* info);
    bool needsRebuild() const { return needsRebuild_; }
    void parseCookInfo();  // without pending lists every recipe ends up closed and no dish is left
    void setCookingData(const Array* villagers);
    void setVillagerData(const Array* villagers);
    void setReceiptList(const Array* catalogue, const Dictionary* steps, const Dictionary* conditions,
                        const Dictionary* flags);
    void reset() { *this = CookManager(); }

    // --- Recipes
    Ref<Array> getReceiptList() const;  // those that are shown, in their order
    void sortBytype(Array* recipes, COOKSORT_ENUM order) const;
    ReceiptItem* findShownReceipt(int id) const;             // null when there is none
    bool hasReceipt(const std::string& id, int step) const;  // known, at this step or a higher one
    void updateReceiptRequire();
    void setReceipt(Ref<ReceiptItem> recipe);
    void refreshCookingCount(const Array* recipes);  // "id|step|count" each
    void refreshCookingCount(const std::string& id, int count);

    // --- Dishes
    Array* getCookingList() const { return cooks_; }
    void sortByPostIDCooking(Array* cooks) const;  // what is done comes first
    CookingItem* findCookOf(int recipeId) const;   // null: that recipe isn't on the stove
    bool hasCompleteCook() const;
    int getCurrentState() const;  // the furthest CookingItem::State of any dish
    void startCooking(int64_t uid, const std::string& recipe, int64_t start, int64_t end);
    void completeCook(int64_t uid);

    // --- Villagers
    void addNewVillager(const std::string& villager);
    bool hasVillager(const std::string& villager) const;
    bool isCookingVillager(const std::string& villager) const;
    int getFreeVillagerCnt() const;
    int getAllVillagerCount() const { return int(villagers_.size()); }
    // Returns the villagers that the dish now keeps busy; null, and nobody is taken, when too few are free.
    Ref<Array> setVillagerStateToCook(int64_t uid, int count);
    void setVillagerStateToCook(const Array* villagers, int64_t uid);
    void setVillagerStateToFree(int64_t uid);
    Ref<Array> getcookVillager(int64_t uid) const;

private:
    ReceiptItem* findReceipt(int id) const;
    CookingItem* findCook(int64_t uid) const;
    void addCook(int64_t uid, const ReceiptItem* recipe, int64_t start, int64_t end);
    void readCooks();

    Ref<Array> recipes_ = make<Array>();
    Ref<Array> cooks_ = make<Array>();
    std::vector<CookVillager> villagers_;
    Ref<Array> pendingRecipes_, pendingCooks_, pendingVillagers_;
    bool needsRebuild_ = true;
};

inline CookManager* cookManager() { return CookManager::shareInstance(); }
