#pragma once

#include "data/Prelude.h"
#include "ui/parts/Price.h"

class MapObj;

int appliedSkin();  // the skin that the house wears; kHouseId when it wears none
bool ownsSkin(int skin);
Price skinPrice(const MapObj* skin);  // in cash when the skin has a cash price, else in gold
// The skin's table entry for a house level. With `orLater`, the first entry for that level or a higher one.
Ref<MapObj> skinAtLevel(int skin, int level, bool orLater = false);
// The large picture of a skin's entry. Without an entry, the picture that is named after the skin and the
// level.
Ref<Sprite> housePicture(const MapObj* skinEntry, int skin, int level, float height);

// The house can only be changed in the player's first town. Asks with the text of this key whether to go
// there.
void offerWayHome(const std::string& key, int tag = -1);
