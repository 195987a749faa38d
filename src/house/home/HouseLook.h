#pragma once

#include "data/Prelude.h"

class MapObj;

int appliedSkin();  // kHouseId: none
bool ownsSkin(int skin);
// What a skin is at a house level: its entry for that level, or with `orLater` the first for that or a higher
// one.
Ref<MapObj> skinAtLevel(int skin, int level, bool orLater = false);
// The large picture of a skin's entry or, without one, of the plain house at a level; so high.
Ref<Sprite> housePicture(const MapObj* skinEntry, int level, float height);

// The house is changed in the player's first town only. Asks with this text whether to go there.
void offerWayHome(const std::string& key, int tag = -1);
