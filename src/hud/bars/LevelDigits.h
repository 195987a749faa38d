#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"

// A level in picture digits on a player's plate. The plate has room for two digits.
class LevelDigits {
public:
    struct Places {
        float alone, first, second;  // distances of the digits from the plate's left edge
    };
    void show(Node* plate, int level, Places places);

private:
    Weak<Node> first_, second_;
};
