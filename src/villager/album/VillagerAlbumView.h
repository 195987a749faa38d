#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

// The second tab of the player's house: every villager, met or not.
class VillagerAlbumView : public Layer {
public:
    VillagerAlbumView() { NOT_BUILT(); }
    void tableReLoad() { NOT_BUILT(); }
};
