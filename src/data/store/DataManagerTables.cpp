// The game's tables, the shops, and the villagers' clothes.
#include "data/records/MapObj.h"
#include "data/records/VilClothData.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "engine/core/CallIf.h"
#include "villager/rules/VilClothDataManager.h"

// Most methods here only pass their arguments on and return the answer unchanged. Table and shop
// questions go to the member tables_, clothes questions to the object that getVilClothManager()
// returns, so the state behind the answers, such as scroll positions or the chosen theme, is held
// there. A few methods do more: they pick a house skin entry by level, fall back to the plain
// house, unpack the market slots, or supply the player's own level. Ids, levels and days are not
// checked for range at this level.
void DataManager::initAESGameData() { tables_.initAESGameData(); }

// --- Objects
Ref<MapObj> DataManager::getObjectInfoByID(int objID) const { return tables_.getObjectInfoByID(objID); }
// getHouseEco() falls back on this entry when a skin has none for the level, so a change in what
// it returns also changes the eco value of skinned houses.
Ref<MapObj> DataManager::getHouseUpgradeInfo(int level) const { return tables_.getHouseUpgradeInfo(level); }
bool DataManager::isMyHouseUpgradeUserLevel(int level) const
{
    return tables_.isMyHouseUpgradeUserLevel(level);
}
// The order of this list matters, because getHouseSkinFromLevel() stops at the first entry that
// fits.
Ref<Array> DataManager::getMyhouseSkinUpdateList(int skin) const
{
    return tables_.getMyhouseSkinUpdateList(skin);
}
// Returns the first entry whose upgrade step is at or above the level, so the list has to run from
// low to high steps for the nearest one to win. With steps 5, 10 and 20, level 7 gives the entry
// for 10, level 10 gives that same entry, and level 21 gives an empty Ref. Callers must be ready
// for the empty result.
Ref<MapObj> DataManager::getHouseSkinFromLevel(int skin, int level) const
{
    for (auto& entry : all<MapObj>(getMyhouseSkinUpdateList(skin))) {
        if (entry->getUserUpgradeStep() >= level) return entry;
    }
    return {};
}
// Tries the skin's own entry first. A level past the last step of the skin finds none and takes
// the value of the plain house for that level instead.
int DataManager::getHouseEco(int skin, int level) const
{
    Ref<MapObj> house = getHouseSkinFromLevel(skin, level);
    if (!house) house = getHouseUpgradeInfo(level);  // the plain house
    // The plain house may be absent as well, so the pointer can still be null here and goes
    // through callIf() instead of being dereferenced.
    return callIf(house.get(), &MapObj::getOption_eco);
}
Ref<Array> DataManager::gettillhavenproduct(int kind) const { return tables_.gettillhavenproduct(kind); }
Ref<Array> DataManager::getLandmarkInfoList(int landmarkID) const
{
    return tables_.getLandmarkInfoList(landmarkID);
}
Ref<MapObj> DataManager::getLandmarkUpgradeInfo(int landmarkID, int64_t ecoPoints) const
{
    return tables_.getLandmarkUpgradeInfo(landmarkID, ecoPoints);
}
// Only the type of the second argument separates this overload from the one above: an int is a
// step, an int64_t is a number of eco points. getEcoPoint() returns an int, so its result passed
// in directly would select this overload and be read as a step; it needs a cast to int64_t to be
// taken as points.
Ref<MapObj> DataManager::getLandmarkUpgradeInfo(int landmarkID, int step) const
{
    return tables_.getLandmarkUpgradeInfo(landmarkID, step);
}
// Returns a bare read-only pointer, not a Ref, so holding it does nothing to keep the entry alive.
const GameDataLoader::AnimationInfo* DataManager::getAnimationInfo(int resID, bool mirrored) const
{
    return tables_.getAnimationInfo(resID, mirrored);
}
Ref<Dictionary> DataManager::getAnimationOffsetInfo(int animationID, bool reversed) const
{
    return tables_.getAnimationOffsetInfo(animationID, reversed);
}

