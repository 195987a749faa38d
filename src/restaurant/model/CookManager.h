#pragma once

#include "data/Prelude.h"

class CookingItem;
class MapObj;
class ReceiptItem;

// A villager of the town, who can cook in the restaurant.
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

    // --- The server's lists in "userCookInfo" are stored until a town is shown. parseCookInfo then reads and
    // clears them
    void setCookInfo(const Dictionary* info);
    bool needsRebuild() const { return needsRebuild_; }
    void parseCookInfo();  // without stored lists, closes every recipe and removes every dish
    void setCookingData(const Array* villagers);
    void setVillagerData(const Array* villagers);
    void setReceiptList(const Array* catalogue, const Dictionary* steps, const Dictionary* conditions,
                        const Dictionary* flags);
    void reset() { *this = CookManager(); }

    // --- Recipes
    Ref<Array> getReceiptList() const;  // the recipes that the restaurant shows, in order
    void sortBytype(Array* recipes, COOKSORT_ENUM order) const;
    ReceiptItem* findShownReceipt(int id) const;  // null when no shown recipe has the id
    // Whether the player knows the recipe at this step or a higher one.
    bool hasReceipt(const std::string& id, int step) const;
    void updateReceiptRequire();
    void setReceipt(Ref<ReceiptItem> recipe);
    void refreshCookingCount(const Array* recipes);  // texts of the form "id|step|count"
    void refreshCookingCount(const std::string& id, int count);

    // --- Dishes
    Array* getCookingList() const { return cooks_; }
    void sortByPostIDCooking(Array* cooks) const;  // finished dishes come first
    CookingItem* findCookOf(int recipeId) const;   // null when no dish of that recipe is cooking
    bool hasCompleteCook() const;
    int getCurrentState() const;  // the most advanced CookingItem::State of all dishes
    void startCooking(int64_t uid, const std::string& recipe, int64_t start, int64_t end);
    void completeCook(int64_t uid);

    // --- Villagers
    void addNewVillager(const std::string& villager);
    bool hasVillager(const std::string& villager) const;
    bool isCookingVillager(const std::string& villager) const;
    int getFreeVillagerCnt() const;
    int getAllVillagerCount() const { return int(villagers_.size()); }
    // Returns the villagers that the dish now keeps busy. When too few are free, returns null and makes none
    // busy.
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
