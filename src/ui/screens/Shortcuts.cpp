/*
 * Stores the wanted tab in UIManager and then, for the open functions, opens the shop or the
 * house, which read the stored tab as they open.
 */
#include "ui/screens/Shortcuts.h"

#include "data/codes/LoadingCodes.h"
#include "data/codes/ShopTabs.h"
#include "data/codes/TownCodes.h"
#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "ui/screens/UIManager.h"

void chooseShopTab(SHOP_TAB_TYPE tab, SHOP_TAB_TYPE subTab)
{
    uiManager()->setSelectedShopTabType(tab);
    if (subTab == kNoSubTab) return;
    // Other main tabs have no sub-tab, so one given with them is dropped.
    if (tab == ShopTab::kObjects) uiManager()->setSelectedObjectShopTabType(subTab);
    if (tab == ShopTab::kCash) uiManager()->setSelectedCashShopTabType(subTab);
}

void openShopTab(SHOP_TAB_TYPE tab, SHOP_TAB_TYPE subTab)
{
    chooseShopTab(tab, subTab);
    uiManager()->openShop();
}

void openHouseTab(MYHOUSE_TAB_TYPE tab)
{
    uiManager()->setSelectedMyHouseTabType(tab);
    uiManager()->openMyHouse();
}

void goToRestaurantOffer()
{
    // In any other town nothing opens here; the trip carries kCashShop along.
    if (dataManager()->isDefaultTown())
        openShopTab(ShopTab::kCash, ShopTab::kVaults);
    else
        gameManager()->getMyMultiTown(AfterTown::kCashShop, kMainTownId);
}
