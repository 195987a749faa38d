#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"

// A villager who walks the town.
class Villager : public Node {
public:
    Rect getObjectRect() const
    {
        NOT_BUILT();
        return {};
    }
};
