#pragma once

#include "data/codes/Kinds.h"

namespace CookTab {
inline constexpr COOKING_TAB_TYPE kDishes = 1, kRecipes = 2;
}

namespace Cuisine {
inline constexpr COOKING_NATIONAL_TYPE kAll = 0, kItalian = 1, kKorean = 2, kAmerican = 3, kFrench = 4,
                                       kAsian = 5, kFastFood = 6, kDessert = 7;
}

// Sort orders of the recipes, each with the highest value first. See SortOrders.h for the opposite ones.
namespace CookSort {
inline constexpr COOKSORT_ENUM kOpen = 0, kGrade = 2, kVillagers = 4, kTime = 6, kCash = 8, kNone = 10;
}

namespace CookTag {
inline constexpr int kClose = 7777;
// The unlock animation; while it runs, a reply doesn't rebuild the list.
inline constexpr int kPadlock = 40010;
}  // namespace CookTag

// The fields of the "|" texts in which game and server exchange recipes and dishes that are cooking.
// The game's own texts about dishes end with one more field, always 0.
enum RecipeField { RecipeId, RecipeStep, RecipeCount, RecipeFields };
enum CookField { CookUid, CookRecipe, CookAction, CookStart, CookEnd, CookFields };
