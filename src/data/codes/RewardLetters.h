#pragma once

// The letters with which the server names a kind of reward. Those of the currencies are in Coding::kLetter.
namespace RewardLetter {
inline constexpr char kProduct[] = "P";
inline constexpr char kObject[] = "I";
inline constexpr char kCoupon[] = "U";
inline constexpr char kVillager[] = "V";
inline constexpr char kCloth[] = "VC";
inline constexpr char kExperience[] = "E";
}  // namespace RewardLetter

// The "type" of a message in the message centre. News bring no reward.
namespace MessageLetter {
inline constexpr char kNews[] = "N";
inline constexpr char kGift[] = "G";
inline constexpr char kQuest[] = "Q";
inline constexpr char kReward[] = "R";
}  // namespace MessageLetter
