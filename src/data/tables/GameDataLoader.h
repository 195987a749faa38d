#pragma once

#include <array>
#include <string>
#include <unordered_map>
#include <vector>

#include "data/Prelude.h"

class MapObj;

using CASH_INFO_TYPE = int;           // the paid actions of getCashInfo
using ONCE_BONUS_EXP_TYPE = int;      // 1 harvest all, 2 water all, 3 clean all
using SCROLLBAR_POSITION_TYPE = int;  // the lists whose place is remembered

// Where a list stood when it was last shown.
struct ScrollBarPosition {
    float offset = 0;
    float ratio = 0;
    bool operator==(const ScrollBarPosition&) const = default;
};

// The game's fixed data: every object, prices, levels, bonuses, villagers, and the shops built from them. It
// lies in numbered encrypted tables. Tables that nothing reads all the time are parsed when they are asked
// for and kept until their file changes. What a query answers belongs to the tables, unless it says "new":
// don't change it.
class GameDataLoader {
public:
    GameDataLoader();
    virtual ~GameDataLoader();
    virtual bool getIsTradeNewItem() const { return tradeNew_; }
    virtual void setIsTradeNewItem(bool isNew) { tradeNew_ = isNew; }

    void initAESGameData();  // after login and after each update of the files

    // --- Objects
    Ref<MapObj> getObjectInfoByID(int id) const;       // a new copy; null for the house and unknown ids
    Ref<MapObj> getHouseUpgradeInfo(int level) const;  // a new one
    bool isMyHouseUpgradeUserLevel(int houseLevel) const;
    Ref<Array> getMyhouseSkinUpdateList(int skin) const;
    Ref<Array> gettillhavenproduct(int kind) const;  // new; 0 all, 1 to 6 one kind
    Ref<Array> getLandmarkInfoList(int id) const;
    Ref<MapObj> getLandmarkUpgradeInfo(int id, int64_t ecoPoints) const;  // the first step that needs more
    Ref<MapObj> getLandmarkUpgradeInfo(int id, int step) const;

    // --- Levels
    int getMaxLevel() const;
    int getTotalExp(int level) const;
    int getLevelFromExp(int64_t experience) const;
    int getLevelExp(int level) const;
    int requiredExpToCurrentLevel(int level) const;
    int requiredExpToNextLevel(int level) const;
    int getShopEmptyFieldInfo(int level) const;

    // --- Prices and bonuses
    int getCashInfo(CASH_INFO_TYPE type) const;
    float getOnceBonusExpInfo(ONCE_BONUS_EXP_TYPE type) const;
    int getEcoAddInfo(int factories) const;
    int getCropEcoAddInfo(int cropFields) const;
    Ref<Dictionary> getDailyBonus(int day) const;  // from 1
    Ref<Array> getFriendBonusList() const;
    Ref<Array> getInviteBonusList() const;
    bool getInviteEventType() const;
    Ref<Dictionary> getCashRewardList() const { return cashRewards_; }
    Ref<Dictionary> getCashReward(int id) const;
    std::string getCouponName(int id) const;
    Ref<Dictionary> getMarketSlotInfo() const;

    // --- Villagers
    Ref<Dictionary> getVillagerActionList() const { return table(2); }
    Ref<Dictionary> getVillagerActionInfo(const std::string& name) const;
    Ref<Dictionary> getVillagerActCountList() const { return table(16); }
    Ref<Dictionary> getVillagersAppearInfo() const;
    Ref<Array> getVillagerInfoList() const;
    Ref<Dictionary> getVilBuffList() const { return table(19); }
    Ref<Dictionary> getBonusDataInfo() const;
    Ref<Dictionary> getNPCTownPlist() const;

    // --- Pictures
    struct AnimationInfo {
        int artKind, kind, id;  // an id below 1 stands for the resource id
    };
    const AnimationInfo* getAnimationInfo(int resourceId, bool mirrored = false) const;
    Ref<Dictionary> getAnimationOffsetInfo(int id, bool mirrored) const;
    Ref<Array> getLoaingImageRatioArray() const;

    // --- Recipes, trade, towns
    Ref<Dictionary> getReceiptUpgradeInfo() const { return table(27); }
    Ref<Dictionary> getReceiptRequireInfo() const { return table(28); }
    Ref<Dictionary> getReceiptFlagInfo() const { return table(29); }
    Ref<Dictionary> getTradeShopItem() const { return table(32); }
    Ref<Dictionary> getTradeShopItemList() const { return tradeList_; }
    Ref<Dictionary> getMultiTownList() const { return extraTowns_; }
    Ref<Dictionary> getUnionShopItemList() const { return unionShop_; }

