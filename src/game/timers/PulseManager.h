#pragma once

#include "data/Prelude.h"

// The beat of one second to which placed objects grow and work. Pausing it registers the notifications of
// what will be ready while the player is away.
class PulseManager : public Object {
public:
    void pausePulse() { NOT_BUILT(); }
    void resumePulse() { NOT_BUILT(); }
};
