#pragma once

// Keys of the sentences that the game writes over its own pictures.
namespace StartText {
// The story that a new player sees first. The fourth slide has no line, because it only adds to the third.
inline constexpr const char* kStory[] = {"D064", "D065", "D066", "D067"};
}  // namespace StartText

namespace Text {
inline constexpr char kEcoPointsKeepFresh[] = "0231";
inline constexpr const char* kStayHints[] = {"0243", "0245", "0246"};
inline constexpr char kTrainNews[] = "0683";

// Celebrations
inline constexpr char kTownHasGrown[] = "0685";
inline constexpr char kHouseHasGrown[] = "0686";
inline constexpr char kTownHasNewView[] = "0687";
inline constexpr char kLandmarkHasGrown[] = "0688";
inline constexpr char kCoupleNow[] = "0689";
inline constexpr char kAllHouseLooks[] = "0692";
inline constexpr char kWelcomeToNewTown[] = "0691";
}  // namespace Text