    // --- What is sold where (GameDataLoaderShops.cpp)
    bool doIsEnabledItem(int id) const { return isShopItem(id); }
    bool isShopItem(int id) const;
    bool isHeartShopItem(int id) const;
    bool isUnionShopItem(int id) const;
    bool existGiftObjectList(int id) const;
    int getTownIndexDefaultShop(int id) const;
    int getTownIndexHeartShop(int id) const;
    int getTownIndexUnionShop(int id) const;
    int getTownIndexGiftShop(int id) const;
    int getTownIndexGiftObjectShop(int id) const;
    int getItemFlagType(int id) const;  // 0 none, 1 new, 2 event, 100 licence mark
    int getGiftShopItemFlagType(int id) const;
    int getGiftObjectItemFlagType(int id) const;
    bool getGiftShopEnable() const;

    // --- Lists for the shop windows, each new
    Ref<Array> shopItemList(SHOP_TAB_TYPE tab) const;
    Ref<Array> giftShopItemList(SHOP_TAB_TYPE tab) const;
    Ref<Array> getUnionShopItem() const;
    Ref<Array> upgradeItemListWithUserLevel(int level) const;  // what opens at this level
    Ref<Array> getReceiptList() const { return recipes_; }
    bool isShopTabNewItem(SHOP_TAB_TYPE tab) const;
    void setThemeIndex(int theme) { theme_ = theme; }

    // --- Sorting
    static void ShopSortByCondition(Array* objects, SHOPSORT_ENUM sort);
    static Ref<Array> sorttypeNLevelArray(const Array* objects, int band, SHOPSORT_ENUM sort, int currency);
    static Ref<Array> sortShedShop(const Array* objects);  // as the shed tab's filters say
    static void sortBuyLimit(Array* objects);              // most to be had first
    static void sortJuniorPack(Array* objects);            // a starter pack moves from the end to the front
    static bool bLevel_index(int requiredLevel, int band);
    static int getConditionValue(const MapObj* object, SHOPSORT_ENUM sort);
    static int convertTypeNumber(OBJECT_TYPE type);  // the tab whose "new" mark an object of this type sets

    // --- Places of lists, kept for the run
    ScrollBarPosition getScrollBarPosition(SCROLLBAR_POSITION_TYPE type, int index = 0) const;
    void setScrollBarPosition(SCROLLBAR_POSITION_TYPE type, ScrollBarPosition position, int index = 0);
    void doInitScrollbarPosition();

private:
    static constexpr int kTabs = 30;
    using Tabs = std::array<Ref<Array>, kTabs + 1>;  // by tab number, from 1

    // A table that is parsed when it is asked for; null without its file.
    Ref<Dictionary> table(int number) const;
    Ref<Array> rows(int number) const;     // of dictionaries
    Ref<Array> objects(int number) const;  // of MapObj

    void readObjects();
    void readAnimations();
    void doInitShopItemList();
    void doInitGiftShopItemList();
    void doInitShopThemeItemList();
    void doInitShopTabNewItemList();
    static Ref<Array> largerThanTown(const Array* extensions);
    static Ref<Array> offeredIn(const Array* objects, const Dictionary* shop);
    Ref<Array> newDecorations(const Tabs& tabs) const;
    Ref<Array> themeItems() const;

    struct Parsed {
        uint64_t stamp = 0;
        Ref<Object> value;
    };
    template <class Read>
    Ref<Object> parsed(int number, Read read) const;
    mutable std::unordered_map<int, Parsed> parsed_;

    Ref<IntDictionary> objects_;  // MapObj by object id
    std::unordered_map<int, AnimationInfo> animations_;
    Ref<Dictionary> levels_, landmarks_, cashRewards_, extraTowns_, tradeList_;
    // What is on offer: {"town", "flag"} by object id, and for gifts lists of {"id", "town", "flag"}
    Ref<Dictionary> shop_, heartShop_, unionShop_, cashCouponShop_, couponShop_;
    Ref<Array> giftPacks_, giftObjects_;
    bool giftShop_ = false;

    Tabs tabs_, giftTabs_;
    Ref<Array> recipes_, unionItems_;
    std::unordered_map<int, Ref<Array>> themes_;
    std::array<int, kTabs + 1> newMarks_{};
    int theme_ = 0;
    bool tradeNew_ = false;
    std::array<std::vector<ScrollBarPosition>, 21> positions_;
};
