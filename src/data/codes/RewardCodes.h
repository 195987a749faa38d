#pragma once

#include "data/codes/Kinds.h"

// The kinds of reward of a quest or a train.
enum : REWARD_CODE {
    rcUnknown = 0,  // shown as gold
    rcGold = 1,
    rcCash = 2,
    rcHearts = 3,
    rcVillager = 4,
    rcObject = 5,
    rcProduct = 6,  // the product of a crop, tree or factory
    rcExperience = 7,
    rcCloth = 8,
    rcCoupon = 9,
    rcTrainPresent = 10,
};
