#pragma once

#include "data/Prelude.h"

// What the local server has to offer, from assets/server. These are files of the app itself: the first login
// comes before the game has unpacked anything.
Array* localContent(const std::string& name);   // the entries of NAME.json; empty without the file
std::string localText(const std::string& key);  // of ServerTable, in the player's language
