#pragma once

#include "data/Prelude.h"
#include "data/codes/ObjectTypes.h"
#include "data/util/Bounds.h"
#include "data/util/Masked.h"

class ObjectInfo;

int cutToInt(double value);  // rounds toward 0; a value outside the range of int gives the nearest limit

// An object of the game world: either an entry of the object catalogue, or an instance made from an entry. An
// instance is placed in a town, stacked in the inventory or storage, or listed in a shop or coupon book.
class MapObj : public Object {
public:
    MapObj() { initData(); }
    explicit MapObj(const ObjectInfo& row);
    // Copies the definition's own values (def_); the values of the instance (own_) start at their defaults.
    explicit MapObj(const MapObj* definition);

    void initData();
    void makeItem(const ObjectInfo& row);

    // Makes an instance of a catalogue entry. An unknown id gives a blank record whose getIsParsed is false;
    // the house (100) gives null.
    static Ref<MapObj> mapObjWithID(int objID);
    static Ref<MapObj> knownWithID(int objID);  // like mapObjWithID, but null for an unknown id
    // Copies an instance, but takes its definition from the present catalogue; null when the catalogue has
    // none.
    static Ref<MapObj> mapObjWithMapObj(const MapObj* source);
    // Parses the twelve fields "uid|type|id|built|state|start|end|expire|col|row|flipped|step"; null when a
    // field is missing or the catalogue doesn't have the object.
    static Ref<MapObj> mapObjWithString(const std::string& text);
    static Ref<MapObj> mapObjWithArray(const Array* fields);
    void parseItem(const Array* fields);
    std::string getObjectString() const;

    // Copies the uid, state, times, place and origin of another record.
    void copyInstanceFrom(const MapObj& source);

    bool parseOK() const { return getIsParsed(); }
    bool isProduct() const { return getObjType() == otProduct; }
    // Whether the object is a background or a ground of the whole town, which has no place on the grid.
    bool isScenery() const { return getObjType() == otBackground || getObjType() == otFieldScenery; }
    bool isWorkshop() const;  // a shed, factory, vault or theme park: is constructed first, then produces
    bool hasHeight() const;   // false for an object that lies flat on the ground
    bool isLowLevelThen(int level) const { return level >= getReq_level(); }
    // Whether the player may have one more. Also sets the eight requirement flags; false marks a requirement
    // that isn't met.
    bool canBuyMoreItem(bool checkCost);

    // The corner cell with the object's largest column and row. The footprint extends from there to endCol
    // and endRow, which are smaller.
    Point getLocInfo() const { return {static_cast<float>(getCol()), static_cast<float>(getRow())}; }
    int endCol() const;
    int endRow() const;
    int footprintWidth() const { return getIsFliped() ? getObjHeight() : getObjWidth(); }
    int footprintHeight() const { return getIsFliped() ? getObjWidth() : getObjHeight(); }

    // The ingredients of a production: two parallel lists of ids and counts, as texts. A missing count
    // means 1.
    Array* getFood_ids() const { return foodIDs_; }
    Array* getFood_counts() const { return foodCounts_; }
    void addFoodId(int id) { foodIDs_->add(std::to_string(id)); }
    void addFoodCount(int count) { foodCounts_->add(std::to_string(count)); }
    Ref<Array> getFoodList() const;  // the ingredients as texts "id|count"

    static int getXORValue(int value);  // scrambles or restores a number of the object tables

    std::string toString() const;
    std::string getObjTypeString() const;

    // --- Prices and bonuses of an upgrade step; without an argument, of the record's own step
    int getUserUpgradeStep() const;  // at most the highest step of the object's type
    int getAmountByGold() const;     // the object's value in gold
    int getGoldUpgrade(int step) const;
    int getGoldUpgrade() const;  // the price of the next step
    int getCashUpgrade(int step) const;
    int getCashUpgrade() const { return getCashUpgrade(getUserUpgradeStep()); }
    int getSell_gamecash(int step) const;
    int getSell_gamecash() const { return getSell_gamecash(getUserUpgradeStep()); }
    int getUpgradeExpHarvesting(int step) const;
    int getThemeParkUpgradeExpHarvesting(int step) const;
    int getUpgradeExpHarvesting() const;
    int getHarvestGold(int step) const;
    int getThemeParkHarvestGold(int step) const;
    int getHarvestGold() const;

