#pragma once

#include "data/Prelude.h"
#include "engine/Layer.h"

// The logos and the title, after which the login starts.
class CLogoScene : public Layer {
public:
    bool init() override
    {
        NOT_BUILT();
        return Layer::init();
    }
};
