#pragma once

#include "kit/Game.h"

namespace testkit {

// In pixels from the top left. A tap when both are the same, else a drag.
struct Gesture {
    engine::Point from, to;
};

// What the tutorial shows that the player should do next. `tries`: how often this step was tried in vain.
Gesture tutorialGesture(const Game& game, int tries);
bool isPlacing(int step);  // something has to be dragged to free ground

}  // namespace testkit
