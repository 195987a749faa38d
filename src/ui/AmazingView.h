#pragma once

#include "data/Prelude.h"
#include "engine/Layer.h"

// Celebrates a milestone over the whole screen.
class AmazingView : public Layer {
public:
    void setMultitownObjID(int /*objectId*/) { NOT_BUILT(); }
    void show(AMAZING_TYPE /*kind*/) { NOT_BUILT(); }
};
