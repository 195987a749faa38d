#pragma once

#include "data/codes/CashCodes.h"

// The actions that the player can apply to the whole town at once, for hearts. The value is also the action's
// entry in the price table.
namespace BulkAction {
enum : AtOnce_Do_Type {
    kNone = 0,
    kWater = CashInfo::kWaterAll,
    kHarvest = CashInfo::kHarvestAll,
    kClean = CashInfo::kCleanAll,
    kAcceptStays = CashInfo::kAcceptAllStays,
    kHearts = CashInfo::kCollectAllHearts,
    kSow = CashInfo::kSowAll
};

// Watering, harvesting and cleaning earn experience with a bonus; the others only save work.
constexpr bool earnsExperience(AtOnce_Do_Type kind) { return kind < kAcceptStays; }
}  // namespace BulkAction
