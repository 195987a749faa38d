/*
 * Takes the player from a quest task to the place where it can be done. follow() turns the task's
 * code into a Goal, closes the quest's window unless that goal is the kitchen, and then looks for
 * a fitting object in the current town. If the town has none, the goal decides which screen, shop
 * tab, storage position or request comes next. Tabs, filters and scroll positions are left in the
 * shared managers, so they have to be set before the call that opens the screen. The static shop
 * helpers need no task and can be called on their own.
 */
#include "quest/windows/QuestLink.h"

#include <cmath>
#include <tuple>

#include "data/codes/ActionCodes.h"
#include "data/codes/BoxCodes.h"
#include "data/codes/CookCodes.h"
#include "data/codes/HouseCodes.h"
#include "data/codes/LoadingCodes.h"
#include "data/codes/ShopCodes.h"
#include "data/codes/SocialCodes.h"
#include "data/codes/TownCodes.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/Restaurant.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/store/SocialManager.h"
#include "data/util/Items.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "net/requests/Act.h"
#include "quest/model/QuestManager.h"
#include "shop/filters/ShopFilterBar.h"
#include "town/layers/TownFieldLayer.h"
#include "town/layers/TownPanelLayer.h"
#include "town/objects/TillhavenObject.h"
#include "town/scenes/TownScene.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UINode.h"
#include "ui/screens/Shortcuts.h"
#include "ui/screens/UIManager.h"

