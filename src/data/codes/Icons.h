/*
 * Numbers the icons from 0, with -1 for none. A currency's price and gain have separate codes,
 * which Currency.h groups as kPriceIcon and kGainIcon.
 */
#pragma once

#include "data/codes/Kinds.h"

// The small pictures that stand before an amount.
namespace UIIcon {
inline constexpr UI_ICON_TYPE kNone = -1, kGoldGain = 0, kGoldPrice = 1, kProductTime = 2, kCashPrice = 3,
                              kEcoGain = 4, kEcoNeed = 5, kHeartPrice = 6, kBuildTime = 7, kDollar = 8,
                              kHouseLevel = 9, kFriends = 10, kVillager = 11, kLevel = 12, kWon = 13,
                              kCashGain = 14, kHeartGain = 15, kExperience = 16;
}
