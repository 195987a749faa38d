#pragma once

#include "data/Prelude.h"
#include "ui/parts/Price.h"

class MapObj;

int appliedSkin();  // kHouseId: none
bool ownsSkin(int skin);
Price skinPrice(const MapObj* skin);  // in cash when it has a cash price, else in gold
// What a skin is at a house level: its entry for that level, or with `orLater` the first for that or a higher
// one.
Ref<MapObj> skinAtLevel(int skin, int level, bool orLater = false);
// The large picture of a skin's entry or, without one, that which is named after the skin and the level.
Ref<Sprite> housePicture(const MapObj* skinEntry, int skin, int level, float height);

// The house is changed in the player's first town only. Asks with this text whether to go there.
void offerWayHome(const std::string& key, int tag = -1);
