/*
 * Names the keys of the texts about building the restaurant, learning recipes and cooking with
 * helpers. The orders for sorting dishes are in General.h.
 */
#pragma once

// Keys of the restaurant's texts.
namespace Text {
// The restaurant
inline constexpr char kRestaurantNeedsLevel[] = "0431";
inline constexpr char kAvailableHelpers[] = "0432";
inline constexpr char kDishReady[] = "0433";
inline constexpr char kLearnRecipeFirst[] = "0435";
inline constexpr char kBuildRestaurant[] = "0436";
inline constexpr char kNoRestaurantHere[] = "0437";
inline constexpr char kHelpersNeeded[] = "0438";
// Easily confused with kAvailableHelpers, 0432, which is another text. This one follows
// kHelpersNeeded in number.
inline constexpr char kHelpersAvailable[] = "0439";
inline constexpr char kRecipeAtLevel[] = "0441";
inline constexpr char kRecipeMastered[] = "0442";
inline constexpr char kNoOtherRecipeNeeded[] = "0445";
inline constexpr char kOnlyOneRestaurant[] = "0446";
inline constexpr char kRestaurantBuilt[] = "0447";
inline constexpr char kCookingStarts[] = "0450";
}  // namespace Text
