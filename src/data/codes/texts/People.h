#pragma once

// Keys of the names and speeches of the characters who help the player.
namespace Text {
// Names
inline constexpr char kLena[] = "6001";
inline constexpr char kOskar[] = "6002";
inline constexpr char kToby[] = "6003";
inline constexpr char kStationMaster[] = "6004";
inline constexpr char kMayor[] = "6005";

// Speeches
inline constexpr char kAskForReview[] = "6140";
}  // namespace Text
