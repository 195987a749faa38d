#include "data/tables/GameDataLoader.h"

#include <cstring>

#include "data/files/AssetManager.h"
#include "data/records/MapObj.h"
#include "data/records/ObjectInfo.h"
#include "data/store/DataManager.h"
#include "data/util/Bounds.h"
#include "data/util/Util.h"
#include "engine/io/Files.h"

namespace {

std::string tablePath(int number)
{
    std::string name = std::to_string(number) + "velk.thd";
    auto* assets = AssetManager::shareInstance();
    return number == 2 ? assets->getGlobalResourceFilePath(name) : assets->getResourceFilePath(name);
}

Ref<Dictionary> readTable(int number) { return Util::DoloadArrayContentFromFileDicArray(tablePath(number)); }

Ref<Dictionary> readTableOrEmpty(int number)
{
    auto table = readTable(number);
    return table ? table : make<Dictionary>();
}

Ref<Dictionary> readPlain(const std::string& name)
{
    return readDictionary(AssetManager::shareInstance()->getResourceFilePath(name));
}

// The entry of a table by its number; a missing table has none.
Ref<Dictionary> entry(const Dictionary* table, int id)
{
    return table ? table->dictionary(std::to_string(id)) : nullptr;
}

int numberIn(const Ref<Dictionary>& table, const std::string& key) { return table ? table->integer(key) : 0; }
int numberIn(const Ref<Dictionary>& table, int key) { return numberIn(table, std::to_string(key)); }

}  // namespace

GameDataLoader::~GameDataLoader() = default;

// --- Reading

void GameDataLoader::initAESGameData()
{
    readObjects();
    levels_ = readTable(6);
    shop_ = readTable(4);
    readAnimations();
    tradeList_ = readTableOrEmpty(33);
    heartShop_ = readTable(5);
    cashRewards_ = readTableOrEmpty(34);
    unionShop_ = readTableOrEmpty(35);
    extraTowns_ = readTableOrEmpty(36);

    auto gifts = readTable(18);
    auto* offer = gifts ? gifts->dictionary("AOS") : nullptr;
    giftShop_ = offer && offer->has("btnenable");
    giftPacks_ = offer ? offer->array("Item") : nullptr;
    auto giftObjects = readTable(25);
    giftObjects_ = gifts && giftObjects ? giftObjects->array("GiftObjectList") : nullptr;
    giftTabs_ = {};
    if (gifts) doInitGiftShopItemList();

    cashCouponShop_ = readTable(20);
    landmarks_ = Util::loadLandmarkInfo(tablePath(23));
    couponShop_ = readTable(26);

    doInitShopItemList();
    doInitShopTabNewItemList();
    doInitShopThemeItemList();
    doInitScrollbarPosition();
}

void GameDataLoader::readObjects()
{
    objects_ = make<IntDictionary>();
    auto records = Util::loadObjectList(tablePath(1));
    if (!records) return;
    for (auto& record : *records) objects_->set(as<MapObj>(record)->getObjID(), record);
}

void GameDataLoader::readAnimations()
{
    animations_.clear();
    auto table = readTable(8);
    if (!table) return;
    for (auto& [key, value] : *table) {
        auto* row = as<Data>(value);
        if (!row) continue;
        int numbers[3];
        std::memcpy(numbers, row->bytes().data(), sizeof numbers);
        animations_[toInt(key)] = {numbers[0], numbers[1], numbers[2]};
    }
}

template <class Read>
Ref<Object> GameDataLoader::parsed(int number, Read read) const
{
    std::string path = tablePath(number);
    uint64_t stamp = Files::shared().stamp(path);
    Parsed& known = parsed_[number];
    if (known.stamp != stamp) known = {stamp, read(path)};
    return known.value;
}

Ref<Dictionary> GameDataLoader::table(int number) const
{
    return as<Dictionary>(
        parsed(number, [](auto& path) { return Util::DoloadArrayContentFromFileDicArray(path); }));
}

Ref<Array> GameDataLoader::rows(int number) const
{
    return as<Array>(parsed(number, [](auto& path) { return Util::DoLoadArrayDictFromFile(path); }));
}

Ref<Array> GameDataLoader::objects(int number) const
{
    return as<Array>(parsed(number, [](auto& path) { return Util::loadObjectList(path); }));
}

