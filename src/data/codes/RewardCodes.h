#pragma once

#include "data/codes/Kinds.h"

// What a quest or a train pays.
enum : REWARD_CODE {
    rcUnknown = 0,  // shown as gold
    rcGold = 1,
    rcCash = 2,
    rcHearts = 3,
    rcVillager = 4,
    rcObject = 5,
    rcProduct = 6,  // what an object yields
    rcExperience = 7,
    rcCloth = 8,
    rcCoupon = 9,
    rcTrainPresent = 10,
};
