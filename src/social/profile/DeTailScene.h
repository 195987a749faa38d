#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

// The scene in which photos are looked at. Made anew once nobody shows it any more.
class DeTailScene : public Scene {
public:
    static Ref<DeTailScene> ShareInstance();
    bool init() override;
};
