#pragma once

#include "data/codes/Kinds.h"
#include "data/codes/ObjectTypes.h"

// The tabs and filters of the player's house, the inventory and the market.

namespace HouseTab {
inline constexpr MYHOUSE_TAB_TYPE kHouse = 1, kAlbum = 2, kStorage = 3, kGiftOrders = 6, kCoupons = 7;
}

namespace UpgradeTab {
inline constexpr MYHOUSE_UPGRADE_SUBTAB_TYPE kLevels = 0, kSkins = 1;
}

namespace StorageFilter {
inline constexpr MYHOUSE_SUBTAB_TYPE kAll = 1, kBuildings = 2, kTrees = 3, kObjects = 4, kTopiary = 5,
                                     kBackgrounds = 6, kBank = 8, kThemePark = 9;
}

namespace GiftOrderTab {
inline constexpr MYHOUSE_GIFTORDER_SUBTAB_TYPE kCash = 1, kItems = 2;
}

namespace CouponTab {
inline constexpr MYHOUSE_COUPON_SUBTAB_TYPE kNone = -1, kFarmStay = 0, kExperience = 1, kUnion = 2;
}

// The tab that shows a kind of coupon; kNone for any other object.
constexpr MYHOUSE_COUPON_SUBTAB_TYPE couponTabOf(OBJECT_TYPE kind)
{
    switch (kind) {
        case otCashCoupon:
        case otPictureCoupon:  // has no tab of its own
            return CouponTab::kFarmStay;
        case otCoupon:
            return CouponTab::kExperience;
        case otUnionCoupon:
            return CouponTab::kUnion;
        default:
            return CouponTab::kNone;
    }
}

// The kinds of object that the edit mode's "store all" can move to the storage.
namespace StoreAll {
inline constexpr int kDecorations = 0, kProduction = 1;
}

namespace InventoryTab {
inline constexpr INENTORY_TAB kGoods = 1, kStall = 2;  // kMarket is declared in Modes.h
}
inline constexpr int kNoStallSlot = -1;  // DataManager::getRegiSlot: the player chose none
inline constexpr int kMarketLevel = 15;  // the player's level that opens InventoryTab::kMarket

namespace GoodsFilter {
inline constexpr INVENTORY_SUBTAB_TYPE kAll = 0, kCrops = 1, kTrees = 2, kSheds = 3, kFactories = 4,
                                       kStores = 5, kOthers = 6;
}

// The two views of the market search. Each is also the kind of its cells.
namespace SearchView {
inline constexpr int kProducts = 18, kResults = 19;
}

// The place from which the player buys a listing.
namespace BuyPlace {
inline constexpr int kFriendsStall = 1, kMarketPlace = 2, kSearch = 3;
}

// The subject of the message that the player can send to messenger friends.
namespace AlarmAbout {
inline constexpr MARKET_KAKAO_ALARMVIEW_TYPE kListing = 0, kFarmStay = 1;
}
