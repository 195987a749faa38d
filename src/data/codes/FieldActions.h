#pragma once

#include "data/codes/Kinds.h"

// The kinds of queued field request. A local notification names the action whose result it announces.
namespace FieldAction {
inline constexpr FIELD_ACTION kHarvest = 1, kWater = 2, kFeed = 3, kClean = 4, kInstallFromShop = 5,
                              kInstallFromStorage = 6, kSellFromStorage = 7, kSellFromInventory = 8,
                              kMove = 9, kSellPlaced = 10, kStore = 11;
}
