#pragma once

#include "data/Prelude.h"

// The local server's content, from assets/server. It is read from the app package itself, because the first
// login comes before the game has unpacked its files.
Array* localContent(const std::string& name);   // the entries of NAME.json; empty when the file is missing
std::string localText(const std::string& key);  // a text of ServerTable, in the player's language
