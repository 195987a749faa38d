/*
 * Names the keys under which texts are looked up, so that code can say which text it means without
 * spelling the key. A mistyped name stops the build, while a mistyped key would still compile. The
 * other headers in this folder reopen the same namespace Text, so a new name must differ from
 * theirs wherever both are included. The keys are strings, not numbers: the leading zero of "0144"
 * belongs to the key, and some keys are words.
 */
#pragma once

// Keys of the texts that any window may show.
namespace Text {
// General words and forms
inline constexpr char kAppName[] = "0000";
inline constexpr char kNumber[] = "0191";
inline constexpr char kCountOfTotal[] = "0196";
inline constexpr char kTimes[] = "0272";
inline constexpr char kNameTimesCount[] = "0303";
inline constexpr char kAll[] = "0481";
inline constexpr char kEmptyList[] = "0482";
// From here to kEmptyGuestBook the keys are words, so a key must never be parsed as a number.
// kEmptyList above is the general text and has a numeric key.
inline constexpr char kNoFriends[] = "empty.friends";
inline constexpr char kNoFavourites[] = "empty.favourites";
inline constexpr char kNoFollowers[] = "empty.followers";
// The key ends in "today", not "visitors"; a search for the key by the constant's name finds
// nothing.
inline constexpr char kNoVisitors[] = "empty.today";
inline constexpr char kNoCoupons[] = "empty.coupons";
inline constexpr char kNoGiftsSent[] = "empty.gifts";
inline constexpr char kNothingStored[] = "empty.storage";
inline constexpr char kNobodyBlocked[] = "empty.blocked";
inline constexpr char kNoContacts[] = "empty.contacts";
inline constexpr char kNoSuggestions[] = "empty.suggestions";
inline constexpr char kNoMail[] = "empty.mail";
inline constexpr char kEmptyGuestBook[] = "empty.guestbook";
inline constexpr char kReleaseToLoadMore[] = "0137";
inline constexpr char kPullToLoadMore[] = "0138";
inline constexpr char kNoLongerAvailable[] = "0596";

// Money
inline constexpr char kCash[] = "0232";
inline constexpr char kGold[] = "0234";
inline constexpr char kHearts[] = "0236";
// The amounts run gold, cash, hearts, like rcGold, rcCash and rcHearts, but the plain words above
// and the kGetMore texts below run cash, gold, hearts. One offset for all groups would therefore
// swap gold and cash.
inline constexpr char kGoldAmount[] = "0144";
inline constexpr char kCashAmount[] = "0145";
inline constexpr char kHeartsAmount[] = "0146";
inline constexpr char kGoldInBox[] = "0335";
inline constexpr char kTenThousands[] = "0327";
inline constexpr char kFree[] = "0476";
inline constexpr char kAmount[] = "4029";
inline constexpr char kGain[] = "4030";
inline constexpr char kNotEnoughFor[] = "0325";
inline constexpr char kSpendCash[] = "0333";
inline constexpr char kSpendCashOnTown[] = "4202";
inline constexpr char kSpendGold[] = "4223";
inline constexpr char kNotEnoughCash[] = "0426";
inline constexpr char kNotEnoughGold[] = "4165";
inline constexpr char kGetMoreCash[] = "4074";
inline constexpr char kGetMoreGold[] = "4075";
inline constexpr char kGetMoreHearts[] = "4076";
inline constexpr char kGoldIsFull[] = "0298";
inline constexpr char kHeartsAreFull[] = "0299";
inline constexpr char kGoldLimit[] = "4093";

// Sorting
inline constexpr char kSortBy[] = "0338";
// One key stands for a value, not for a direction: ShopSort has kEcoMost and kEcoLeast, but both
// can only share this text.
inline constexpr char kSortByEco[] = "0226";
inline constexpr char kSortBySize[] = "0387";
inline constexpr char kSortByLevel[] = "0388";
inline constexpr char kSortByName[] = "0477";
inline constexpr char kSortByTime[] = "0478";
inline constexpr char kSortByExperience[] = "0479";
inline constexpr char kSortByValue[] = "0480";
// The five orders of dishes fill 0451 to 0455. The next number, 0456, is taken by kLimitedOffer,
// so a sixth order needs a key from elsewhere.
inline constexpr char kSortDishesByOpen[] = "0451";
inline constexpr char kSortDishesByRank[] = "0452";
inline constexpr char kSortDishesByHelpers[] = "0453";
inline constexpr char kSortDishesByTime[] = "0454";
inline constexpr char kSortDishesByPrice[] = "0455";

// Time
inline constexpr char kDaysHoursMinutes[] = "0306";
inline constexpr char kHoursMinutesSeconds[] = "0307";
inline constexpr char kMinutesSeconds[] = "0308";
inline constexpr char kSeconds[] = "0309";
// The single units 0310 to 0313 cannot be indexed with CoupleTime, because kOver stands before
// kUnderAMinute there: kDays, 1, would lead to 0310, but kUnderAMinute, 5, would lead to 0314
// instead of 0313.
inline constexpr char kDays[] = "0310";
inline constexpr char kHours[] = "0311";
inline constexpr char kMinutes[] = "0312";
inline constexpr char kLessThanAMinute[] = "0313";
// The short forms start with the smallest unit and have none for days. They do not run parallel to
// the long forms: seconds are 0309 and 4021, but minutes are 0312 and 4022.
inline constexpr char kShortSeconds[] = "4021";
inline constexpr char kShortMinutes[] = "4022";
inline constexpr char kShortHours[] = "4023";
inline constexpr char kShortMinutesSeconds[] = "4024";
inline constexpr char kShortHoursMinutes[] = "4025";
inline constexpr char kShortHoursMinutesSeconds[] = "4026";
inline constexpr char kTimeLeft[] = "0174";
inline constexpr char kLasts[] = "0341";
inline constexpr char kTimeLeftOf[] = "0342";
inline constexpr char kExpired[] = "0343";
inline constexpr char kTimeLeftIs[] = "0421";
inline constexpr char kTimeLeftEnding[] = "0422";
inline constexpr char kOfferTimeLeftEnding[] = "0475";
inline constexpr char kNoTimeLeft[] = "0430";

// Rewards
inline constexpr char kRewardName[] = "0147";
inline constexpr char kGiftForYou[] = "0185";
inline constexpr char kTownStartGift[] = "0186";
inline constexpr char kFriendCountReward[] = "0187";
inline constexpr char kVillagerMovedIn[] = "0210";
inline constexpr char kVillagerCountReward[] = "0214";
inline constexpr char kVillagerThanks[] = "0215";
inline constexpr char kExperienceAmount[] = "0219";
inline constexpr char kDailyGift[] = "0256";
inline constexpr char kInvitationReward[] = "0270";
// The name tells where the reward has gone: storage, goods, balance or coupons. Choose by the kind
// of reward, since a wrong choice sends the player to the wrong place.
inline constexpr char kNowInStorage[] = "0188";
inline constexpr char kNowInGoods[] = "0331";
inline constexpr char kAddedToBalance[] = "0336";
inline constexpr char kGiftInStorage[] = "0584";
inline constexpr char kNowInCoupons[] = "4131";
inline constexpr char kTradedIntoStorage[] = "4213";

// Experience, eco points
inline constexpr char kExperience[] = "0148";
inline constexpr char kToNextLevel[] = "0149";
inline constexpr char kNoLongerShelfLife[] = "0229";
inline constexpr char kLongerShelfLife[] = "0230";
// Gain and loss alternate: 0392 and 0394 are for a gain, 0393 and 0395 for a loss.
inline constexpr char kEcoPointsGained[] = "0392";
inline constexpr char kEcoPointsLost[] = "0393";
inline constexpr char kTownIsGreener[] = "0394";
inline constexpr char kTownIsLessGreen[] = "0395";
// The texts about the sale continue under "Level up", where kLimitedOffer has the key just before
// this one.
inline constexpr char kLevelUpSale[] = "0457";
inline constexpr char kSaleEndsSoon[] = "0458";
inline constexpr char kEcoPoints[] = "4001";
inline constexpr char kUnusedEcoPoints[] = "4002";

// Level up
inline constexpr char kLevelUpCash[] = "0153";
inline constexpr char kLevelUpCashGift[] = "0154";
inline constexpr char kNewInShop[] = "0155";
inline constexpr char kCloseOffer[] = "0339";
inline constexpr char kLimitedOffer[] = "0456";
}  // namespace Text