    // --- What belongs to this instance
    int64_t getUid() const { return own_.uid; }  // given by the server; 0 for a new instance
    void setUid(int64_t value) { own_.uid = value; }
    // Start of the current state, in ms of server time.
    int64_t getStartTime() const { return own_.startTime; }
    void setStartTime(int64_t value) { own_.startTime = value; }
    int64_t getEndTime() const { return own_.endTime; }
    void setEndTime(int64_t value) { own_.endTime = value; }
    // When a crop withers or a coupon expires; 0: never.
    int64_t getExpireTime() const { return own_.expireTime; }
    void setExpireTime(int64_t value) { own_.expireTime = value; }
    bool getIsBuilded() const { return own_.builded; }  // the building was completed once
    void setIsBuilded(bool value) { own_.builded = value; }
    bool getIsFliped() const { return own_.fliped; }  // mirrored: width and height are swapped on the grid
    void setIsFliped(bool value) { own_.fliped = value; }
    int getConstructionStep() const { return own_.constructionStep; }
    void setConstructionStep(int value) { own_.constructionStep = value; }
    int getUserAction() const { return own_.userAction; }  // a UserAction
    void setUserAction(int value) { own_.userAction = value; }
    bool getIsParsed() const { return own_.parsed; }  // false for a blank record
    void setIsParsed(bool value) { own_.parsed = value; }
    // First of the eight flags that canBuyMoreItem sets.
    bool getIsHouseLevel() const { return own_.houseLevelOK; }
    void setIsHouseLevel(bool value) { own_.houseLevelOK = value; }
    bool getIsUserLevel() const { return own_.userLevelOK; }
    void setIsUserLevel(bool value) { own_.userLevelOK = value; }
    bool getIsEco() const { return own_.ecoOK; }
    void setIsEco(bool value) { own_.ecoOK = value; }
    bool getIsGold() const { return own_.goldOK; }
    void setIsGold(bool value) { own_.goldOK = value; }
    bool getIsCash() const { return own_.cashOK; }
    void setIsCash(bool value) { own_.cashOK = value; }
    bool getIsHeart() const { return own_.heartOK; }
    void setIsHeart(bool value) { own_.heartOK = value; }
    bool getIsFriend() const { return own_.friendOK; }
    void setIsFriend(bool value) { own_.friendOK = value; }
    bool getIsTown() const { return own_.townOK; }
    void setIsTown(bool value) { own_.townOK = value; }
    bool getIsGoodCrop() const { return own_.goodCrop; }
    void setIsGoodCrop(bool value) { own_.goodCrop = value; }
    bool getIsRevivalPhoto() const { return own_.revivalPhoto; }
    void setIsRevivalPhoto(bool value) { own_.revivalPhoto = value; }
    bool getIsFarmStay() const { return own_.farmStay; }
    void setIsFarmStay(bool value) { own_.farmStay = value; }
    int getFarmStayBonusAmount() const { return own_.farmStayBonus; }
    void setFarmStayBonusAmount(int value) { own_.farmStayBonus = value; }
    int getSumEcoPoint() const { return own_.sumEco; }  // the eco points mixed into an upgraded landmark
    void setSumEcoPoint(int value) { own_.sumEco = value; }

