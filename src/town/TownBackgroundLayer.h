#pragma once

#include "data/Prelude.h"
#include "engine/Layer.h"

// The scenery picture, and the camera of the town.
class TownBackgroundLayer : public Layer {
public:
    void setMinScaleBackground() { NOT_BUILT(); }
    void syncScaleAndPos() { NOT_BUILT(); }
    void setChangeBackgroundImage(int /*resourceId*/) { NOT_BUILT(); }
};
