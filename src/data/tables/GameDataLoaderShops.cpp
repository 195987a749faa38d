/*
 * Sorts the game's objects into the shop, gift, union and theme lists and serves those lists to
 * the windows, filtered and sorted by the choices made in the UI. The filling methods walk
 * objects_ and need it and the shop tables to be loaded first. They place the objects by the
 * kShopPlaces table and keep the results in tabs_, giftTabs_, unionItems_, recipes_ and themes_.
 * The list methods then build a new array per query, so a window can reorder its list without
 * disturbing the stored one. The objects in the lists are shared, however: a town index or state
 * set on one shows up wherever that object is listed. Scroll positions are kept here as well,
 * independent of the rest.
 */
#include "data/codes/BoxCodes.h"
#include "data/codes/CashCodes.h"
#include "data/codes/ShopCodes.h"
#include "data/codes/SortOrders.h"
#include "data/codes/TownCodes.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/tables/GameDataLoader.h"
#include "data/util/Bounds.h"
#include "data/util/Items.h"
#include "game/flow/GameManager.h"
#include "ui/screens/UIManager.h"

namespace {

// The shop tabs that sell an object type, and the tabs that are marked "new" for a new object of the type.
struct ShopPlace {
    int type;
    int tab;          // the tab that sells the type; 0: none
    bool decoration;  // sold in the tabs of decorations and of themes, too
    bool gift;        // can be sent to friends as a gift
    int mark;         // the tab that is marked "new"
    int parentMark;   // the tab above that one, which is marked, too; 0: none
};

using namespace ShopTab;

// Equals kTabs, the last slot of newMarks_, so a type without a tab to mark can still be written
// there without a bounds check.
constexpr int kNoMark = 30;

// A type needs one row, as the first match wins. The selling tab and the marked tab may differ: a
// cook room is sold among the vaults but marks the cash tab. A row with gift set must name a tab,
// because the gift filler uses it without checking for 0.
constexpr ShopPlace kShopPlaces[] = {
    // type, tab, decoration, gift, mark, parent mark
    {otEmptyField, kCrops, false, true, kCrops, 0},
    {otCrop, kCrops, false, true, kCrops, 0},
    {otTree, kTrees, false, true, kTrees, 0},
    {otShed, kBuildings, false, true, kBuildings, 0},
    {otFactory, kBuildings, false, true, kBuildings, 0},
    {otVault, kVaults, false, false, kVaults, kCash},
    {otObject, kAccessories, true, true, kAccessories, kObjects},
    {otRoad, kRoads, true, true, kRoads, kObjects},
    {otFieldMap, kTownExtension, false, true, kTownExtension, 0},
    {otTile, kTiles, false, true, kTiles, kBackgrounds},
    {otNature, kNature, true, true, kNature, kObjects},
    {otVehicle, kVehicles, true, true, kVehicles, kObjects},
    {otBuilding, kHouses, true, true, kHouses, kObjects},
    {otWall, kWalls, true, true, kWalls, 0},
    {otWater, kWater, true, true, kWater, kObjects},
    {otTopiary, kNature, true, true, kNature, kObjects},
    {otTheme, kThemes, false, true, kNoMark, 0},
    {otSky, kSky, true, true, kSky, kObjects},
    {otLandMark, kLandmarks, true, true, kLandmarks, kObjects},
    {otCookRoom, kVaults, false, false, kCash, 0},
    {otHouseSkin, kHouseSkins, false, false, kNoMark, 0},
    {otThemePark, kThemeParks, false, false, kThemeParks, kCash},
    {otBackground, kBackgrounds, false, true, kBackgrounds, kBackgrounds},
    {otFieldScenery, kFieldScenery, false, true, kFieldScenery, kBackgrounds},
    {otOtherDecoration, 0, true, false, kNoMark, kObjects},
    {otSocialItem, 0, false, false, kSocial, 0},
    {otCashPack, kCash, false, false, kCash, kCash},
    {otGoldPack, kGoldExchange, false, false, kGoldExchange, kCash},
    {otHeartPack, kHeartExchange, false, false, kHeartExchange, kCash},
    {otCashCoupon, kTickets, false, false, kNoMark, 0},
    {otCoupon, kCoupons, false, false, kNoMark, kCash},
};

// Searches the table from the top. A type without a row gets tab 0 and no decoration or gift flag,
// so the fillers put it in no tab, and its "new" flag goes to kNoMark.
ShopPlace shopPlaceOf(OBJECT_TYPE type)
{
    for (auto& place : kShopPlaces) {
        if (place.type == type) return place;
    }
    return {type, 0, false, false, kNoMark, 0};
}

// Both ranges include their ends: 41013 is a union pack, 41014 is not.
bool isUnionPack(int id) { return (id >= 41007 && id <= 41013) || (id >= 42050 && id <= 42055); }
// The cash packs that the normal shop may show: the union packs and one more. The union list
// itself doesn't accept 41300.
bool isCashPack(int id) { return isUnionPack(id) || id == 41300; }

// Every index other than 1 and 2 means the main town. That includes 0, which numberOf returns for
// an object without an offer.
int townOfIndex(int index)
{
    return index == 1 ? kFirstExtraTownId : index == 2 ? kSecondExtraTownId : kMainTownId;
}

// A missing offer reads as 0, so callers can't tell it from an offer whose number is 0. Use
// isListed or offerIn when the difference matters.
int numberOf(const Dictionary* offer, const char* key) { return offer ? offer->integer(key) : 0; }

bool isListed(const Dictionary* shop, int id) { return shop && shop->has(std::to_string(id)); }

// Shops of this form are keyed by the object id as decimal text. A null result means that the shop
// isn't loaded or doesn't list the id.
const Dictionary* offerIn(const Dictionary* shop, int id)
{
    return shop ? shop->dictionary(std::to_string(id)) : nullptr;
}

// Gift shops are plain lists, so this walks them entry by entry and returns the first with the id.
// Entries that aren't dictionaries are skipped.
const Dictionary* offerIn(const Array* gifts, int id)
{
    if (!gifts) return nullptr;
    for (auto& item : *gifts) {
        auto* offer = as<Dictionary>(item);
        if (offer && offer->integer("id") == id) return offer;
    }
    return nullptr;
}

template <class Tabs>
void resetTabs(Tabs& tabs)
{
    // Slot 0 gets an array too, so the fillers can add to and sort every slot without a null
    // check.
    for (auto& tab : tabs) tab = make<Array>();
}

void sortByIndexAlone(Array* objects)
{
    objects->sort(
        [](Object* a, Object* b) { return as<MapObj>(a)->getSortIndex() < as<MapObj>(b)->getSortIndex(); });
}

// The resource id decides between equal sort indexes: (5, 200) comes before (5, 300), and both
// before (6, 100).
void sortByIndexAndArt(Array* objects)
{
    objects->sort([](Object* a, Object* b) {
        auto *first = as<MapObj>(a), *second = as<MapObj>(b);
        return std::pair(first->getSortIndex(), first->getRes_id()) <
               std::pair(second->getSortIndex(), second->getRes_id());
    });
}

// Builds a new array that keeps the order of the old one. A null list gives an empty array, so
// callers needn't check the result. The list must hold only MapObj, since keep receives the cast
// pointer unchecked.
template <class Keep>
Ref<Array> filtered(const Array* objects, Keep keep)
{
    auto kept = make<Array>();
    if (!objects) return kept;
    for (auto& object : *objects) {
        if (keep(as<MapObj>(object))) kept->add(object);
    }
    return kept;
}

}  // namespace