    // --- Values of the definition, which every instance copies
    int getState() const { return def_.state; }
    void setState(int value) { def_.state = value; }
    int getCol() const { return def_.col; }
    void setCol(int value) { def_.col = boundedCell(value); }
    int getRow() const { return def_.row; }
    void setRow(int value) { def_.row = boundedCell(value); }
    int getSeed_type() const { return def_.seedType; }
    void setSeed_type(int value) { def_.seedType = value; }
    float getBuy_money() const { return def_.buyMoney; }
    void setBuy_money(float value) { def_.buyMoney = value; }
    MYHOUSE_FROM_TYPE getInstall_type() const { return def_.installType; }
    void setInstall_type(MYHOUSE_FROM_TYPE value) { def_.installType = value; }
    bool getIsPlace() const { return def_.place; }
    void setIsPlace(bool value) { def_.place = value; }
    REWARD_TYPE getRewardType() const { return def_.rewardType; }
    void setRewardType(REWARD_TYPE value) { def_.rewardType = value; }
    int getRewardValue() const { return def_.rewardValue; }
    void setRewardValue(int value) { def_.rewardValue = value; }
    int getTheme() const { return def_.theme; }
    void setTheme(int value) { def_.theme = value; }
    int getSoundId() const { return def_.soundID; }
    void setSoundId(int value) { def_.soundID = value; }
    int getTownIndex() const { return def_.townIndex; }
    void setTownIndex(int value) { def_.townIndex = value; }
    float getGoodCrop_ratio() const { return def_.goodCropRatio; }
    void setGoodCrop_ratio(float value) { def_.goodCropRatio = value; }
    bool getIsReverse() const { return def_.reverse; }  // the picture is mirrored
    void setIsReverse(bool value) { def_.reverse = value; }
    int getSortIndex() const { return def_.sortIndex; }
    void setSortIndex(int value) { def_.sortIndex = value; }
    int getGrade() const { return def_.grade; }
    void setGrade(int value) { def_.grade = value; }
    int getSubType() const { return def_.subType; }
    void setSubType(int value) { def_.subType = value; }
    int getObjID() const { return def_.objID; }
    void setObjID(int value) { def_.objID = value; }
    int getObjType() const { return def_.objType; }
    void setObjType(int value) { def_.objType = value; }
    int getObjWidth() const { return def_.width; }
    void setObjWidth(int value) { def_.width = value; }
    int getObjHeight() const { return def_.height; }
    void setObjHeight(int value) { def_.height = value; }
    int getRes_id() const { return def_.resID; }  // the number in the names of the object's pictures
    void setRes_id(int value) { def_.resID = value; }
    int getTime_construct() const { return def_.timeConstruct; }  // seconds
    void setTime_construct(int value) { def_.timeConstruct = value; }
    int getTime_growth() const { return def_.timeGrowth; }
    void setTime_growth(int value) { def_.timeGrowth = value; }
    int getTime_expire() const { return def_.timeExpire; }
    void setTime_expire(int value) { def_.timeExpire = value; }
    int getExp_watering() const { return experience(def_.expWatering); }
    void setExp_watering(int value) { def_.expWatering = value; }
    int getExp_construction() const { return experience(def_.expConstruction); }
    void setExp_construction(int value) { def_.expConstruction = value; }
    int getExp_harvesting() const { return experience(def_.expHarvesting); }
    void setExp_harvesting(int value) { def_.expHarvesting = value; }
    int getExp_cleaning() const { return experience(def_.expCleaning); }
    void setExp_cleaning(int value) { def_.expCleaning = value; }
    int getProduct_id() const { return def_.productID; }
    void setProduct_id(int value) { def_.productID = value; }
    int getProduct_amount() const { return def_.productAmount; }
    void setProduct_amount(int value) { def_.productAmount = value; }
    int getProduct_ratio() const { return def_.productRatio; }
    void setProduct_ratio(float value) { def_.productRatio = cutToInt(value); }
    int getReq_level() const { return def_.reqLevel; }
    void setReq_level(int value) { def_.reqLevel = value; }
    int getReq_houseLevel() const { return def_.reqHouseLevel; }
    void setReq_houseLevel(int value) { def_.reqHouseLevel = value; }
    int getReq_eco() const { return def_.reqEco; }
    void setReq_eco(int value) { def_.reqEco = value; }
    int getReq_friendCount() const { return def_.reqFriends; }
    void setReq_friendCount(int value) { def_.reqFriends = value; }
    int getReq_villagerCount() const { return def_.reqVillagers; }
    void setReq_villagerCount(int value) { def_.reqVillagers = value; }
    int getOption_eco() const { return def_.optionEco; }
    void setOption_eco(int value) { def_.optionEco = value; }
    int getOption_func_type() const { return def_.funcType; }
    void setOption_func_type(int value) { def_.funcType = value; }
    // Price in gold; 0 or less: the object is sold for cash.
    int getBuy_gamecash() const { return def_.buyGold; }
    void setBuy_gamecash(int value) { def_.buyGold = value; }
    int getBuy_hardcash() const { return def_.buyCash; }
    void setBuy_hardcash(int value) { def_.buyCash = value; }
    int getBuy_heart() const { return def_.buyHeart; }
    void setBuy_heart(int value) { def_.buyHeart = value; }
    void setSell_gamecash(int value) { def_.sellGold = value; }
    int getSell_hardcash() const { return def_.sellCash; }
    void setSell_hardcash(int value) { def_.sellCash = value; }
    int getAmount() const { return def_.amount; }
    void setAmount(int value) { def_.amount = value; }
    void setUserUpgradeStep(int value) { def_.upgradeStep = value; }
    // The most that the player may own; 0 or less: no limit.
    int getLimitCount() const { return def_.limitCount; }
    void setLimitCount(int value) { def_.limitCount = value; }
    PRODUCT_TYPE getProductType() const { return def_.productType; }  // ptGold, ptCash, ptHeart or ptItem
    void setProductType(PRODUCT_TYPE value)
    {
        def_.productType = value >= ptGold && value <= ptHeart ? value : ptItem;
    }
    int getValidityTerm() const { return def_.validityTerm; }
    void setValidityTerm(int value) { def_.validityTerm = value; }
    int getBuy_limit() const { return def_.buyLimit; }
    void setBuy_limit(int value) { def_.buyLimit = value; }

private:
    static int experience(int value);  // 0 for a guest account above the level limit of guests
    void dropHarvestExp();