namespace {

// The destination that follow() falls back on when no object of the current town fits the task.
// Several codes can share one goal, and the switch in follow() has to handle each value.
enum class Goal {
    Shop,
    Storage,
    House,
    Inventory,
    Friends,
    Profile,
    Neighbour,
    Decorations,
    WebPage,
    Coupons,
    Boxes,
    Kitchen,
    MarketPlace,
    TradeShop,
    Packages,
    Town,
    ObjectInfo
};

// Codes that aren't listed end at the shop. Among them are acFeed and acWater, which isPlaceFor()
// knows, so those tasks reach the shop only when the town has no fitting object. acHarvest
// differs: without a fitting object in town it tries the storage before a shop.
Goal goalOf(ARTICLE_CODE code)
{
    // clang-format off
    switch (code) {
        case acHarvest: case acPlaceObjects:                                   return Goal::Storage;
        case acUpgradeHouse:                                                   return Goal::House;
        case acHoldItems: case acSellItem: case acListItem: case acListAmount: return Goal::Inventory;
        case acVisitFriend: case acAddFriend: case acCollectHeart: case acReviveCrop:
        case acBuyFromFriend: case acBuyAmountFromFriend: case acFarmStay:     return Goal::Friends;
        case acSetPhoto: case acWriteGreeting:                                 return Goal::Profile;
        case acVisitNeighbour:                                                 return Goal::Neighbour;
        case acReachEco:                                                       return Goal::Decorations;
        case acOpenLink:                                                       return Goal::WebPage;
        case acOpenCoupons:                                                   return Goal::Coupons;
        case acOpenRandomBoxes: case acBuyMembersBox:                          return Goal::Boxes;
        case acUnlockRecipe: case acStartCooking: case acCollectDish: case acImproveRecipe: return Goal::Kitchen;
        case acBuyFromMarket: case acBuyAmountFromMarket:                      return Goal::MarketPlace;
        case acOpenTradeShop:                                                  return Goal::TradeShop;
        case acBuyPackage:                                                     return Goal::Packages;
        case acUseObject:                                                      return Goal::Town;
        case acUpgradeObject:                                                  return Goal::ObjectInfo;
        default:                                                               return Goal::Shop;
    }
    // clang-format on
}

// The shop tab for each type of object. Types that aren't listed are found under all objects.
struct Shelf {
    OBJECT_TYPE type;
    SHOP_TAB_TYPE tab, subTab = kNoSubTab;
};
// openShop() searches these rows by type and takes the first match, so a second row for the same
// type would have no effect. A row with two values, such as that of otCrop, keeps kNoSubTab.
constexpr Shelf kShelves[] = {
    {otEmptyField, ShopTab::kCrops},
    {otCrop, ShopTab::kCrops},
    {otTree, ShopTab::kTrees},
    {otShed, ShopTab::kBuildings},
    {otFactory, ShopTab::kBuildings},
    {otFieldMap, ShopTab::kTownExtension},
    {otObject, ShopTab::kObjects, ShopTab::kAccessories},
    {otRoad, ShopTab::kObjects, ShopTab::kRoads},
    {otNature, ShopTab::kObjects, ShopTab::kNature},
    {otVehicle, ShopTab::kObjects, ShopTab::kVehicles},
    {otBuilding, ShopTab::kObjects, ShopTab::kHouses},
    {otWall, ShopTab::kObjects, ShopTab::kWalls},
    {otWater, ShopTab::kObjects, ShopTab::kWater},
    {otSky, ShopTab::kObjects, ShopTab::kSky},
    {otLandMark, ShopTab::kObjects, ShopTab::kLandmarks},
    {otThemePark, ShopTab::kCash, ShopTab::kThemeParks},
    {otCashPack, ShopTab::kCash, ShopTab::kCash},
    {otCashCoupon, ShopTab::kCash, ShopTab::kTickets},
    {otCookRoom, ShopTab::kCash, ShopTab::kVaults},
};

// The choices are stored before openMyHouse(), so that the house opens on its storage tab at the
// wanted object. The filter is set to all, because a narrower one from an earlier visit could
// leave the object out of the list.
void openStorageAt(int objectId)
{
    auto* ui = uiManager();
    ui->setScrollingStorageItemID(objectId);
    dataManager()->setStorageSortType(ShopSort::kLevelLeast);
    ui->setSelectedMyHouseTabType(HouseTab::kStorage);
    ui->setSelectedMyHouseSubTabType(StorageFilter::kAll);
    ui->showToolBoxMode(false);
    ui->setMenuMode(MenuMode::kInventory);
    ui->openMyHouse();
}

void goToHouse()
{
    // Set before the branch because both ways lead to the house: directly, or after a trip to the
    // main town, which AfterTown::kHouse continues.
    uiManager()->setSelectedMyhouseUpgradeSubTabType(UpgradeTab::kLevels);
    if (!dataManager()->isDefaultTown()) return gameManager()->getMyMultiTown(AfterTown::kHouse, kMainTownId);
    openHouseTab(HouseTab::kHouse);
}

void goToNeighbour()
{
    dataManager()->setFriendSeq(kNpcNeighbourId);
    uiManager()->setMenuMode(MenuMode::kNeighbourTown);
    gameManager()->showFriendTown(kNpcNeighbourTown);
}

bool makesProducts(OBJECT_TYPE type) { return type == otTree || makesGoods(type); }

// Whether the task can be done at this object of the town.
bool isPlaceFor(const THArticle& task, const MapObj& object)
{
    auto isWanted = [&](const Ref<String>& id) { return task.containObjectId(id->intValue()); };
    switch (task.getCode()) {
        case acHarvest:
            // An object with a product id of 0 or below never matches, whatever the task's list
            // holds. The ids of a harvest task are therefore products, not the objects that bear
            // them.
            return object.getProduct_id() > 0 && task.containObjectId(object.getProduct_id());
        case acFeed:
            // One wanted food among those the object takes is enough.
            return std::ranges::any_of(all<String>(object.getFood_ids()), isWanted);
        case acWater:
        case acSellObject:
        case acStoreObject:
        case acMoveObject:
            // The id goes through countsAs() first, so the task has to list the id returned there,
            // which need not be the object's own.
            return task.containObjectId(dataManager()->countsAs(object.getObjID()));
        default:
            return false;
    }
}

// Whether the object waits for what the task wants.
bool isDue(const THArticle& task, const MapObj& object)
{
    switch (task.getCode()) {
        case acWater:
            return object.getState() == osWater;
        case acHarvest:
            return object.getState() == osComplete;
        case acFeed:
            return object.getState() == osCompleteBuilding;
        // Selling, storing and moving don't depend on the object's state, so it can be done at
        // once.
        default:
            return true;
    }
}

// Shows the best of these places: where the task can be done at once, that nothing hides, and that is near
// the middle of the screen. Returns false when the town has none.
bool lookAtPlaceFor(const THArticle& task)
{
    // A missing scene or field layer is treated like a town without a fitting place, and follow()
    // goes on to its other destinations.
    auto* town = uiManager()->getTownScene();
    auto* field = town ? town->getFdLayer() : nullptr;
    if (!field) return false;
    const Point middle = Rect({}, UINode::getWinsize()).middle();
    TillhavenObject* best = nullptr;
    // Tuples compare from left to right, and false comes before true. A due but hidden object at
    // distance 300, {false, true, 300}, therefore beats a visible one at distance 20 that isn't
    // due, {true, false, 20}.
    std::tuple<bool, bool, float> lowest;
    for (auto& object : field->getObjList()) {
        const MapObj& record = *object->getMapObj();
        if (!isPlaceFor(task, record)) continue;
        // Growing corn leads to the seeds, but dry corn can be watered.
        if (record.getObjType() == otCrop && !isDue(task, record) && record.getState() != osWater) continue;
        // World space includes the current scroll of the field, so the distance is measured from
        // what the player sees now.
        const Point way = object->convertToWorldSpace({0, 0}) - middle;
        const std::tuple rank{!isDue(task, record), object->isHidden(), std::hypot(way.x, way.y)};
        // The first fitting object is taken without comparing, because the initial tuple {false,
        // false, 0} would otherwise win against every candidate. On a tie the earlier object in
        // the list stays.
        if (best && rank >= lowest) continue;
        best = object;
        lowest = rank;
    }
    if (!best) return false;
    field->lookAt(*best);
    callIf(town->getPnLayer(), &TownPanelLayer::pointOut, best);
    return true;
}

}  // namespace

