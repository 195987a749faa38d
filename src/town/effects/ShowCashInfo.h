#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"

// An amount of cash that rises over an object.
class ShowCashInfo : public Node {
public:
    void initWithValue(int /*amount*/) { NOT_BUILT(); }
};
