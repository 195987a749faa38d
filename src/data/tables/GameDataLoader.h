#pragma once

#include <array>
#include <map>
#include <optional>
#include <string>
#include <unordered_map>

#include "data/Prelude.h"

class MapObj;

// The last scroll position of a list.
struct ScrollBarPosition {
    float offset = 0;
    float ratio = 0;
    bool operator==(const ScrollBarPosition&) const = default;
};

// The game's fixed data: objects, prices, levels, bonuses, villagers, and the shops' lists. It comes from
// numbered encrypted tables. Rarely used tables are parsed at their first query and kept until their file
// changes. Returned data belongs to the tables and must not be changed, unless the comment says "new".
class GameDataLoader {
public:
    // Number of rows in the two eco tables.
    static constexpr int kEcoTableFactories = 750, kEcoTableFields = 75;

    GameDataLoader();
    virtual ~GameDataLoader();
    virtual bool getIsTradeNewItem() const { return tradeNew_; }
    virtual void setIsTradeNewItem(bool isNew) { tradeNew_ = isNew; }

    void initAESGameData();  // after login and after each update of the files

    // --- Objects
    Ref<MapObj> getObjectInfoByID(int id) const;  // a new copy; null for the house and unknown ids
    // What a new player finds in the town counts as the shop's object that looks the same: returns its id.
    // Any other id is returned as it is.
    int countsAs(int id) const;
    Ref<MapObj> getHouseUpgradeInfo(int level) const;  // a new copy
    bool isMyHouseUpgradeUserLevel(int houseLevel) const;
    Ref<Array> getMyhouseSkinUpdateList(int skin) const;
    // New copies. Kind 0: all products; 1 to 6: those of a GoodsFilter.
    Ref<Array> gettillhavenproduct(int kind) const;
    Ref<Array> getLandmarkInfoList(int id) const;
    // The first upgrade step that needs more eco points than that.
    Ref<MapObj> getLandmarkUpgradeInfo(int id, int64_t ecoPoints) const;
    Ref<MapObj> getLandmarkUpgradeInfo(int id, int step) const;

    // --- Levels
    int getMaxLevel() const;
    int getTotalExp(int level) const;
    int getLevelFromExp(int64_t experience) const;
    int getLevelExp(int level) const;
    int requiredExpToCurrentLevel(int level) const;
    int requiredExpToNextLevel(int level) const;
    int getShopEmptyFieldInfo(int level) const;  // the most crop fields at this level
    // The highest level plus 1 when the limit no longer changes.
    int nextLevelWithOtherFieldLimit(int level) const;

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
    Ref<Dictionary> getVillagerActionList() const;
    Ref<Dictionary> getVillagerActionInfo(const std::string& name) const;
    Ref<Dictionary> getVillagerActCountList() const;
    Ref<Dictionary> getVillagersAppearInfo() const;
    Ref<Array> getVillagerInfoList() const;
    Ref<Dictionary> getVilBuffList() const;
    Ref<Dictionary> getBonusDataInfo() const;
    Ref<Dictionary> getNPCTownPlist() const;

    // --- Pictures
    struct AnimationInfo {
        int artKind, kind, id;  // an id below 1 means the object's resource id
    };
    const AnimationInfo* getAnimationInfo(int resourceId, bool mirrored = false) const;
    Ref<Dictionary> getAnimationOffsetInfo(int id, bool mirrored) const;
    Ref<Array> getLoaingImageRatioArray() const;

    // --- Recipes, trade, towns
    Ref<Dictionary> getReceiptUpgradeInfo() const;
    Ref<Dictionary> getReceiptRequireInfo() const;
    Ref<Dictionary> getReceiptFlagInfo() const;
    Ref<Dictionary> getTradeShopItem() const;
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
    int getItemFlagType(int id) const;  // an ItemFlag
    int getGiftShopItemFlagType(int id) const;
    int getGiftObjectItemFlagType(int id) const;
    bool getGiftShopEnable() const;

    // --- Lists for the shop windows, each new
    Ref<Array> shopItemList(SHOP_TAB_TYPE tab) const;
    Ref<Array> giftShopItemList(SHOP_TAB_TYPE tab) const;
    Ref<Array> getUnionShopItem() const;
    Ref<Array> upgradeItemListWithUserLevel(int level) const;  // the items that this level unlocks
    Ref<Array> getReceiptList() const { return recipes_; }
    bool isShopTabNewItem(SHOP_TAB_TYPE tab) const;
    void setThemeIndex(int theme) { theme_ = theme; }

    // --- Sorting
    static void ShopSortByCondition(Array* objects, SHOPSORT_ENUM sort);
    static Ref<Array> sorttypeNLevelArray(const Array* objects, int band, SHOPSORT_ENUM sort, int currency);
    static Ref<Array> sortDefaultShop(const Array* objects) { return objects->copy(); }
    // Sorted and filtered by the choices in the shed tab.
    static Ref<Array> sortShedShop(const Array* objects);
    static void sortBuyLimit(Array* objects);    // the highest purchase limit first
    static void sortJuniorPack(Array* objects);  // moves a starter pack from the end to the front
    static bool bLevel_index(int requiredLevel, int band);
    static int getConditionValue(const MapObj* object, SHOPSORT_ENUM sort);
    // The tab that is marked "new" for a new object of this type.
    static int convertTypeNumber(OBJECT_TYPE type);

    // --- Scroll positions, kept while the game runs
    ScrollBarPosition getScrollBarPosition(SCROLLBAR_POSITION_TYPE type, int index = 0) const;
    void setScrollBarPosition(SCROLLBAR_POSITION_TYPE type, ScrollBarPosition position, int index = 0);
    void doInitScrollbarPosition();

private:
    static constexpr int kTabs = 30;
    using Tabs = std::array<Ref<Array>, kTabs + 1>;  // by tab number, from 1

    enum class Table;
    static std::string pathOf(Table table);
    static Ref<Dictionary> read(Table table);

    // Return a table, which is parsed at its first query; null when its file is missing.
    Ref<Dictionary> dictionary(Table table) const;
    Ref<Array> rows(Table table) const;     // of dictionaries
    Ref<Array> objects(Table table) const;  // of MapObj

    void readObjects();
    void readAnimations();
    void readGiftShop();
    void doInitShopItemList();
    void pairLookalikes() const;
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
    template <class Parse>
    Ref<Object> cached(Table table, Parse parse) const;
    mutable std::unordered_map<Table, Parsed> parsed_;

    Ref<IntDictionary> objects_;  // MapObj by object id
    mutable std::optional<std::unordered_map<int, int>> countsAs_;
    std::unordered_map<int, AnimationInfo> animations_;
    Ref<Dictionary> levels_, landmarks_, cashRewards_, extraTowns_, tradeList_;
    // The objects on sale: {"town", "flag"} by object id. Gift shops are lists of {"id", "town", "flag"}.
    Ref<Dictionary> shop_, heartShop_, unionShop_, cashCouponShop_, couponShop_;
    Ref<Array> giftPacks_, giftObjects_;
    bool giftShop_ = false;

    Tabs tabs_, giftTabs_;
    Ref<Array> recipes_, unionItems_;
    std::unordered_map<int, Ref<Array>> themes_;
    std::array<int, kTabs + 1> newMarks_{};
    int theme_ = 0;
    bool tradeNew_ = false;
    std::map<std::pair<SCROLLBAR_POSITION_TYPE, int>, ScrollBarPosition> positions_;  // by list and slot
};
