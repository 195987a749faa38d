/*
 * Turns one list of the main shop into a row of cards. add fetches the items, adapts them to the
 * tutorial, the crop choice and the sort order, and passes them on with the place where their
 * scroll position is kept. That place has two parts: a memory, which follows the page open in the
 * screen manager, and a slot, which follows the tab. The class of the cards also depends on the
 * open page, so the screen manager must hold the new tab before add is called.
 */
#include "shop/main/ShopItemTableViewController.h"

#include "data/codes/ShopCodes.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "shop/cells/ShopCashGoldItem.h"
#include "shop/cells/ShopCropItem.h"
#include "shop/cells/ShopItemKinds.h"
#include "shop/filters/ShopFilterBar.h"
#include "ui/kit/Kit.h"
#include "ui/parts/EmptyList.h"
#include "ui/parts/FullScreenView.h"
#include "ui/screens/UIManager.h"

using namespace ShopTab;

namespace {

// Objects and backgrounds need memories of their own because their slot numbers overlap:
// kNewObjects and kTiles both use slot 1.
int memoryOfOpenPage()
{
    SHOP_TAB_TYPE page = uiManager()->getSelectedShopTabType();
    return page == kObjects       ? ScrollMemory::kObjectShop
           : page == kBackgrounds ? ScrollMemory::kBackgroundShop
                                  : ScrollMemory::kShop;
}

// Makes a node that covers the page except for the guide's 240 on the left. A page 960 wide leaves
// 720 for the cards, starting at x = 240.
Node* besideGuide(Node* page)
{
    constexpr float kLeft = ShopItemTableViewController::kGuideWidth;
    auto* rest = place(page, make<Node>(), {kLeft, 0}, Anchor::kBottomLeft);
    rest->setContentSize({page->getContentSize().width - kLeft, page->getContentSize().height});
    return rest;
}

void leaveOutCropField(Array* items)
{
    // Only the first empty field is taken out. The loop ends right there, so the shift of the
    // later indices does no harm.
    for (int i = 0; i < items->count(); ++i) {
        auto* item = items->at<MapObj>(i);
        if (item && item->getObjType() == otEmptyField) return items->removeAt(i);
    }
}

}  // namespace

ShopItemTableViewController* ShopItemTableViewController::add(Node* page, SHOP_TAB_TYPE tab)
{
    int memory = memoryOfOpenPage();
    Ref<Array> items = dataManager()->getShopItemList(tab);
    const bool tutorial = gameManager()->isTutorial();
    if (tutorial) page = besideGuide(page);
    // This runs before the search for the first card further down, so that the index found there
    // matches the shortened list.
    if (tutorial || uiManager()->getMenuMode() == MenuMode::kCropChoice) leaveOutCropField(items);
    // The list of themes keeps the order in which it was fetched. The other lists of the objects
    // page follow the player's sort order.
    if (memory == ScrollMemory::kObjectShop && tab != kThemes)
        dataManager()->getSortArray(items, dataManager()->getShopSortType());
    if (memory == ScrollMemory::kShop && items->empty()) showEmptyList(page);
    // All themes share one slot for the scroll position, so a theme always opens at its first card.
    if (tab == kThemeObjects) dataManager()->setScrollBarPosition(memory, {}, index(tab));

    auto list = make<ShopItemTableViewController>();
    list->initWithLayers(page, items,
                         {.card = pictureSize(tab == kThemes ? CardBack::kTheme : CardBack::kDefault),
                          .memory = memory,
                          .slot = index(tab),
                          .firstCard = indexOfObject(items, uiManager()->getScrollingShopItemID()),
                          .fixed = tutorial},
                         getSelectedItem);
    return list;
}

// Slots need to be unique only within one memory. kThemes and kBackgrounds are not in the table
// and get 0, each in the memory of its own page.
int ShopItemTableViewController::index(SHOP_TAB_TYPE tab)
{
    constexpr int kFirstTownExtensions = 152;
    static constexpr std::pair<SHOP_TAB_TYPE, int> kSlots[] = {
        // Tabs of the main shop. The slots before these belong to the filtered lists.
        {kTrees, 141},
        {kSocial, 142},
        {kTownExtension, 143},
        {kCash, 144},
        {kTickets, 145},
        {kGoldExchange, 146},
        {kVaults, 147},
        {kCoupons, 148},
        // Sub-tabs of the objects page
        {kNewObjects, 1},
        {kObjects, 2},
        {kAccessories, 3},
        {kNature, 4},
        {kWater, 5},
        {kVehicles, 6},
        {kHouses, 7},
        {kRoads, 8},
        {kWalls, 9},
        {kThemeObjects, 10},
        {kSky, 11},
        {kLandmarks, 12},
        // Sub-tabs of the backgrounds page
        {kTiles, 1},
        {kFieldScenery, 2}};
    // The lists of crops and buildings can be filtered, so their slot comes from the filter and
    // not from the table.
    if (tab == kCrops || tab == kBuildings) return ShopFilter::of(tab).scrollSlot(tab);
    // The default town has a slot of its own for extensions, which keeps its scroll position apart
    // from the one used in other towns.
    if (tab == kTownExtension && dataManager()->isDefaultTown()) return kFirstTownExtensions;
    for (auto& [list, slot] : kSlots) {
        if (list == tab) return slot;
    }
    return 0;
}

Ref<ScrollItem> ShopItemTableViewController::getSelectedItem(Object* record)
{
    auto* item = as<MapObj>(record);
    SHOP_TAB_TYPE page = uiManager()->getSelectedShopTabType();
    // On these pages the main tab does not tell which list is open, so the sub-tab chooses the
    // card. Tickets and coupons, for example, get the same class as cash.
    if (isCashList(page) || page == kThemeParks) {
        SHOP_TAB_TYPE tab = uiManager()->getSelectedCashShopTabType();
        if (tab == kVaults) return make<ShopVaultItem>(item);
        if (tab == kThemeParks) return make<ShopStructItem>(item);
        return make<ShopCashGoldItem>(item);
    }
    // The value tested is the main tab. While the objects page is open it is kObjects whichever
    // sub-tab is chosen, so the lists of themes, roads or water also get ShopObjectItem.
    switch (page) {
        case kBuildings:
            return make<ShopStructItem>(item);
        case kTrees:
            return make<ShopTreeItem>(item);
        case kObjects:
        case kRoads:
        case kAccessories:
        case kNature:
        case kVehicles:
        case kHouses:
        case kThemes:
        case kNewObjects:
            return make<ShopObjectItem>(item);
        case kSocial:
            return make<ShopSocialItem>(item);
        case kTownExtension:
            return make<ShopMapItem>(item);
        case kBackgrounds:
        case kTiles:
        case kFieldScenery:
            return make<ShopBgLandscapeObjectItem>(item);
    }
    // Crops have no case above and end up here, as does any other page without a case.
    if (gameManager()->isTutorial()) return make<ShopTutorialCropItem>(item);
    return make<ShopCropItem>(item);
}
