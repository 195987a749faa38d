/*
 * Turns the number of a cell kind into a new list card of the matching class. The cards come back
 * as plain ScrollItems without any data, so the code that asks for one has to fill it.
 */
#include "house/CouponItem.h"
#include "house/MarketAlarmItem.h"
#include "house/MarketSearchItem.h"
#include "house/MarketSearchingItem.h"
#include "house/MyhouseSkinItem.h"
#include "hud/LandMarkUpgradeItem.h"
#include "restaurant/CookItem.h"
#include "restaurant/CookMenuItem.h"
#include "shop/TradeItem.h"
#include "shop/VipRandomItem.h"
#include "shop/VipShopItem.h"
#include "social/CalendarDayItem.h"
#include "social/CalendarYearItem.h"
#include "social/CoupleReqestItem.h"
#include "social/DiaryItem.h"
#include "social/SocialFriendProfileItem.h"
#include "social/SocialFriendsAddItem.h"
#include "social/SocialFriendsBlockItem.h"
#include "social/SocialFriendsFavoriteItem.h"
#include "social/SocialFriendsInviteItem.h"
#include "social/SocialFriendsItem.h"
#include "social/SocialFriendsToday.h"
#include "ui/kdsAsyncScrollController.h"

// Each call makes a new card; nothing is shared or reused here. `kind` is a plain int, so the
// compiler doesn't report a kind without a case. A new kind of cell needs its header above and its
// case below.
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
            // The only card here that is made with an argument; the others are made with none.
            return make<SocialFriendProfileItem>(false);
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
        // An unknown kind gives a null reference instead of some substitute card, so callers have
        // to check the result before using it.
        default:
            return {};
    }
}