// --- What is on offer

bool GameDataLoader::isShopItem(int id) const { return isListed(shop_, id); }
bool GameDataLoader::isHeartShopItem(int id) const { return isListed(heartShop_, id); }
bool GameDataLoader::isUnionShopItem(int id) const { return isListed(unionShop_, id); }
bool GameDataLoader::existGiftObjectList(int id) const { return offerIn(giftObjects_, id); }
int GameDataLoader::getTownIndexDefaultShop(int id) const { return numberOf(offerIn(shop_, id), "town"); }
int GameDataLoader::getTownIndexHeartShop(int id) const { return numberOf(offerIn(heartShop_, id), "town"); }
int GameDataLoader::getTownIndexUnionShop(int id) const { return numberOf(offerIn(unionShop_, id), "town"); }
int GameDataLoader::getTownIndexGiftShop(int id) const { return numberOf(offerIn(giftPacks_, id), "town"); }
int GameDataLoader::getTownIndexGiftObjectShop(int id) const
{
    return numberOf(offerIn(giftObjects_, id), "town");
}
int GameDataLoader::getGiftShopItemFlagType(int id) const
{
    return numberOf(offerIn(giftPacks_, id), "flag");
}
int GameDataLoader::getGiftObjectItemFlagType(int id) const
{
    return numberOf(offerIn(giftObjects_, id), "flag");
}

