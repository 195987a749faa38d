#pragma once

#include "data/Prelude.h"
#include "engine/Layer.h"

// The scene in which photos are looked at.
class DeTailScene : public Scene {
public:
    static Ref<DeTailScene> ShareInstance()
    {
        NOT_BUILT();
        return {};
    }
};