// --- Levels, prices and bonuses
int DataManager::getMaxLevel() const { return tables_.getMaxLevel(); }
// Takes the full 64-bit experience, which is what getUserExp() returns, while getTotalExp()
// answers with an int.
int DataManager::getLevelFromExp(int64_t exp) const { return tables_.getLevelFromExp(exp); }
int DataManager::getTotalExp(int level) const { return tables_.getTotalExp(level); }
int DataManager::getLevelExp(int level) const { return tables_.getLevelExp(level); }
int DataManager::requiredExpToCurrentLevel(int level) const
{
    return tables_.requiredExpToCurrentLevel(level);
}
int DataManager::requiredExpToNextLevel(int level) const { return tables_.requiredExpToNextLevel(level); }
int DataManager::getCashInfo(CASH_INFO_TYPE type) const { return tables_.getCashInfo(type); }
float DataManager::getOnceBonusExpInfo(ONCE_BONUS_EXP_TYPE type) const
{
    return tables_.getOnceBonusExpInfo(type);
}
Ref<Dictionary> DataManager::getDailyBonus(int day) const { return tables_.getDailyBonus(day); }
Ref<Dictionary> DataManager::getBonusDataInfo() const { return tables_.getBonusDataInfo(); }
Ref<Array> DataManager::getFriendBonusList() const { return tables_.getFriendBonusList(); }
Ref<Array> DataManager::getInviteBonusList() const { return tables_.getInviteBonusList(); }
bool DataManager::getInviteEventType() const { return tables_.getInviteEventType(); }
Ref<Dictionary> DataManager::getCashRewardList() const { return tables_.getCashRewardList(); }
Ref<Dictionary> DataManager::getCashReward(int id) const { return tables_.getCashReward(id); }
std::string DataManager::getCouponName(int couponID) const { return tables_.getCouponName(couponID); }

// Returns only the list stored under "ADDSLOT", not the whole table that tables_ holds. If the
// table is missing the result is an empty Ref, so callers need to test it before use.
Ref<Array> DataManager::getMarketSlotInfo() const
{
    auto slots = tables_.getMarketSlotInfo();
    return slots ? Ref<Array>(slots->array("ADDSLOT")) : Ref<Array>();
}

// --- Towns and villagers
Ref<Dictionary> DataManager::getMultiTownList() const { return tables_.getMultiTownList(); }
Ref<Dictionary> DataManager::getNPCTownPlist() const { return tables_.getNPCTownPlist(); }
Ref<Array> DataManager::getLoadingViewRateArray() const { return tables_.getLoaingImageRatioArray(); }
Ref<Dictionary> DataManager::getVillagerActionList() const { return tables_.getVillagerActionList(); }
Ref<Dictionary> DataManager::getVillagerActionInfo(const std::string& actionID) const
{
    return tables_.getVillagerActionInfo(actionID);
}
Ref<Dictionary> DataManager::getVilagerActCountList() const { return tables_.getVillagerActCountList(); }
Ref<Array> DataManager::getVillagerInfoList() const { return tables_.getVillagerInfoList(); }
Ref<Dictionary> DataManager::getVillagersAppearInfo() const { return tables_.getVillagersAppearInfo(); }
Ref<Dictionary> DataManager::getVilBuffList() const { return tables_.getVilBuffList(); }

// --- Recipes and trade
Ref<Array> DataManager::getReceiptList() const { return tables_.getReceiptList(); }
Ref<Dictionary> DataManager::getReceiptUpgradeInfo() const { return tables_.getReceiptUpgradeInfo(); }
Ref<Dictionary> DataManager::getReceiptRequireInfo() const { return tables_.getReceiptRequireInfo(); }
Ref<Dictionary> DataManager::getReceiptFlagInfo() const { return tables_.getReceiptFlagInfo(); }
Ref<Dictionary> DataManager::getTradeShopItem() const { return tables_.getTradeShopItem(); }
Ref<Dictionary> DataManager::getTradeShopItemList() const { return tables_.getTradeShopItemList(); }
bool DataManager::isTradeNewItem() const { return tables_.getIsTradeNewItem(); }

