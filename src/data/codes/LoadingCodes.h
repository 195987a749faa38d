#pragma once

#include "data/codes/Kinds.h"

// What the loading screen waits for.
namespace Loading {
inline constexpr int kResources = 1, kOwnTown = 2, kOwnTownAfterRestart = 3, kFriendsTown = 4, kDownload = 5;
}

// The files fill the first half of the loading bar, the town what is left of it.
namespace LoadingPhase {
inline constexpr int kFiles = 1, kTown = 2;
}

// What opens once a town has been loaded. For kObjectInfo the game opens nothing.
namespace AfterTown {
inline constexpr LOADTOWN_ACTION kNothing = 0, kCashShop = 1, kExtensionShop = 2, kHouse = 3, kObjectInfo = 4;
}