// --- Objects

Ref<MapObj> GameDataLoader::getObjectInfoByID(int id) const
{
    constexpr int kHouse = 100;
    auto* known = objects_ && id != kHouse ? objects_->get<MapObj>(id) : nullptr;
    return known ? make<MapObj>(known) : nullptr;
}

Ref<MapObj> GameDataLoader::getHouseUpgradeInfo(int level) const
{
    auto houses = objects(3);
    auto* house = houses ? houses->at<MapObj>(level) : nullptr;
    return house ? make<MapObj>(house) : nullptr;
}

bool GameDataLoader::isMyHouseUpgradeUserLevel(int houseLevel) const
{
    auto houses = objects(3);
    return houses && std::any_of(houses->begin(), houses->end(), [&](auto& house) {
               return as<MapObj>(house)->getReq_houseLevel() == houseLevel;
           });
}

Ref<Array> GameDataLoader::getMyhouseSkinUpdateList(int skin) const
{
    auto skins = parsed(30, [](auto& path) { return Util::loadLandmarkInfo(path); });
    return skins ? as<Dictionary>(skins)->array(std::to_string(skin)) : nullptr;
}

Ref<Array> GameDataLoader::gettillhavenproduct(int kind) const
{
    constexpr int kNeverListed = 10019;
    auto chosen = make<Array>();
    auto products = objects(31);
    if (!products) return chosen;
    for (auto& item : *products) {
        auto* product = as<MapObj>(item);
        if (product->getObjID() == kNeverListed) continue;
        if (kind == 0 || (kind >= 1 && kind <= 6 && product->getSubType() == kind))
            chosen->add(make<MapObj>(product));
    }
    DataManager::sortBysortIndex(chosen);
    return chosen;
}

Ref<Array> GameDataLoader::getLandmarkInfoList(int id) const
{
    return landmarks_ ? landmarks_->array(std::to_string(id)) : nullptr;
}

Ref<MapObj> GameDataLoader::getLandmarkUpgradeInfo(int id, int64_t ecoPoints) const
{
    auto steps = getLandmarkInfoList(id);
    if (!steps) return {};
    for (auto& step : *steps) {
        if (as<MapObj>(step)->getReq_eco() > ecoPoints) return as<MapObj>(step);
    }
    return {};
}

Ref<MapObj> GameDataLoader::getLandmarkUpgradeInfo(int id, int step) const
{
    auto steps = step > 0 ? getLandmarkInfoList(id) : nullptr;
    if (!steps) return {};
    for (auto& item : *steps) {
        if (as<MapObj>(item)->getUserUpgradeStep() == step) return as<MapObj>(item);
    }
    return {};
}

// --- Levels

int GameDataLoader::getMaxLevel() const { return numberIn(levels_, "MaxLevel"); }
int GameDataLoader::getTotalExp(int level) const { return numberIn(levels_, level); }

// The last level begins with the threshold of the one before it.
int GameDataLoader::getLevelFromExp(int64_t experience) const
{
    if (!levels_) return 0;
    int most = getTotalExp(getMaxLevel());
    for (int level = 1; level < levels_->count(); ++level) {
        if (getTotalExp(level + 1) >= most) return getMaxLevel();
        if (getTotalExp(level) <= experience && experience < getTotalExp(level + 1)) return level;
    }
    return 1;
}

int GameDataLoader::getLevelExp(int level) const
{
    int next = getTotalExp(boundedSum(level, 1));
    return next > 0 ? boundedDifference(next, getTotalExp(level)) : 0;
}

int GameDataLoader::requiredExpToCurrentLevel(int level) const
{
    return levels_ && levels_->has(std::to_string(level)) ? getTotalExp(level) : 1;
}

int GameDataLoader::requiredExpToNextLevel(int level) const
{
    return getLevelExp(std::min(level, boundedDifference(getMaxLevel(), 1)));
}

int GameDataLoader::getShopEmptyFieldInfo(int level) const
{
    auto fields = table(7);
    return numberIn(fields, std::min(level, numberIn(fields, "MaxLevel")));
}

// --- Prices and bonuses

