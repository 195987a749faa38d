#pragma once

#include "data/Prelude.h"

// What a task of a quest can ask for, as server and game number it. These are the kinds that have rules of
// their own; every other number is just counted.
enum : ARTICLE_CODE {
    acHoldItems = 2,
    acVisitFriend = 3,
    acExpandTown = 12,
    acUpgradeHouse = 14,
    acOwnFields = 19,
    acCollectHeart = 25,
    acPlaceObjects = 27,
    acReachEco = 29,
    acOpenLink = 30,
    acUnlockRecipe = 37,
    acImproveRecipe = 40,
};
