#pragma once

#include "data/Prelude.h"

// Starts and ends visits to other towns, for the HUD and the list of friends.
bool inNeighbourTown();  // whether the shown town is that of the game's own neighbour
void openOwnersProfile(PROFILE_TAB_TYPE tab);
void doVisit(const std::string& userId);  // with the player's own id it leads home
void goHome();
