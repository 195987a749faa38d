#pragma once

#include "data/codes/Kinds.h"

// What can be done to the whole town at once, for hearts. The value is also the action's row in the cash
// table.
namespace BulkAction {
enum : AtOnce_Do_Type {
    kNone = 0,
    kWater = 1,
    kHarvest = 2,
    kClean = 3,
    kAcceptStays = 12,
    kHearts = 13,
    kSow = 14
};

// Watering, harvesting and cleaning earn experience with a bonus; the others only save work.
constexpr bool earnsExperience(AtOnce_Do_Type kind) { return kind < kAcceptStays; }
}  // namespace BulkAction
