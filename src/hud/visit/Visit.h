#pragma once

#include "data/Prelude.h"

// Visits to other towns, as the friend's HUD and the list of friends start and end them.
bool inNeighbourTown();  // of the neighbour that the game plays itself
void openOwnersProfile(PROFILE_TAB_TYPE tab);
void doVisit(const std::string& userId);  // the player's own id leads home
void goHome();
