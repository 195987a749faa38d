#pragma once

#include "data/Prelude.h"

// What several blocks of a friend's HUD ask or do.
bool inNeighbourTown();  // of the neighbour that the game plays itself
void openOwnersProfile(PROFILE_TAB_TYPE tab);
void goHome();
