#pragma once

// Keys of the texts of those who help the player.
namespace Text {
// The people who help: their names …
inline constexpr char kLena[] = "6001";
inline constexpr char kOskar[] = "6002";
inline constexpr char kToby[] = "6003";
inline constexpr char kStationMaster[] = "6004";
inline constexpr char kMayor[] = "6005";

// … and what they say
inline constexpr char kAskForReview[] = "6140";
}  // namespace Text