// The first shop that lists the id decides, even if its flag is 0; later shops aren't asked then.
// The gift lists have their own flags and methods.
int GameDataLoader::getItemFlagType(int id) const
{
    for (auto* shop : {&shop_, &unionShop_, &heartShop_, &cashCouponShop_, &couponShop_}) {
        if (auto* offer = offerIn(*shop, id)) return offer->integer("flag");
    }
    return 0;
}

bool GameDataLoader::getGiftShopEnable() const { return giftShop_ && !gameManager()->isTutorial(); }

int GameDataLoader::convertTypeNumber(OBJECT_TYPE type) { return shopPlaceOf(type).mark; }

// --- Filling the shops, after the tables were read

void GameDataLoader::doInitShopItemList()
{
    resetTabs(tabs_);
    recipes_ = make<Array>();
    unionItems_ = make<Array>();
    // Each object takes one route: the heart shop comes before the union shop, and that before the
    // normal tabs. An id listed in several shops thus shows up only in the first of them.
    for (auto& [id, item] : *objects_) {
        auto* object = as<MapObj>(item);
        int type = object->getObjType();
        if (isHeartShopItem(id)) {
            // The town index is written to the object in objects_ itself. doInitGiftShopItemList
            // and offeredIn write the same field, so the last writer decides what getTownIndex
            // returns.
            object->setTownIndex(getTownIndexHeartShop(id));
            tabs_[kSocial]->add(item);
            continue;
        }
        if (isUnionShopItem(id)) {
            object->setTownIndex(getTownIndexUnionShop(id));
            // Union cash packs must lie in the known id ranges; objects of other types need only
            // the shop entry.
            if (type != otCashPack || isUnionPack(id)) unionItems_->add(item);
            continue;
        }
        // These types pass without an entry in shop_. Coupons of both kinds are matched with their
        // own shops later, in offeredIn, and recipes have no row in kShopPlaces, so they end up in
        // recipes_ alone.
        bool always = type == otRecipe || type == otHouseSkin || type == otCashCoupon || type == otCoupon;
        if (!isShopItem(id) && !always) continue;
        object->setTownIndex(getTownIndexDefaultShop(id));
        if (type == otRecipe) recipes_->add(item);
        // Being listed in shop_ isn't enough for a cash pack: one with the id 41014 is left out,
        // one with 41010 goes on to its tab.
        if (type == otCashPack && !isCashPack(id)) continue;
        ShopPlace place = shopPlaceOf(type);
        if (place.tab) tabs_[size_t(place.tab)]->add(item);
        // A decoration is listed twice, in its own tab and in the tab of all objects, from which
        // the "new" list is drawn.
        if (place.decoration) tabs_[kObjects]->add(item);
    }
    for (auto& tab : tabs_) sortByIndexAndArt(tab);
    sortByIndexAndArt(unionItems_);
}

