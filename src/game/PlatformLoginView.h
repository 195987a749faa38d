#pragma once

#include "data/Prelude.h"
#include "engine/Layer.h"

// The start screen with its login buttons; tag 123454321 on the running scene.
class PlatformLoginView : public Layer {
public:
    void showWaiting(bool /*show*/) { NOT_BUILT(); }
};
