#pragma once

#include "data/codes/Kinds.h"

// The lists of the shop. A tab that has sub-tabs shares its number with the first of them.
namespace ShopTab {
inline constexpr SHOP_TAB_TYPE kCrops = 1, kBuildings = 2, kTrees = 3, kObjects = 4, kSocial = 5,
                               kTownExtension = 6, kCash = 7, kBackgrounds = 14;

// Under kObjects
inline constexpr SHOP_TAB_TYPE kRoads = 8, kAccessories = 9, kNature = 10, kVehicles = 11, kHouses = 12,
                               kWalls = 13, kThemes = 17, kNewObjects = 18, kWater = 19, kThemeObjects = 22,
                               kSky = 25, kLandmarks = 26;
// Under kBackgrounds
inline constexpr SHOP_TAB_TYPE kTiles = 15, kFieldScenery = 16;
// Under kCash
inline constexpr SHOP_TAB_TYPE kGoldExchange = 20, kHeartExchange = 21, kTickets = 23, kVaults = 24,
                               kCoupons = 27, kThemeParks = 29;
// Sold in the player's house
inline constexpr SHOP_TAB_TYPE kHouseSkins = 28;
}  // namespace ShopTab
