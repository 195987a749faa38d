#include "data/tables/GameDataLoader.h"

#include <cstring>

#include "data/codes/TownCodes.h"
#include "data/files/AssetManager.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/Bounds.h"
#include "data/util/Items.h"
#include "data/util/Util.h"
#include "engine/io/Files.h"

// The tables, by the number in their file's name.
enum class GameDataLoader::Table {
    Objects = 1,
    VillagerActions = 2,
    HouseLevels = 3,
    Shop = 4,
    HeartShop = 5,
    Levels = 6,
    CropFields = 7,
    Animations = 8,
    CashPrices = 9,
    BulkBonuses = 10,
    DailyBonuses = 11,
    FriendBonuses = 12,
    InviteBonuses = 13,
    FactoryEco = 14,
    CropEco = 15,
    VillagerActionCounts = 16,
    GiftPacks = 18,
    Clothes = 19,
    CashCouponShop = 20,
    CouponNames = 21,
    MarketSlots = 22,
    Landmarks = 23,
    LoadingPictures = 24,
    GiftObjects = 25,
    CouponShop = 26,
    RecipeSteps = 27,
    RecipeConditions = 28,
    RecipeFlags = 29,
    HouseSkins = 30,
    Products = 31,
    TradeOffers = 32,
    TradeList = 33,
    CashRewards = 34,
    UnionShop = 35,
    ExtraTowns = 36,
};

namespace {

Ref<Dictionary> orEmpty(Ref<Dictionary> table) { return table ? table : make<Dictionary>(); }

Ref<Dictionary> readPlain(const std::string& name)
{
    return readDictionary(AssetManager::shareInstance()->getResourceFilePath(name));
}

int numberIn(const Ref<Dictionary>& table, const std::string& key) { return table ? table->integer(key) : 0; }
int numberIn(const Ref<Dictionary>& table, int key) { return numberIn(table, std::to_string(key)); }

}  // namespace

GameDataLoader::GameDataLoader() = default;
GameDataLoader::~GameDataLoader() = default;

// --- Reading

void GameDataLoader::initAESGameData()
{
    readObjects();
    levels_ = read(Table::Levels);
    shop_ = read(Table::Shop);
    readAnimations();
    tradeList_ = orEmpty(read(Table::TradeList));
    heartShop_ = read(Table::HeartShop);
    cashRewards_ = orEmpty(read(Table::CashRewards));
    unionShop_ = orEmpty(read(Table::UnionShop));
    extraTowns_ = orEmpty(read(Table::ExtraTowns));

    readGiftShop();
    cashCouponShop_ = read(Table::CashCouponShop);
    landmarks_ = Util::loadLandmarkInfo(pathOf(Table::Landmarks));
    couponShop_ = read(Table::CouponShop);

    doInitShopItemList();
    countsAs_.reset();
    doInitShopTabNewItemList();
    doInitShopThemeItemList();
    doInitScrollbarPosition();
}

void GameDataLoader::readObjects()
{
    objects_ = make<IntDictionary>();
    auto records = Util::loadObjectList(pathOf(Table::Objects));
    if (!records) return;
    for (auto& record : *records) objects_->set(as<MapObj>(record)->getObjID(), record);
}

void GameDataLoader::readAnimations()
{
    animations_.clear();
    auto table = read(Table::Animations);
    if (!table) return;
    for (auto& [key, value] : *table) {
        auto* row = as<Data>(value);
        if (!row) continue;
        int numbers[3];
        std::memcpy(numbers, row->bytes().data(), sizeof numbers);
        animations_[toInt(key)] = {numbers[0], numbers[1], numbers[2]};
    }
}

void GameDataLoader::readGiftShop()
{
    auto packs = read(Table::GiftPacks), objects = read(Table::GiftObjects);
    auto* offer = packs ? packs->dictionary("AOS") : nullptr;
    giftShop_ = offer && offer->has("btnenable");
    giftPacks_ = offer ? offer->array("Item") : nullptr;
    giftObjects_ = packs && objects ? objects->array("GiftObjectList") : nullptr;
    giftTabs_ = {};
    if (packs) doInitGiftShopItemList();
}

std::string GameDataLoader::pathOf(Table table)
{
    std::string name = formatText("%dvelk.thd", table);
    auto* assets = AssetManager::shareInstance();
    return table == Table::VillagerActions ? assets->getGlobalResourceFilePath(name)
                                           : assets->getResourceFilePath(name);
}

Ref<Dictionary> GameDataLoader::read(Table table)
{
    return Util::DoloadArrayContentFromFileDicArray(pathOf(table));
}

template <class Parse>
Ref<Object> GameDataLoader::cached(Table table, Parse parse) const
{
    std::string path = pathOf(table);
    uint64_t stamp = Files::shared().stamp(path);
    Parsed& known = parsed_[table];
    if (known.stamp != stamp) known = {stamp, parse(path)};
    return known.value;
}

