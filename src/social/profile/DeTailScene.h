#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

// The scene of the photo viewer. ShareInstance() creates a new scene when none is shown.
class DeTailScene : public Scene {
public:
    static Ref<DeTailScene> ShareInstance();
    bool init() override;
};
