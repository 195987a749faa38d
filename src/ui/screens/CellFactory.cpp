/*
 * Makes the cells of a scrolling list and fills them with records. CreateItem() turns a kind
 * number into a new cell without data. takesAlone() and takesTwo() then find out the type of a
 * record at run time and pick the matching overload of setIteminfo(). A new kind of cell therefore
 * needs a case in the switch, and a new type of record needs a branch in the method that passes it
 * on.
 */
#include "data/records/MapObj.h"
#include "data/records/shop/THRandomBox.h"
#include "data/records/social/FriendItem.h"
#include "house/coupons/CouponItem.h"
#include "house/home/MyhouseSkinItem.h"
#include "house/market/MarketAlarmView.h"
#include "house/market/MarketSearchItem.h"
#include "house/market/MarketSearchingItem.h"
#include "hud/landmark/LandMarkUpgradeItem.h"
#include "restaurant/windows/CookItem.h"
#include "restaurant/windows/CookMenuItem.h"
#include "shop/trade/TradeItem.h"
#include "shop/vip/VipRandomItem.h"
#include "shop/vip/VipShopItem.h"
#include "social/couple/CoupleReqestItem.h"
#include "social/friends/FriendCells.h"
#include "social/friends/SocialFriendsBlockView.h"
#include "social/guestbook/DiaryItem.h"
#include "social/invite/SocialFriendsInviteItem.h"
#include "social/profile/CalendarItems.h"
#include "ui/lists/kdsAsyncScrollController.h"

Ref<ScrollItem> kdsAsyncScrollController::CreateItem(int kind)
{
    switch (kind) {
        case kInviteCell:
            return make<SocialFriendsInviteItem>();
        case kYearCell:
            return make<CalendarYearItem>();
        case kDayCell:
            return make<CalendarDayItem>();
        case kDiaryCell:
            return make<DiaryItem>();
        case kFriendCell:
            return make<SocialFriendsItem>();
        case kProfileCell:
            return make<SocialFriendProfileItem>();
        case kAddFriendCell:
            return make<SocialFriendsAddItem>();
        case kTodayCell:
            return make<SocialFriendsToday>();
        case kFavoriteCell:
            return make<SocialFriendsFavoriteItem>();
        case kCouponCell:
            return make<CouponItem>();
        case kMarketAlarmCell:
            return make<MarketAlarmItem>();
        case kBlockedCell:
            return make<SocialFriendsBlockItem>();
        case kLandmarkCell:
            return make<LandMarkUpgradeItem>();
        case kCoupleRequestCell:
            return make<CoupleReqestItem>();
        case kCookCell:
            return make<CookItem>();
        case kRecipeCell:
            return make<CookMenuItem>();
        case kHouseSkinCell:
            return make<MyhouseSkinItem>();
        case kMarketSearchingCell:
            return make<MarketSearchingItem>();
        case kMarketSearchCell:
            return make<MarketSearchItem>();
        case kTradeCell:
            return make<TradeItem>();
        case kVipShopCell:
            return make<VipShopItem>();
        case kVipRandomCell:
            return make<VipRandomItem>();
        default:
            // An unknown kind gives an empty reference, so the result has to be tested before it
            // is used as a cell.
            return {};
    }
}

// Offers a cell a single record. For a Dictionary or a MapObj the cell's own answer is returned,
// so the cell can refuse a record of a known type. A record of a type that isn't listed gives
// false and leaves the cell untouched.
bool kdsAsyncScrollController::takesAlone(ScrollItem* cell, Object* record)
{
    if (auto* entry = as<Dictionary>(record)) return cell->setIteminfo(entry);
    if (auto* item = as<MapObj>(record)) return cell->setIteminfo(item);
    auto* box = as<THRandomBox>(record);
    // Here the type alone decides: the result is true for a THRandomBox, whatever the cell does
    // with it.
    if (box) cell->setIteminfo(box);
    return box;
}

// Fills a cell with two records of the same type, which the first one determines. If the first is
// a FriendItem and the second a MapObj, the cell gets the player and null, so it must cope with a
// missing second record.
bool kdsAsyncScrollController::takesTwo(ScrollItem* cell, Object* first, Object* second)
{
    if (auto* entry = as<Dictionary>(first))
        cell->setIteminfo(entry, as<Dictionary>(second));
    else if (auto* player = as<FriendItem>(first))
        cell->setIteminfo(player, as<FriendItem>(second));
    else if (auto* item = as<MapObj>(first))
        cell->setIteminfo(item, as<MapObj>(second));
    else
        return false;
    // Says that the first record had a known type, not that the cell accepted the pair.
    return true;
}