Ref<Dictionary> GameDataLoader::dictionary(Table table) const
{
    return as<Dictionary>(
        cached(table, [](auto& path) { return Util::DoloadArrayContentFromFileDicArray(path); }));
}

Ref<Array> GameDataLoader::rows(Table table) const
{
    return as<Array>(cached(table, [](auto& path) { return Util::DoLoadArrayDictFromFile(path); }));
}

Ref<Array> GameDataLoader::objects(Table table) const
{
    return as<Array>(cached(table, Util::loadObjectList));
}

// --- Objects

Ref<MapObj> GameDataLoader::getObjectInfoByID(int id) const
{
    auto* known = objects_ && id != kHouseId ? objects_->get<MapObj>(id) : nullptr;
    return known ? make<MapObj>(known) : nullptr;
}

int GameDataLoader::countsAs(int id) const
{
    if (!countsAs_) pairLookalikes();
    if (!countsAs_) return id;
    auto known = countsAs_->find(id);
    return known == countsAs_->end() ? id : known->second;
}

// The local server asks during the login, before the game has loaded `objects_`. So this reads the files.
void GameDataLoader::pairLookalikes() const
{
    auto records = Util::loadObjectList(pathOf(Table::Objects));
    if (records || objects_) countsAs_.emplace();  // before the game's files are unpacked, it tries again
    if (!records) return;
    const auto objects = all<MapObj>(records);
    const Ref<Dictionary> shops[] = {read(Table::Shop), read(Table::HeartShop), read(Table::UnionShop)};
    auto isIn = [](const Ref<Dictionary>& shop, const Ref<MapObj>& object) {
        return shop && shop->has(std::to_string(object->getObjID()));
    };
    auto lookOf = [](const Ref<MapObj>& object) {
        return std::pair(object->getObjType(), object->getRes_id());
    };
    std::map<std::pair<int, int>, int> onSale;
    for (auto& object : objects) {
        if (isIn(shops[0], object)) onSale.emplace(lookOf(object), object->getObjID());
    }
    for (auto& object : objects) {
        auto same = onSale.find(lookOf(object));
        if (same == onSale.end()) continue;
        if (std::ranges::none_of(shops, [&](auto& shop) { return isIn(shop, object); }))
            countsAs_->emplace(object->getObjID(), same->second);
    }
}

Ref<MapObj> GameDataLoader::getHouseUpgradeInfo(int level) const
{
    auto houses = objects(Table::HouseLevels);
    auto* house = houses ? houses->at<MapObj>(level) : nullptr;
    return house ? make<MapObj>(house) : nullptr;
}

bool GameDataLoader::isMyHouseUpgradeUserLevel(int houseLevel) const
{
    return std::ranges::any_of(all<MapObj>(objects(Table::HouseLevels)),
                               [&](auto& house) { return house->getReq_houseLevel() == houseLevel; });
}

Ref<Array> GameDataLoader::getMyhouseSkinUpdateList(int skin) const
{
    auto skins = cached(Table::HouseSkins, Util::loadLandmarkInfo);
    return skins ? as<Dictionary>(skins)->array(std::to_string(skin)) : nullptr;
}

Ref<Array> GameDataLoader::gettillhavenproduct(int kind) const
{
    constexpr int kNeverListed = 10019;
    auto listed = make<Array>();
    if (kind < GoodsFilter::kAll || kind > GoodsFilter::kOthers) return listed;
    for (auto& product : all<MapObj>(objects(Table::Products))) {
        if (product->getObjID() != kNeverListed &&
            (kind == GoodsFilter::kAll || product->getSubType() == kind))
            listed->add(make<MapObj>(product.get()));
    }
    DataManager::sortBysortIndex(listed);
    return listed;
}

Ref<Array> GameDataLoader::getLandmarkInfoList(int id) const
{
    return landmarks_ ? landmarks_->array(std::to_string(id)) : nullptr;
}

Ref<MapObj> GameDataLoader::getLandmarkUpgradeInfo(int id, int64_t ecoPoints) const
{
    for (auto& step : all<MapObj>(getLandmarkInfoList(id))) {
        if (step->getReq_eco() > ecoPoints) return step;
    }
    return {};
}

Ref<MapObj> GameDataLoader::getLandmarkUpgradeInfo(int id, int step) const
{
    for (auto& entry : all<MapObj>(getLandmarkInfoList(id))) {
        if (step > 0 && entry->getUserUpgradeStep() == step) return entry;
    }
    return {};
}

// --- Levels

int GameDataLoader::getMaxLevel() const { return numberIn(levels_, "MaxLevel"); }
int GameDataLoader::getTotalExp(int level) const { return numberIn(levels_, level); }

