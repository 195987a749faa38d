/*
 * Gives names to the string keys under which the town's texts are looked up; the wording itself is
 * not here. The keys are characters, not numbers, and all but one consist of four digits. They are
 * grouped by subject rather than by value, so consecutive numbers can stand in different groups.
 * Each value occurs once in this file, and a repeated one would make two names show the same text.
 */
#pragma once

// Keys of the texts about the town: its objects, visitors, missions and trains.
namespace Text {
// Doing everything at once
inline constexpr char kExtraTenPercent[] = "0130";
// The leading zero belongs to the key. Written as an integer literal, 0131 would be octal and mean
// 89, so keep the quotes.
inline constexpr char kExtraTwentyPercent[] = "0131";
inline constexpr char kBulkEarned[] = "0132";
inline constexpr char kBulkBonus[] = "0133";
inline constexpr char kBulkTotal[] = "0134";
inline constexpr char kBulkExperience[] = "0135";
inline constexpr char kBulkNotEnoughHearts[] = "4013";
// Six chores come three times in the same order: water, harvest, clean, farm stays, hearts, sow.
// The sets begin here, at kBulkWatered and at kBulkWatering, so a chore added to one set needs a
// counterpart in the other two.
inline constexpr char kBulkWater[] = "4105";
inline constexpr char kBulkHarvest[] = "4106";
inline constexpr char kBulkClean[] = "4107";
inline constexpr char kBulkFarmStays[] = "0560";
inline constexpr char kBulkHearts[] = "0561";
inline constexpr char kBulkSow[] = "0562";
// Belongs to no single chore and stands outside the three sets.
inline constexpr char kBulkNothingToDo[] = "4109";
// The distance from the first set is not constant: 4105 to 4110 is five, but 0560 to 0563 is
// three. A key therefore cannot be computed from another key of the same chore.
inline constexpr char kBulkWatered[] = "4110";
inline constexpr char kBulkHarvested[] = "4111";
inline constexpr char kBulkCleaned[] = "4112";
inline constexpr char kBulkStaysAccepted[] = "0563";
inline constexpr char kBulkHeartsCollected[] = "0564";
inline constexpr char kBulkSown[] = "0565";
inline constexpr char kBulkWatering[] = "4114";
inline constexpr char kBulkHarvesting[] = "4115";
inline constexpr char kBulkCleaning[] = "4116";
// The numbering breaks within this set as well: cleaning has 4116, and the next chore continues at
// 4227.
inline constexpr char kBulkAcceptingStays[] = "4227";
inline constexpr char kBulkCollectingHearts[] = "4228";
inline constexpr char kBulkSowing[] = "4229";

// Objects in the town
inline constexpr char kSeedsToSow[] = "0238";
inline constexpr char kTownSize[] = "0253";
inline constexpr char kLevel[] = "2006";
inline constexpr char kExperienceGained[] = "2010";
inline constexpr char kNoRoomHere[] = "2071";
inline constexpr char kSellObject[] = "2076";
inline constexpr char kCropAlreadyRevived[] = "2080";
inline constexpr char kCropExperience[] = "4009";
inline constexpr char kSizeInTiles[] = "4014";
inline constexpr char kNeedsTownSize[] = "4071";
inline constexpr char kFieldLimitReached[] = "4073";
// The shortage texts are split by currency, 6136 for gold and 6139 for cash, so the caller has to
// choose by the currency that is short.
inline constexpr char kNotEnoughGoldForSeed[] = "6136";
inline constexpr char kNotEnoughCashForSeed[] = "6139";

// Farm stays
inline constexpr char kStaysImpossible[] = "0221";
inline constexpr char kStayPossible[] = "0222";
inline constexpr char kStaysLeftToday[] = "0223";
inline constexpr char kNoStaysLeftToday[] = "0224";
inline constexpr char kStayUnderWay[] = "0239";
inline constexpr char kStayRequested[] = "0240";
inline constexpr char kStayBenefit[] = "0242";
inline constexpr char kStayFailed[] = "0254";
inline constexpr char kSendGuestAway[] = "0322";
inline constexpr char kStayVacant[] = "0374";
inline constexpr char kPin[] = "0383";
inline constexpr char kPinHint[] = "0384";
inline constexpr char kWrongPin[] = "0385";
// Secret stays have their own keys for none left and for failure, separate from kNoStaysLeftToday
// and kStayFailed.
inline constexpr char kNoSecretStaysLeft[] = "0397";
inline constexpr char kStayHint[] = "0399";
inline constexpr char kSecretStayFailed[] = "0427";
inline constexpr char kNoStayTicket[] = "4125";
inline constexpr char kUseStayTicket[] = "4129";
inline constexpr char kNobodyToInvite[] = "4181";

// Storage
inline constexpr char kStoreWhichDecorations[] = "0346";
inline constexpr char kStoreNature[] = "0347";
inline constexpr char kStoreVehicles[] = "0348";
inline constexpr char kStoreRoads[] = "0349";
inline constexpr char kStoreTopiary[] = "0350";
inline constexpr char kStoreDecorations[] = "0351";
inline constexpr char kStoreWaters[] = "0352";
inline constexpr char kStoreBuildings[] = "0353";
inline constexpr char kStoreWalls[] = "0354";
inline constexpr char kStoreFloors[] = "0355";
inline constexpr char kStoreSky[] = "0356";
// The kinds run from 0347 to 0356 and then jump to 0359. A loop that counted upwards would ask for
// 0357 and 0358, which have no name here, before it reached this one.
inline constexpr char kStoreLandmarks[] = "0359";
inline constexpr char kStoreWhichProducers[] = "0546";
inline constexpr char kStoreEverything[] = "0547";
inline constexpr char kStoreTrees[] = "0548";
inline constexpr char kStoreShedsAndFactories[] = "0549";
inline constexpr char kStoreThemeParks[] = "0550";
// The four kStored keys follow the order of the four producer keys above, each four higher: 0548
// for trees becomes 0552.
inline constexpr char kStoredAnything[] = "0551";
inline constexpr char kStoredTrees[] = "0552";
inline constexpr char kStoredShedsAndFactories[] = "0553";
inline constexpr char kStoredThemeParks[] = "0554";
inline constexpr char kStorageFull[] = "0283";
inline constexpr char kStorageFullForThis[] = "2073";
inline constexpr char kStoreAllDecorations[] = "4171";
inline constexpr char kNothingToStore[] = "4172";
inline constexpr char kStoreAllOf[] = "4175";
inline constexpr char kNoneToStore[] = "4176";
inline constexpr char kStoreProducers[] = "4224";
inline constexpr char kNoProducersToStore[] = "4225";
inline constexpr char kStoreEmptyFields[] = "4240";
// The one key that is not made of digits. Code that turned keys into numbers, or expected a length
// of four, would fail on it.
inline constexpr char kFieldsAreNotKept[] = "store.fields";
inline constexpr char kNoEmptyFields[] = "4241";

// Landmarks
inline constexpr char kLandmarkHint[] = "0360";
// This too is a key to look up, not a percent sign that can be printed directly.
inline constexpr char kPercent[] = "0361";
inline constexpr char kLandmarkNow[] = "0362";
inline constexpr char kLandmarkNext[] = "0363";
inline constexpr char kLandmarkGain[] = "0364";
inline constexpr char kLandmarkPoints[] = "0365";
inline constexpr char kTopLevel[] = "0366";
inline constexpr char kLandmarkChooseMaterials[] = "0367";
// 0368 is left out between the previous key and this one, so the landmark keys cannot be treated
// as an unbroken range.
inline constexpr char kMaterialPoints[] = "0369";
inline constexpr char kMaterialCount[] = "0370";
inline constexpr char kMaterialEcoPoints[] = "0371";
inline constexpr char kMaterialPrice[] = "0372";
inline constexpr char kMaterialsAreUsedUp[] = "0373";

// Factories
inline constexpr char kUpgradeForGold[] = "0376";
inline constexpr char kUpgradeForCash[] = "0377";
inline constexpr char kBetterRewards[] = "0378";
inline constexpr char kNextUpgradeLevel[] = "0382";
inline constexpr char kThemeParkCannotBeHurried[] = "0485";
inline constexpr char kIngredients[] = "2000";
inline constexpr char kIngredientMissing[] = "2002";

// Second towns
inline constexpr char kSecondTownHint[] = "0461";
inline constexpr char kOpenOtherTownFirst[] = "0483";
inline constexpr char kTownOwned[] = "0484";
inline constexpr char kTownsAreSeparate[] = "0504";
inline constexpr char kNeedsOtherTown[] = "0505";
inline constexpr char kTownNeedsLevel[] = "0508";

// Missions
inline constexpr char kMissionTimeUp[] = "0315";
// Its number follows kPictureLoading, 7101, in the news group, although its neighbours here are
// 0315 and 0316. Search the whole file before giving a new key a number.
inline constexpr char kCashCompletesTask[] = "7102";
inline constexpr char kMissionTimeLeft[] = "0316";
inline constexpr char kEnded[] = "0317";
inline constexpr char kMissionHint[] = "0514";
inline constexpr char kMissionsLeft[] = "0515";
inline constexpr char kMissionsDone[] = "0516";

// Trains
inline constexpr char kFinishForCash[] = "0276";
inline constexpr char kStationNeedsLevel[] = "0679";
inline constexpr char kNotEnoughCashForPlatform[] = "0680";
inline constexpr char kOpenPlatform[] = "0681";
inline constexpr char kPlatformForMembers[] = "0682";
inline constexpr char kHeartsWouldBeLost[] = "4078";
inline constexpr char kPlatformClosed[] = "4304";
inline constexpr char kPlatformMembersOnly[] = "4305";
inline constexpr char kTrainHint[] = "4306";
inline constexpr char kNextTrainIn[] = "4307";

// Daily visits
inline constexpr char kRestartDailyGifts[] = "0255";
inline constexpr char kStamps[] = "0337";
inline constexpr char kDailyGiftHint[] = "4084";

// Notifications while the game is closed
inline constexpr char kNotifyReady[] = "9100";
// 9101 to 9104 have no name here, so do not derive a key by counting on from kNotifyReady.
inline constexpr char kNotifyTrain[] = "9105";

// News
inline constexpr char kHideNewsToday[] = "7100";
inline constexpr char kPictureLoading[] = "7101";
}  // namespace Text