    struct Instance {
        int64_t uid = 0;
        int64_t startTime = 0;
        int64_t endTime = 0;
        int64_t expireTime = 0;
        bool builded = false;
        bool fliped = false;
        int constructionStep = 0;
        int userAction = 0;
        bool parsed = false;
        bool houseLevelOK = false;
        bool userLevelOK = false;
        bool ecoOK = false;
        bool goldOK = false;
        bool cashOK = false;
        bool heartOK = false;
        bool friendOK = false;
        bool townOK = false;
        bool goodCrop = false;
        bool revivalPhoto = false;
        bool farmStay = false;
        int farmStayBonus = 0;
        Masked sumEco;
    } own_;
    struct Definition {
        int state = 0;
        int col = 0;
        int row = 0;
        int seedType = 0;
        float buyMoney = 0;
        MYHOUSE_FROM_TYPE installType = fromElsewhere;
        bool place = false;
        REWARD_TYPE rewardType = 0;
        int rewardValue = 0;
        int theme = 0;
        int soundID = 0;
        int townIndex = 0;
        float goodCropRatio = 0;
        bool reverse = false;
        int sortIndex = 0;
        int grade = 0;
        int subType = 0;
        Masked objID;
        Masked objType;
        Masked width;
        Masked height;
        Masked resID;
        Masked timeConstruct;
        Masked timeGrowth;
        Masked timeExpire;
        Masked expWatering;
        Masked expConstruction;
        Masked expHarvesting;
        Masked expCleaning;
        Masked productID;
        Masked productAmount;
        Masked productRatio;
        Masked reqLevel;
        Masked reqHouseLevel;
        Masked reqEco;
        Masked reqFriends;
        Masked reqVillagers = 3;
        Masked optionEco;
        Masked funcType;
        Masked buyGold;
        Masked buyCash;
        Masked buyHeart;
        Masked sellGold;
        Masked sellCash;
        Masked amount;
        Masked upgradeStep;
        Masked limitCount;
        Masked productType = ptItem;
        Masked validityTerm;
        Masked buyLimit;
    } def_;
    Ref<Array> foodIDs_, foodCounts_;
};
