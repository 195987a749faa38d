#pragma once

#include "data/codes/Kinds.h"

// The task that the loading screen waits for.
namespace Loading {
inline constexpr int kResources = 1, kOwnTown = 2, kOwnTownAfterRestart = 3, kFriendsTown = 4, kDownload = 5;
}

// The two phases of the loading bar: the files fill its first half, the town the rest.
namespace LoadingPhase {
inline constexpr int kFiles = 1, kTown = 2;
}

// The window that opens after a town has loaded. kObjectInfo opens none.
namespace AfterTown {
inline constexpr LOADTOWN_ACTION kNothing = 0, kCashShop = 1, kExtensionShop = 2, kHouse = 3, kObjectInfo = 4;
}