// A player who reaches the threshold of the second-highest level already gets the highest one.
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
    auto fields = dictionary(Table::CropFields);
    return numberIn(fields, std::min(level, numberIn(fields, "MaxLevel")));
}

int GameDataLoader::nextLevelWithOtherFieldLimit(int level) const
{
    constexpr int kHighestLevel = 10'000;  // keeps a damaged table with a huge level from freezing the game
    auto fields = dictionary(Table::CropFields);
    int allowed = getShopEmptyFieldInfo(level);
    // Above this level the limit stays the same.
    int last = std::min(getMaxLevel(), numberIn(fields, "MaxLevel"));
    for (int next = std::max(level, 0); next < std::min(last, kHighestLevel);) {
        if (numberIn(fields, ++next) != allowed) return next;
    }
    return boundedSum(getMaxLevel(), 1);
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
    return type > 0 && type < int(std::size(kNames)) ? numberIn(dictionary(Table::CashPrices), kNames[type])
                                                     : 0;
}

float GameDataLoader::getOnceBonusExpInfo(ONCE_BONUS_EXP_TYPE type) const
{
    static constexpr const char* kNames[] = {"", "HARVEST_ALL_BONUS_EXP", "WATER_ALL_BONUS_EXP",
                                             "CLEAN_ALL_BONUS_EXP"};
    auto bonuses = dictionary(Table::BulkBonuses);
    return bonuses && type > 0 && type < int(std::size(kNames)) ? bonuses->real(kNames[type]) / 100 : 0;
}

int GameDataLoader::getEcoAddInfo(int factories) const
{
    return numberIn(dictionary(Table::FactoryEco), std::clamp(factories, 1, kEcoTableFactories));
}
int GameDataLoader::getCropEcoAddInfo(int cropFields) const
{
    return numberIn(dictionary(Table::CropEco), std::clamp(cropFields, 1, kEcoTableFields));
}

Ref<Dictionary> GameDataLoader::getDailyBonus(int day) const
{
    auto days = rows(Table::DailyBonuses);
    return days ? days->at<Dictionary>(boundedDifference(day, 1)) : nullptr;
}

Ref<Array> GameDataLoader::getFriendBonusList() const { return rows(Table::FriendBonuses); }
Ref<Array> GameDataLoader::getInviteBonusList() const { return rows(Table::InviteBonuses); }

bool GameDataLoader::getInviteEventType() const
{
    auto steps = getInviteBonusList();
    auto* first = steps ? steps->at<Dictionary>(0) : nullptr;
    return first && first->boolean("eventtype");
}

Ref<Dictionary> GameDataLoader::getCashReward(int id) const
{
    return cashRewards_ ? cashRewards_->dictionary(std::to_string(id)) : nullptr;
}

std::string GameDataLoader::getCouponName(int id) const
{
    auto names = dictionary(Table::CouponNames);
    return names ? names->text(std::to_string(id)) : std::string();
}

Ref<Dictionary> GameDataLoader::getMarketSlotInfo() const
{
    auto slots = dictionary(Table::MarketSlots);
    return slots ? slots->dictionary("MARKETSLOT") : nullptr;
}

// --- Villagers

Ref<Dictionary> GameDataLoader::getVillagerActionList() const { return dictionary(Table::VillagerActions); }
Ref<Dictionary> GameDataLoader::getVillagerActCountList() const
{
    return dictionary(Table::VillagerActionCounts);
}
Ref<Dictionary> GameDataLoader::getVilBuffList() const { return dictionary(Table::Clothes); }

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

// --- Recipes and trade

Ref<Dictionary> GameDataLoader::getReceiptUpgradeInfo() const { return dictionary(Table::RecipeSteps); }
Ref<Dictionary> GameDataLoader::getReceiptRequireInfo() const { return dictionary(Table::RecipeConditions); }
Ref<Dictionary> GameDataLoader::getReceiptFlagInfo() const { return dictionary(Table::RecipeFlags); }
Ref<Dictionary> GameDataLoader::getTradeShopItem() const { return dictionary(Table::TradeOffers); }

// --- Pictures

const GameDataLoader::AnimationInfo* GameDataLoader::getAnimationInfo(int resourceId, bool) const
{
    auto found = animations_.find(resourceId);
    return found == animations_.end() ? nullptr : &found->second;
}

Ref<Dictionary> GameDataLoader::getAnimationOffsetInfo(int id, bool mirrored) const
{
    auto offsets = readPlain("ObjectAnimationPartOffsetInfo.plist");
    return offsets ? offsets->dictionary(formatText(mirrored ? "%d_r" : "%d", id)) : nullptr;
}

Ref<Array> GameDataLoader::getLoaingImageRatioArray() const
{
    auto pictures = dictionary(Table::LoadingPictures);
    return pictures ? pictures->array("LoadingResource") : nullptr;
}
