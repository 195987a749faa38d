#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

// The buttons around an object that is being moved, placed or installed.
class ObjectMenuPanel : public Layer {
public:
    void backKeyAlertViewCloseState() { NOT_BUILT(); }
};