// The task is held through a Ref, so it stays usable after follow() has closed the window it came
// from. The link of an acOpenLink task isn't looked up as an object. An object that fails
// parseOK() is dropped, so the other methods only have to test object_ for null.
QuestLink::QuestLink(THArticle& task, From window) : task_(&task), window_(window)
{
    if (task.getCode() != acOpenLink) object_ = MapObj::mapObjWithID(toInt(task.getLinkId()));
    if (object_ && !object_->parseOK()) object_.reset();
}

// Defined here because the header only forward-declares MapObj and THArticle, and releasing the
// Ref members needs the complete types.
QuestLink::~QuestLink() = default;

// Static, so that the answer to the question in goToKitchen() can still call it when the QuestLink
// itself is gone.
void QuestLink::closeWindow(From window)
{
    if (window == From::Detail)
        uiManager()->closeQuestDetailView();
    else
        uiManager()->closeWeeklyQuestView(false);
    uiManager()->setMenuEnable(true);
}

void QuestLink::follow()
{
    Goal goal = goalOf(task_->getCode());
    // The kitchen may first have to ask about a restaurant, so goToKitchen() closes the window
    // itself. For the other goals it closes before the search, which leaves the town in view when
    // an object is found.
    if (goal != Goal::Kitchen) closeWindow(window_);
    // isPlaceFor() rejects the kitchen's codes, so this can't return early with their window still
    // open.
    if (lookAtPlaceFor(*task_)) return;
    switch (goal) {
        case Goal::Shop:
            // Without a linked object no shop opens, and closing the window is all that happens.
            if (object_) openShop(object_->getObjID(), object_->getObjType());
            return;
        case Goal::Storage:
            return goToStorageOrShop(false);
        case Goal::House:
            return goToHouse();
        case Goal::Inventory:
            return goToInventory();
        case Goal::Friends:
            uiManager()->setSelectedSocialTabType(SocialTab::kAll);
            return SocialManager::manager()->requestAllFriends(true);
        case Goal::Profile:
            uiManager()->setselectedProfileTabType(ProfileTab::kProfile);
            return SocialManager::manager()->getMyProfile(false);
        case Goal::Neighbour:
            return goToNeighbour();
        case Goal::Decorations:
            return openShopTab(ShopTab::kObjects, ShopTab::kAccessories);
        case Goal::WebPage:  // the reply opens the web page
            return userState()->requestQuestInfo(
                questManager()->updateQuest(acOpenLink, task_->getFirstObjectId(), 1).get());
        case Goal::Coupons:
            // Opening the coupons is the task itself, so the progress is reported here and not by
            // a later purchase.
            QuestProgress::report(acOpenCoupons);
            return openShopTab(ShopTab::kCash, ShopTab::kCoupons);
        case Goal::Boxes:
            return goToBoxes();
        case Goal::Kitchen:
            return goToKitchen();
        case Goal::MarketPlace:
            return uiManager()->openMarketView(InventoryTab::kMarket);
        case Goal::TradeShop:
            return uiManager()->openTradeShopView();
        case Goal::Packages:
            return goToPackages();
        case Goal::Town:
        case Goal::ObjectInfo:
            return goToObject(goal == Goal::ObjectInfo);
    }
}