void GameDataLoader::doInitGiftShopItemList()
{
    resetTabs(giftTabs_);
    for (auto& [id, item] : *objects_) {
        auto* object = as<MapObj>(item);
        // Cash packs are looked up in giftPacks_ and accepted by isGiftProduct. All other objects
        // are looked up in giftObjects_ and also need the gift flag of their type.
        if (object->getObjType() == otCashPack) {
            object->setTownIndex(getTownIndexGiftShop(id));
            if (isGiftProduct(id)) giftTabs_[kCash]->add(item);
            continue;
        }
        // Set before the check below, so an object that can't be a gift gets a town index as well,
        // which is 0 if giftObjects_ doesn't list it.
        object->setTownIndex(getTownIndexGiftObjectShop(id));
        ShopPlace place = shopPlaceOf(object->getObjType());
        if (!place.gift || !existGiftObjectList(id)) continue;
        giftTabs_[size_t(place.tab)]->add(item);
        if (place.decoration) giftTabs_[kObjects]->add(item);
    }
    for (auto& tab : giftTabs_) sortByIndexAndArt(tab);
}

void GameDataLoader::doInitShopThemeItemList()
{
    themes_.clear();
    for (auto& [id, item] : *objects_) {
        auto* object = as<MapObj>(item);
        // Only decorations sold in the normal shop join a theme; those offered just for hearts or
        // in the union shop don't. A theme number of 0 or less means no theme.
        if (object->getTheme() <= 0 || !isShopItem(id) || !shopPlaceOf(object->getObjType()).decoration)
            continue;
        auto& theme = themes_[object->getTheme()];
        // The lookup above creates a null entry for a theme seen for the first time.
        if (!theme) theme = make<Array>();
        theme->add(item);
    }
}

void GameDataLoader::doInitShopTabNewItemList()
{
    newMarks_ = {};
    // The first flag other than "none" and "licensed" stays on the tab. With the flags licensed,
    // new, event in that order, the tab ends up as new.
    auto offer = [&](int tab, int flag) {
        int& mark = newMarks_[size_t(tab)];
        if (mark == ItemFlag::kNone || mark == ItemFlag::kLicensed) mark = flag;
    };
    auto eachOffer = [](const Dictionary* shop, auto take) {
        if (!shop) return;
        for (auto& [id, item] : *shop) {
            if (auto* entry = as<Dictionary>(item)) take(entry);
        }
    };

    // Unlike the tab marks, tradeNew_ isn't reset here: once true, it stays so until
    // setIsTradeNewItem(false).
    eachOffer(tradeList_,
              [&](Dictionary* entry) { tradeNew_ = tradeNew_ || entry->integer("flag") != ItemFlag::kNone; });
    eachOffer(heartShop_, [&](Dictionary* entry) { offer(kSocial, entry->integer("flag")); });
    eachOffer(couponShop_, [&](Dictionary* entry) { offer(kCash, entry->integer("flag")); });
    eachOffer(shop_, [&](Dictionary* entry) {
        // A missing id would read as 0, the crop field.
        bool complete = entry->has("id") && entry->has("flag");
        // An entry whose id isn't in objects_ gives null and marks nothing.
        auto* object = complete ? objects_->get<MapObj>(entry->integer("id")) : nullptr;
        if (!object) return;
        ShopPlace place = shopPlaceOf(object->getObjType());
        offer(place.mark, entry->integer("flag"));
        // The parent is marked even if the type has no tab of its own to mark: otOtherDecoration
        // marks kObjects this way. Where tab and parent are the same, the second call changes
        // nothing.
        if (place.parentMark) offer(place.parentMark, entry->integer("flag"));
    });
}

bool GameDataLoader::isShopTabNewItem(SHOP_TAB_TYPE tab) const
{
    // A tab number out of range counts as unmarked instead of reading past the array.
    int mark = tab >= 0 && tab <= kTabs ? newMarks_[size_t(tab)] : ItemFlag::kNone;
    // A licensed mark is stored but doesn't make the tab count as new.
    return mark == ItemFlag::kNew || mark == ItemFlag::kEvent;
}

// --- Lists for the windows

