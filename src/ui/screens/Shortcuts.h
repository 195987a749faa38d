#pragma once

#include "data/codes/Kinds.h"

// The shop and the house open on the tab that the screen manager remembers. These choose it for the player.

// The objects and the cash page have sub-tabs; without one, that stays as the player left it.
inline constexpr SHOP_TAB_TYPE kNoSubTab = 0;
void chooseShopTab(SHOP_TAB_TYPE tab, SHOP_TAB_TYPE subTab = kNoSubTab);
void openShopTab(SHOP_TAB_TYPE tab, SHOP_TAB_TYPE subTab = kNoSubTab);
void openHouseTab(MYHOUSE_TAB_TYPE tab);
void goToRestaurantOffer();  // only the first town can have one, so the player may travel there first
