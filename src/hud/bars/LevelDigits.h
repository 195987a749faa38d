#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"

// A level in picture digits on the plate of its player. Only two digits have room.
class LevelDigits {
public:
    struct Places {
        float alone, first, second;  // from the plate's left edge
    };
    void show(Node* plate, int level, Places places);

private:
    Weak<Node> first_, second_;
};