Ref<Array> GameDataLoader::shopItemList(SHOP_TAB_TYPE tab) const
{
    auto* ui = uiManager();
    // The slots are null until doInitShopItemList has run; a window that asks earlier gets an
    // empty list.
    if (tab < 1 || tab > kTabs || !tabs_[size_t(tab)]) return make<Array>();
    const Ref<Array>& objects = tabs_[size_t(tab)];
    switch (tab) {
        case kCrops:
            return sorttypeNLevelArray(objects, ui->getSelectedCropSubTabLevelType(),
                                       ui->getSelectedCropSubTabSortType(), ui->getSelectedCropSubTabType());
        case kBuildings:
            return sortShedShop(objects);
        case kTownExtension: {
            // Two conditions apply: the extension must be larger than the present town, and it
            // must be offered for the town the player is in.
            auto fitting = largerThanTown(objects);
            int town = dataManager()->getTownObjID();
            fitting = filtered(fitting,
                               [&](MapObj* object) { return townOfIndex(object->getTownIndex()) == town; });
            sortByIndexAlone(fitting);
            return fitting;
        }
        case kCash: {
            // Ids the player is not to be offered, stored as text. Without such a list, all packs
            // stay.
            auto* refused = dataManager()->getDoNotBuySeed();
            return filtered(objects, [&](MapObj* object) {
                return !refused || std::none_of(refused->begin(), refused->end(), [&](auto& id) {
                    return toInt(textOf(id)) == object->getObjID();
                });
            });
        }
        case kNewObjects:
            return newDecorations(tabs_);
        case kThemeObjects: {
            auto items = themeItems();
            sortByIndexAlone(items);
            return items;
        }
        case kTickets:
            // The tab was filled with all tickets, offered or not, so the choice is made here
            // against the ticket shop. Coupons below work the same way.
            return offeredIn(objects, cashCouponShop_);
        case kCoupons:
            return offeredIn(objects, couponShop_);
        default:
            return sortDefaultShop(objects);
    }
}

Ref<Array> GameDataLoader::giftShopItemList(SHOP_TAB_TYPE tab) const
{
    if (tab < 1 || tab > kTabs || !giftTabs_[size_t(tab)]) return make<Array>();
    switch (tab) {
        case kNewObjects:
            return newDecorations(giftTabs_);
        case kThemeObjects:
            return themeItems();
        case kTownExtension: {
            // Only the extension to the next larger town can be sent as a gift.
            auto larger = largerThanTown(giftTabs_[kTownExtension]);
            // Finds the smallest extension that is larger than the town. If 28x28, 24x24 and 32x32
            // are left for a town of 20, next ends up at 24x24. On an empty list it stays null,
            // but then the loop below has no pass that would use it.
            MapObj* next = nullptr;
            for (auto& item : *larger) {
                auto* object = as<MapObj>(item);
                if (!next || (object->getObjWidth() <= next->getObjWidth() &&
                              object->getObjHeight() <= next->getObjHeight()))
                    next = object;
            }
            for (auto& item : *larger) {
                auto* object = as<MapObj>(item);
                bool isNext = object->getObjWidth() == next->getObjWidth() &&
                              object->getObjHeight() == next->getObjHeight();
                // The state is written both ways, so a ready mark from a call with another town
                // size doesn't linger in this list. It is set on the shared object, not on a copy.
                object->setState(isNext ? osReady : osNone);
            }
            sortByIndexAlone(larger);
            return larger;
        }
        default:
            return giftTabs_[size_t(tab)]->copy();
    }
}

Ref<Array> GameDataLoader::largerThanTown(const Array* extensions)
{
    // The town is square, described by one number, and both sides must exceed it: for 20, an
    // extension of 24x24 is kept and one of 20x24 is not.
    int size = dataManager()->getTownSize();
    return filtered(extensions, [&](MapObj* object) {
        return object->getObjWidth() > size && object->getObjHeight() > size;
    });
}

Ref<Array> GameDataLoader::newDecorations(const Tabs& tabs) const
{
    // The flag comes from the shops even when the gift tabs are passed in; the flags in the gift
    // lists play no part.
    return filtered(tabs[kObjects],
                    [&](MapObj* object) { return getItemFlagType(object->getObjID()) == ItemFlag::kNew; });
}

