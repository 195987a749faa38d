#pragma once

// SOCIAL_TAB_TYPE: the tabs of the friends window.
namespace SocialTab {
inline constexpr int kAll = 1, kFavorites = 2, kFollowers = 3, kVisitors = 4;
}

// SOCIAL_SORT_TYPE: the order of a list of friends.
namespace SocialSort {
inline constexpr int kLevel = 1, kLastSeen = 2, kMutual = 3, kHeartsLeft = 4, kFarmStay = 5;
}

// KAKAOMSG_TYPE: the event that the banner at the top of the screen confirms.
namespace Banner {
inline constexpr int kMessage = 0, kFriendAdded = 1, kError = 2, kInvited = 3, kMessageSent = 4,
                     kProfileSaved = 5, kCouponBought = 6, kFarmStaysGained = 7, kCouponUsed = 8;
}

// The unit of the time that a couple has left, as DataManager::getRemainCoupleTime returns it.
namespace CoupleTime {
enum : int { kNoCouple, kDays, kHours, kMinutes, kOver, kUnderAMinute };
}

// MESSAGE_TYPE
namespace MessageList {
inline constexpr int kGuestBook = 1, kCentre = 2;
}

// PROFILE_TAB_TYPE
namespace ProfileTab {
inline constexpr int kProfile = 1, kGuestBook = 2;
}

// The neighbour that the game plays itself: his user id, and the name of his town among the game's files.
inline constexpr const char *kNpcNeighbourId = "-1", *kNpcNeighbourTown = "Zarer";
