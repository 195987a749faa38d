#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"

// An amount of gold that rises over an object.
class ShowGoldInfo : public Node {
public:
    void initWithValue(int /*amount*/) { NOT_BUILT(); }
};