Ref<Array> GameDataLoader::themeItems() const
{
    // Uses the theme last set with setThemeIndex. A theme without objects gives an empty list, and
    // a known one gives a copy that the caller may sort.
    auto theme = themes_.find(theme_);
    return theme == themes_.end() ? make<Array>() : theme->second->copy();
}

Ref<Array> GameDataLoader::offeredIn(const Array* objects, const Dictionary* shop)
{
    auto offered = filtered(objects, [&](MapObj* object) { return isListed(shop, object->getObjID()); });
    // doInitShopItemList took the town from the normal shop. It is replaced here by the town in
    // the shop that makes this offer.
    for (auto& item : *offered) {
        auto* object = as<MapObj>(item);
        object->setTownIndex(numberOf(offerIn(shop, object->getObjID()), "town"));
    }
    return offered;
}

Ref<Array> GameDataLoader::getUnionShopItem() const
{
    auto* ui = uiManager();
    int tab = ui->getSelectedVipTab();
    // The three tabs don't overlap: producing buildings, cash packs, and everything else. Any
    // other tab number gives an empty list.
    auto items = filtered(unionItems_, [&](MapObj* object) {
        int type = object->getObjType();
        bool factory = type == otThemePark || type == otShed || type == otFactory;
        if (tab == VipTab::kBuildings) return factory;
        if (tab == VipTab::kObjects) return !factory && type != otCashPack;
        return tab == VipTab::kCash && type == otCashPack;
    });
    ShopSortByCondition(items, tab == VipTab::kBuildings ? ui->getSelectedVipShopTabSortType()
                                                         : ui->getSelectedVipObjTabSortType());
    return items;
}

Ref<Array> GameDataLoader::upgradeItemListWithUserLevel(int level) const
{
    // The whole tabs: what a level unlocks doesn't depend on the filters of the shop.
    auto opening = make<Array>();
    MapObj* field = nullptr;
    for (auto& object : all<MapObj>(tabs_[size_t(kCrops)])) {
        if (object->getObjID() == kEmptyFieldId) field = object;
        if (object->getReq_level() == level) opening->add(object);
    }
    // The gain over the level below. If level 7 allows 25 fields and level 8 allows 30, reaching
    // level 8 shows 5 fields; with an unchanged limit no entry is added.
    const int moreFields = getShopEmptyFieldInfo(level) - getShopEmptyFieldInfo(boundedSum(level, -1));
    if (field && moreFields > 0) {
        // A separate object, so that the amount isn't set on the crop field that the shop shows.
        auto gained = make<MapObj>(field);
        gained->setAmount(moreFields);
        opening->insert(0, gained);
    }
    for (int tab : {kBuildings, kTrees, kVaults}) {
        const Ref<Array>& sold = tabs_[size_t(tab)];
        auto now = filtered(sold, [&](MapObj* object) { return object->getReq_level() == level; });
        opening->addAll(now);
    }

    constexpr int kCashBonusId = 30000, kCashBonusPicture = 30001;
    auto bonus = make<MapObj>();
    bonus->setObjID(kCashBonusId);
    bonus->setRes_id(kCashBonusPicture);
    bonus->setAmount(getCashInfo(CashInfo::kLevelUp));
    // Inserted last at the front, so the cash bonus leads, followed by the gained fields, the
    // crops, and then the buildings, trees and vaults.
    opening->insert(0, bonus);
    return opening;
}

// --- Sorting

bool GameDataLoader::bLevel_index(int level, int band)
{
    // The last level of each band; bands count from 1.
    constexpr int kLastLevels[] = {10, 20, 30, 40, 50, 60, 70, 90};
    // A band outside the table stands for all levels.
    if (band < 1 || band > std::ssize(kLastLevels)) return true;
    // Band 3 accepts levels 21 to 30 and band 8 accepts 71 to 90. Band 1 has no lower end, so
    // level 0 belongs to it. Levels above 90 are found only without a band.
    return level <= kLastLevels[band - 1] && (band == 1 || level > kLastLevels[band - 2]);
}

