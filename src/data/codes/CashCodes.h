#pragma once

inline constexpr int kLevelUpCash = 9;  // the entry of the cash table that a new level pays

// The products of the phone's store that are bought for a friend.
constexpr bool isGiftProduct(int product) { return product >= 41101 && product <= 41106; }

// What the banner after a gift confirms.
namespace GiftBanner {
inline constexpr int kCash = 0, kObject = 1;
}
