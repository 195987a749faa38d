#pragma once

#include "data/Prelude.h"
#include "engine/scene/Sprite.h"

class MapObj;

// The tag over a touched object: its name, and the eco points that it gives or needs.
class ObjectEcoInfoPanel : public Sprite {
public:
    bool initWithInfo(const MapObj* record);
    void DoAnimate();
    void onEnter() override { DoAnimate(); }
};