Ref<Array> GameDataLoader::sorttypeNLevelArray(const Array* objects, int band, SHOPSORT_ENUM sort,
                                               int currency)
{
    auto fitting = filtered(objects, [&](MapObj* object) {
        if (!bLevel_index(object->getReq_level(), band)) return false;
        // An object with both prices passes under either currency. A price of 0 means that it
        // isn't sold for that currency. Other currency values don't filter.
        if (currency == PriceTab::kGold) return object->getBuy_gamecash() > 0;
        if (currency == PriceTab::kCash) return object->getBuy_hardcash() > 0;
        return true;
    });
    ShopSortByCondition(fitting, sort);
    return fitting;
}

Ref<Array> GameDataLoader::sortShedShop(const Array* objects)
{
    auto* ui = uiManager();
    return sorttypeNLevelArray(objects, ui->getSelectedShedSubTabLevelType(),
                               ui->getSelectedShedSubTabSortType(), ui->getSelectedShedSubTabType());
}

void GameDataLoader::sortBuyLimit(Array* objects)
{
    objects->sort([](Object* a, Object* b) {
        // The limits are swapped between the two pairs, which turns their order around, while the
        // ids stay ascending: limit 5 with id 10, limit 5 with id 12, then limit 3.
        auto *first = as<MapObj>(a), *second = as<MapObj>(b);
        return std::pair(second->getBuy_limit(), first->getObjID()) <
               std::pair(first->getBuy_limit(), second->getObjID());
    });
}

void GameDataLoader::sortJuniorPack(Array* objects)
{
    // Held by a Ref, so the pack outlives its removal from the list below.
    Ref<MapObj> pack = as<MapObj>(objects->last());
    if (!pack || !isJuniorPack(pack->getObjID())) return;
    // Read before the removal. If the first object has a purchase limit, the pack goes second,
    // otherwise first. When the pack is the only object, the list is empty after the removal, and
    // it goes back to position 0.
    bool afterFirst = objects->at<MapObj>(0)->getBuy_limit() > 0;
    objects->removeLast();
    objects->insert(afterFirst && !objects->empty() ? 1 : 0, pack);
}

namespace {

std::string nameOf(const MapObj* object) { return dataManager()->getLocaleItemName(object->getObjID()); }

// The rank of a name by its first character: other scripts come first, then Latin letters, then digits and
// signs.
int classOfName(const std::string& name)
{
    // Plain char may be signed, and a byte from 0x80 up would then compare as negative.
    auto first = static_cast<unsigned char>(name.empty() ? '\0' : name.front());
    if (first >= 0x80) return 9000;
    if (first > 0x40) return 10000;
    // The signs from ':' to '?' come just before the digits and the remaining signs. An empty name
    // lands in the last class, with the digits.
    return first >= ':' && first <= '?' ? 11001 : 11002;
}

int sellPriceOfProduct(const MapObj* object)
{
    // An object whose product is unknown counts as yielding 0.
    auto product = dataManager()->getObjectInfoByID(object->getProduct_id());
    return product ? product->getSell_gamecash() : 0;
}

}  // namespace

int GameDataLoader::getConditionValue(const MapObj* object, SHOPSORT_ENUM sort)
{
    using namespace ShopSort;
    // Both directions of a criterion are mapped to the same case, so this gives only the value;
    // ShopSortByCondition applies the direction.
    switch (SortOrder::highestFirst(sort)) {
        case kGoldMost:
            return object->getBuy_gamecash();
        case kSizeMost:
            // Multiplied as double, because the product of two large int sizes could overflow.
            return cutToInt(double(object->getObjWidth()) * object->getObjHeight());
        case kCashMost:
            return object->getBuy_hardcash();
        case kEcoMost:
            return object->getOption_eco();
        case kExpMost:
            return object->getExp_harvesting();
        case kLevelMost:
            return object->getReq_level();
        case kYieldMost:
            return sellPriceOfProduct(object);
        case kNameLast:
            // Only the coarse class of the name. Names within a class are compared in
            // ShopSortByCondition.
            return classOfName(nameOf(object));
        case kTimeMost:
            return object->getTime_growth();
        case kById:
            // For another sort value that maps to this case, all keys are equal, and the final
            // comparison by id decides.
            return sort == kById ? object->getObjID() : 0;
        default:
            return 0;
    }
}