int GameDataLoader::getCashInfo(CASH_INFO_TYPE type) const
{
    static constexpr const char* kNames[] = {
        "",
        "WATER_ALL_HEART_CASH",
        "HARVEST_ALL_HEART_CASH",
        "CLEAN_ALL_HEART_CASH",
        "INSTANTLY_PRODUCING_HARD_CASH",
        "INSTANTLY_CONSTRUCTING_HARD_CASH",
        "REVIVE_HARD_CASH",
        "INIT_HARD_CASH",
        "INIT_GAME_CASH",
        "LEVEL_UP_BONUS_CASH",
        "PROPOSE_CASH",
        "COMMISSION_CASH",
        "HELP_ALL_HEART_CASH",
        "HEARTCOLLECT_ALL_HEART_CASH",
        "PLANT_ALL_HEART_CASH",
        "OPEN_NO_VIP_TRAIN",
        "OPEN_VIP_TRAIN",
    };
    return type > 0 && type < int(std::size(kNames)) ? numberIn(table(9), kNames[type]) : 0;
}

float GameDataLoader::getOnceBonusExpInfo(ONCE_BONUS_EXP_TYPE type) const
{
    static constexpr const char* kNames[] = {"", "HARVEST_ALL_BONUS_EXP", "WATER_ALL_BONUS_EXP",
                                             "CLEAN_ALL_BONUS_EXP"};
    auto bonuses = table(10);
    return bonuses && type > 0 && type < int(std::size(kNames)) ? bonuses->real(kNames[type]) / 100 : 0;
}

int GameDataLoader::getEcoAddInfo(int factories) const
{
    return numberIn(table(14), std::clamp(factories, 1, 750));
}
int GameDataLoader::getCropEcoAddInfo(int cropFields) const
{
    return numberIn(table(15), std::clamp(cropFields, 1, 75));
}

Ref<Dictionary> GameDataLoader::getDailyBonus(int day) const
{
    auto days = rows(11);
    return days ? days->at<Dictionary>(day - 1) : nullptr;
}

Ref<Array> GameDataLoader::getFriendBonusList() const { return rows(12); }
Ref<Array> GameDataLoader::getInviteBonusList() const { return rows(13); }

bool GameDataLoader::getInviteEventType() const
{
    auto steps = getInviteBonusList();
    auto* first = steps ? steps->at<Dictionary>(0) : nullptr;
    return first && first->boolean("eventtype");
}

Ref<Dictionary> GameDataLoader::getCashReward(int id) const { return entry(cashRewards_, id); }

std::string GameDataLoader::getCouponName(int id) const
{
    auto names = table(21);
    return names ? names->text(std::to_string(id)) : std::string();
}

Ref<Dictionary> GameDataLoader::getMarketSlotInfo() const
{
    auto slots = table(22);
    return slots ? slots->dictionary("MARKETSLOT") : nullptr;
}

// --- Villagers

Ref<Dictionary> GameDataLoader::getVillagerActionInfo(const std::string& name) const
{
    Ref<Dictionary> actions = getVillagerActionList();
    return actions ? actions->dictionary(name) : nullptr;
}

Ref<Dictionary> GameDataLoader::getVillagersAppearInfo() const
{
    return readPlain("VillagersAppearInfo.plist");
}

Ref<Array> GameDataLoader::getVillagerInfoList() const
{
    auto villagers =
        readDictionary(AssetManager::shareInstance()->getGlobalResourceFilePath("Villagers.plist"));
    return villagers ? villagers->array("1") : nullptr;
}

Ref<Dictionary> GameDataLoader::getBonusDataInfo() const { return readPlain("BuddyTownBounsType.plist"); }
Ref<Dictionary> GameDataLoader::getNPCTownPlist() const { return readPlain("NPC_Town.plist"); }

// --- Pictures

const GameDataLoader::AnimationInfo* GameDataLoader::getAnimationInfo(int resourceId, bool) const
{
    auto found = animations_.find(resourceId);
    return found == animations_.end() ? nullptr : &found->second;
}

Ref<Dictionary> GameDataLoader::getAnimationOffsetInfo(int id, bool mirrored) const
{
    auto offsets = readPlain("ObjectAnimationPartOffsetInfo.plist");
    return offsets ? offsets->dictionary(format(mirrored ? "%d_r" : "%d", id)) : nullptr;
}

Ref<Array> GameDataLoader::getLoaingImageRatioArray() const
{
    auto pictures = table(24);
    return pictures ? pictures->array("LoadingResource") : nullptr;
}
