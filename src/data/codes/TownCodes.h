#pragma once

#include "data/codes/Kinds.h"
#include "data/codes/ObjectTypes.h"

// Object ids; kHouseId is also the id of the house's default skin.
inline constexpr int kEmptyFieldId = 0, kHouseId = 100;
inline constexpr int kMainTownId = 0, kFirstExtraTownId = 92000, kSecondExtraTownId = 92001;

// Corn, wheat, the chicken coop and the mill teach the first steps. Later their harvest earns no experience.
inline constexpr int kCornId = 1, kWheatId = 2, kCoopId = 14, kMillId = 16;
inline constexpr bool isFirstBuilding(int objectId) { return objectId == kCoopId || objectId == kMillId; }
inline constexpr bool isOutgrown(int objectId, int level)
{
    return level > 14 && (objectId == kCornId || objectId == kWheatId || isFirstBuilding(objectId));
}

inline constexpr int kLargestTownSize = 1000;  // a reply with a larger size is damaged

inline constexpr int kFactoryUpgrades = 3, kThemeParkUpgrades = 9;
inline constexpr int lastUpgradeStep(int objectType)
{
    return objectType == otThemePark ? kThemeParkUpgrades : kFactoryUpgrades;
}

// Used in place of an object type to move all empty fields to the storage.
inline constexpr int kEmptyFieldsKind = 4240;

// The steps of an upgrade of the house.
namespace UpgradeMode {
inline constexpr int kNone = 0, kPreview = 1, kConfirmed = 2, kCancelled = 3, kSkinPreview = 4;
}

// The events that get a full-screen celebration.
namespace Celebration {
enum : AMAZING_TYPE { kExpansion = 1, kHouse, kBackground, kLandmark, kCouple, kHouseSkin, kNewTown };
}

// The status of a guest's stay at a factory.
namespace StayStatus {
inline constexpr FARMSTAY_STATUS kRequested = 1, kAccepted = 2;
}