void GameDataLoader::ShopSortByCondition(Array* objects, SHOPSORT_ENUM sort)
{
    constexpr int kLast = 2'000'000'000;
    if (!objects || sort == ShopSort::kAsLoaded) return;
    bool ascending = SortOrder::isLowestFirst(sort);

    // Names and products are slow to look up, so each object's key is computed once.
    struct Key {
        // Owns the object while the list is emptied and refilled.
        Ref<Object> object;
        int id, step, value;
        std::string name;
    };
    std::vector<Key> keys;
    for (auto& item : *objects) {
        auto* object = as<MapObj>(item);
        int value = getConditionValue(object, sort);
        // Zero mostly means that the object lacks the property, such as a price. In ascending
        // order it goes to the end: 0, 5, 3 becomes 3, 5, 0. In descending order zeros come after
        // all positive values anyway.
        if (ascending && value == 0) value = kLast;
        // The name is filled in only for the two sorts by name. Otherwise it is empty for all, and
        // the comparison of names below finds no difference.
        keys.push_back({item, object->getObjID(), object->getUserUpgradeStep(), value,
                        SortOrder::areSameValue(sort, ShopSort::kNameLast) ? nameOf(object) : std::string()});
    }
    std::stable_sort(keys.begin(), keys.end(), [&](const Key& a, const Key& b) {
        // The empty crop field leads in both directions, whatever its value. After this line
        // either both objects are fields or neither is, so testing a alone is enough in the next
        // one.
        if ((a.id == kEmptyFieldId) != (b.id == kEmptyFieldId)) return a.id == kEmptyFieldId;
        if (a.id != kEmptyFieldId && a.value != b.value) return (a.value < b.value) == ascending;
        if (a.name != b.name) return (a.name < b.name) == ascending;
        // Ids and upgrade steps ascend in both directions, which keeps the order of equal objects
        // the same from one call to the next.
        return std::pair(a.id, a.step) < std::pair(b.id, b.step);
    });
    objects->clear();
    for (auto& key : keys) objects->add(key.object);
}

// --- Scroll positions

namespace {

// The number of remembered positions for each list. A list with only one position ignores the index.
constexpr int kSlotCounts[] = {256, 13, 7, 0, 12, 1, 1, 4, 3, 1, 12, 1, 4, 3, 1, 21, 4, 0, 1, 0, 10};

std::optional<std::pair<SCROLLBAR_POSITION_TYPE, int>> slotOf(SCROLLBAR_POSITION_TYPE list, int index)
{
    if (list < 0 || list >= std::ssize(kSlotCounts)) return {};
    // List 5 has one position, so index 7 becomes 0. List 1 has 13 and accepts 0 to 12. List 3 has
    // none, so no index is valid.
    if (kSlotCounts[list] == 1) index = 0;
    if (index < 0 || index >= kSlotCounts[list]) return {};
    // Storage and album share one position.
    return {{list == ScrollMemory::kStorage ? ScrollMemory::kAlbum : list, index}};
}

}  // namespace

void GameDataLoader::doInitScrollbarPosition()
{
    uiManager()->setScrollingShopItemID(-1);
    positions_.clear();
}

ScrollBarPosition GameDataLoader::getScrollBarPosition(SCROLLBAR_POSITION_TYPE type, int index) const
{
    auto slot = slotOf(type, index);
    // A list that was never scrolled, or an invalid slot, starts at zero.
    return slot && positions_.contains(*slot) ? positions_.at(*slot) : ScrollBarPosition();
}

void GameDataLoader::setScrollBarPosition(SCROLLBAR_POSITION_TYPE type, ScrollBarPosition position, int index)
{
    // A position for an invalid slot is dropped silently, which matches the default that the
    // getter returns for it.
    if (auto slot = slotOf(type, index)) positions_[*slot] = position;
}
