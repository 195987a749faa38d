#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"

// Hearts that rise over an object.
class ShowHeartInfo : public Node {
public:
    void initWithValue(int /*amount*/) { NOT_BUILT(); }
};
