#pragma once

#include "data/codes/ShopTabs.h"

// The orders of the lists of shops and storage: the largest value first, or the smallest.
namespace ShopSort {
inline constexpr SHOPSORT_ENUM kAsLoaded = 1, kGoldMost = 2, kGoldLeast = 3, kSizeMost = 4, kSizeLeast = 5,
                               kCashMost = 6, kCashLeast = 7, kEcoMost = 8, kEcoLeast = 9, kExpMost = 10,
                               kExpLeast = 11, kLevelMost = 12, kLevelLeast = 13, kYieldMost = 14,
                               kYieldLeast = 15, kNameLast = 16, kNameFirst = 17, kTimeMost = 18,
                               kTimeLeast = 19, kById = 20;
}

// The sub-tabs of the crops and the buildings
namespace PriceTab {
inline constexpr RANDOMBOX_SHOP_TAB_TYPE kAll = 1, kGold = 2, kCash = 3;
}

// The lists whose scroll position is remembered
namespace ScrollMemory {
inline constexpr SCROLLBAR_POSITION_TYPE kShop = 0, kObjectShop = 1, kAlbum = 4, kBackgroundShop = 8,
                                         kInventory = 9, kStorage = 10, kMessages = 11, kBoxes = 12,
                                         kGiftShop = 13, kProposals = 14, kVipShop = 15, kPackages = 16,
                                         kWeeklyQuests = 18, kLandmark = 20;
}

// The badge of a shop card, as the shop tables give it under "flag"
namespace ItemFlag {
inline constexpr int kNone = 0, kNew = 1, kEvent = 2, kLicensed = 100;
}

// The shop that opens again after the player has placed the object bought there
namespace LastShop {
inline constexpr LASTOPENSHOP_TYPE kMain = 0, kVip = 1;
}

inline constexpr int kNoItem = -1;  // the list opens at its start instead of at an item

// The tag of an alert whose OK button buys or sells
inline constexpr int kTradeQuestion = 50003;
inline constexpr int kExtendQuestion = 8000;

inline constexpr int kMostGold = 999'999'999;
inline constexpr int kStackLimit = 5000;  // the most of one object that the storage holds
inline constexpr int kTownGrowth = 2;     // tiles that an extension adds to each side

// The cash packs for beginners, which stand out in the shop
constexpr bool isJuniorPack(int objectId) { return objectId == 40007 || objectId == 41013; }

// Whether the shop shows its cash page for this tab
constexpr bool isCashList(SHOP_TAB_TYPE tab)
{
    using namespace ShopTab;
    return tab == kCash || tab == kGoldExchange || tab == kHeartExchange || tab == kTickets ||
           tab == kVaults || tab == kCoupons;
}
