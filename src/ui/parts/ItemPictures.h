#pragma once

#include "data/Prelude.h"

// Small pictures of things, as quests show them; null when there is none.
Ref<Sprite> assetPicture(const char* name, int id);  // of the game's files, named by a pattern with one %d
Ref<Sprite> shopPicture(int id);                     // as the shops show it
Ref<Sprite> goodsPicture(int id);                    // as the inventory shows it
Ref<Sprite> productPicture(int objectId);            // what the object yields