// --- Shops
Ref<Array> DataManager::getShopItemList(SHOP_TAB_TYPE tab) const { return tables_.shopItemList(tab); }
Ref<Array> DataManager::getGiftShopItemList(SHOP_TAB_TYPE tab) const { return tables_.giftShopItemList(tab); }
Ref<Array> DataManager::getUnionShopItem() const { return tables_.getUnionShopItem(); }
Ref<Dictionary> DataManager::getUnionShopItemList() const { return tables_.getUnionShopItemList(); }
// Uses getMyLevel(), the level in the player's own record. The list therefore follows the player
// even while another town is on screen, which getUserLevel() would not do.
Ref<Array> DataManager::upgradeItemListByUserLevel() const
{
    return tables_.upgradeItemListWithUserLevel(getMyLevel());
}
// Returns the very array it was given, not a sorted copy, so any reordering also shows for
// everyone else who holds that array. Pass a copy if the old order is still needed. The method is
// const only with regard to the DataManager itself.
Array* DataManager::getSortArray(Array* objects, SHOPSORT_ENUM sort) const
{
    GameDataLoader::ShopSortByCondition(objects, sort);
    return objects;
}
bool DataManager::getGiftShopEnable() const { return tables_.getGiftShopEnable(); }
bool DataManager::isShopItem(int objID) const { return tables_.isShopItem(objID); }
bool DataManager::isHeartShopItem(int objID) const { return tables_.isHeartShopItem(objID); }
bool DataManager::isUnionShopItem(int objID) const { return tables_.isUnionShopItem(objID); }
int DataManager::countsAs(int objID) const { return tables_.countsAs(objID); }
bool DataManager::isShopTabNewItem(SHOP_TAB_TYPE tab) const { return tables_.isShopTabNewItem(tab); }
int DataManager::getItemFlagType(int objID) const { return tables_.getItemFlagType(objID); }
int DataManager::getGiftShopItemFlagType(int objID) const { return tables_.getGiftShopItemFlagType(objID); }
int DataManager::getGiftObjectItemFlagType(int objID) const
{
    return tables_.getGiftObjectItemFlagType(objID);
}
void DataManager::setThemeIndex(int theme) { tables_.setThemeIndex(theme); }
// The index comes last here, after the position, but directly after the list in
// getScrollBarPosition(). Reading a position back takes the same list and index.
void DataManager::setScrollBarPosition(SCROLLBAR_POSITION_TYPE list, const ScrollBarPosition& position,
                                       int index)
{
    tables_.setScrollBarPosition(list, position, index);
}
ScrollBarPosition DataManager::getScrollBarPosition(SCROLLBAR_POSITION_TYPE list, int index) const
{
    return tables_.getScrollBarPosition(list, index);
}

// --- Villagers' clothes
void DataManager::setVilClothCntData(const Array* owned) { getVilClothManager()->setVilClothCntData(owned); }
// Like the other clothes methods, this uses the result of getVilClothManager() without testing it,
// so a manager has to be available before any of them is called.
void DataManager::setVilClothBuffData(const Array* buffs)
{
    getVilClothManager()->setVilClothBuffData(buffs);
}
void DataManager::setVilClothUserDataNowCloth(const std::string& clothID)
{
    getVilClothManager()->setVilClothUserDataNowCloth(clothID);
}
void DataManager::setVilClothUserDataCnt() { getVilClothManager()->setVilClothUserDataCnt(); }
// The count travels as text and is not parsed or checked on the way to the manager.
void DataManager::setQuestRewardUserDataCnt(const std::string& clothID, const std::string& count)
{
    getVilClothManager()->setQuestRewardUserDataCnt(clothID, count);
}
std::string DataManager::getVilClothBuffDesc(const std::string& clothID, int mode) const
{
    return getVilClothManager()->getVilClothBuffDesc(clothID, mode);
}
std::string DataManager::getVilClothResId(const std::string& clothID) const
{
    return getVilClothManager()->getVilClothResId(clothID);
}
std::string DataManager::getVilClothResIdForVilId(const std::string& villagerID) const
{
    return getVilClothManager()->getVilClothResIdForVilId(villagerID);
}
Ref<Array> DataManager::getVilClothListForVillId(const std::string& villagerID) const
{
    return getVilClothManager()->getVilClothListForVillId(villagerID);
}
bool DataManager::checkExistVilClothBuff(const std::string& clothID) const
{
    return getVilClothManager()->checkExistVilClothBuff(clothID);
}
bool DataManager::checkExistVilClothForVilId(const std::string& villagerID) const
{
    return getVilClothManager()->checkExistVilClothForVilId(villagerID);
}
// Gives out a bare pointer, whereas getVilClothListForVillId() returns a Ref. It carries no
// ownership, so look the record up again instead of storing it.
VilClothData* DataManager::getVilClothData(const std::string& clothID) const
{
    return getVilClothManager()->getVilClothData(clothID);
}
float DataManager::getBuffData(BUFF_TYPE type) const { return getVilClothManager()->getBuffData(type); }
Ref<Array> DataManager::getFarmStayBuffData() const { return getVilClothManager()->getFarmStayBuffData(); }