void QuestLink::goToObject(bool showsInfo)
{
    int id = toInt(task_->getLinkId()), town = dataManager()->findTownObjIDWithMapObj(id);
    // A negative town means that the object stands in none of them, so it has to come from the
    // storage or the shop.
    if (town < 0) return goToStorageOrShop(true);
    // In the current town, only a task that wants the info panel has anything left to do. If the
    // panel can't be shown for this id, the player gets a notice instead.
    if (town != dataManager()->getTownObjID()) {
        // The id is stored before the towns change, because the panel can open only after the
        // arrival, which AfterTown::kObjectInfo stands for.
        if (showsInfo) uiManager()->setShowInfoObjId(id);
        gameManager()->getMyMultiTown(showsInfo ? AfterTown::kObjectInfo : AfterTown::kNothing, town);
    } else if (showsInfo && !uiManager()->showObjectInfoPanelWithMapObjId(id)) {
        THAlertView::notify(localeText(Text::kNoLongerAvailable));
    }
}

// Tries the storage before a shop. Take a type that makes no products and a task with the ids 5, 6
// and 7: if only 6 is stored, the storage opens at 6, and if none is, the shop opens at the linked
// object. With onlyItself, neither another maker of the same product nor the union shop is
// considered.
void QuestLink::goToStorageOrShop(bool onlyItself)
{
    if (!object_) return;
    int id = object_->getObjID(), type = object_->getObjType();
    // For an object that makes products the task's ids can be the products, as in a harvest task,
    // so only the linked object is searched for.
    bool several = !makesProducts(type) && task_->ids().size() > 1;
    for (int wanted : several ? task_->ids() : std::vector{id}) {
        if (dataManager()->haveItemInStorage(wanted)) return openStorageAt(wanted);
    }
    if (several || onlyItself) return openShop(id, type);
    // Another stored object with the same product serves the task as well, so it is preferred to
    // buying. A result of 0 or less means that there is none.
    if (int maker = dataManager()->getStuffInStorage(object_->getProduct_id()); maker > 0)
        return openStorageAt(maker);
    dataManager()->isUnionShopItem(id) ? openUnionShop(id, type) : openShop(id, type);
}

void QuestLink::goToInventory()
{
    int id = task_->getFirstObjectId();
    bool needsGoods = task_->getCode() == acSellItem || task_->getCode() == acListAmount;
    // Selling goods or listing an amount needs some in hand. Without any, the player goes to the
    // market tab from kMarketLevel on and to the goods tab below it, and the stored filter and
    // position stay as they are.
    if (needsGoods && !dataManager()->getInvenData(id))
        return uiManager()->openMarketView(
            dataManager()->getUserLevel() < kMarketLevel ? InventoryTab::kGoods : InventoryTab::kMarket);
    // The position is stored for the filter that is chosen here, so both calls have to use the
    // same filter.
    dataManager()->setInventorySelectedType(GoodsFilter::kAll);
    dataManager()->setInventoryPozObjID(GoodsFilter::kAll, id);
    uiManager()->openMarketView(InventoryTab::kGoods);
}

