#pragma once

#include "data/codes/Kinds.h"

// The shop and the house open on the tab that UIManager has stored. These functions set the tab first.

// The tabs "objects" and "cash" have sub-tabs. kNoSubTab keeps the one that the player chose last.
inline constexpr SHOP_TAB_TYPE kNoSubTab = 0;
void chooseShopTab(SHOP_TAB_TYPE tab, SHOP_TAB_TYPE subTab = kNoSubTab);
void openShopTab(SHOP_TAB_TYPE tab, SHOP_TAB_TYPE subTab = kNoSubTab);
void openHouseTab(MYHOUSE_TAB_TYPE tab);
void goToRestaurantOffer();  // only the first town can have a restaurant, so this may travel there first