void QuestLink::goToBoxes()
{
    int box = toInt(task_->getLinkId());
    // Only a weekly mission scrolls to a certain box, and only if its link is above 0.
    if (window_ == From::Weekly && box > 0) uiManager()->setScrollingRandomItemID(box);
    uiManager()->setSelectedRandomBoxTabType(BoxTab::kBoxes);
    uiManager()->setSelectedRandomBoxShopTabType(BoxSale::kAny);
    // Resets the remembered scroll position before the list is requested.
    dataManager()->setScrollBarPosition(ScrollMemory::kBoxes, {});
    userState()->requestGetRandomBoxList();
}

void QuestLink::goToPackages()
{
    // The same task leads to different tabs: tickets from the weekly missions, packages from the
    // quest window.
    uiManager()->setSelectedRandomBoxTabType(window_ == From::Weekly ? BoxTab::kTickets : BoxTab::kPackages);
    uiManager()->setSelectedMultiBoxShopTabType(PackageTab::kAll);
    dataManager()->setScrollBarPosition(ScrollMemory::kPackages, {});
    userState()->requestGetPackageList();
}

void QuestLink::goToKitchen()
{
    constexpr int kNoCookRoomAlert = 10002;
    // Captures the kind of window by value and not `this`, because a QuestLink can be a temporary
    // that is gone before the player answers. Until then the quest's window stays open.
    auto goToCookRooms = [window = window_] {
        closeWindow(window);
        goToRestaurantOffer();
    };
    if (!dataManager()->hasCookRoom())
        return THAlertView::ask(localeText(Text::kBuildRestaurant), goToCookRooms, kNoCookRoomAlert);
    closeWindow(window_);
    // A link of 0 or less opens the kitchen without a certain recipe and leaves the chosen cuisine
    // alone.
    if (int recipe = toInt(task_->getLinkId()); recipe > 0) {
        dataManager()->setCookNationalType(Cuisine::kAll);  // another cuisine could hide the recipe
        uiManager()->setScrollingShopItemID(recipe);
    }
    uiManager()->openCookingView();
}

void QuestLink::openShop(int objectId, OBJECT_TYPE type)
{
    auto known = std::ranges::find(kShelves, type, &Shelf::type);
    // The heart shop is tested before the table's row is used, so a tree sold there opens the
    // social tab and not the one for trees.
    Shelf shelf = dataManager()->isHeartShopItem(objectId) ? Shelf{type, ShopTab::kSocial}
                  : known != std::end(kShelves)            ? *known
                                                : Shelf{type, ShopTab::kObjects, ShopTab::kObjects};
    chooseShopTab(shelf.tab, shelf.subTab);
    // Cook rooms have an offer of their own, so the scroll position and the filter aren't touched,
    // although the tab has been chosen by now.
    if (type == otCookRoom) return goToRestaurantOffer();
    uiManager()->setScrollingShopItemID(objectId);
    // A filter left on this tab could hide the item that the shop should scroll to.
    ShopFilter::clear(shelf.tab);
    uiManager()->openShop();
}

void QuestLink::openUnionShop(int objectId, OBJECT_TYPE type)
{
    // Crops share a tab with the objects that make products. The same value is stored and passed
    // to openVipShop() below, so the two have to agree.
    VIPSHOP_TYPE tab = type == otCrop || makesProducts(type) ? VipTab::kBuildings : VipTab::kObjects;
    uiManager()->closeRandomBox(false);
    uiManager()->setScrollingShopItemID(objectId);
    uiManager()->setSelectedVipTab(tab);
    uiManager()->openVipShop(tab);
}
