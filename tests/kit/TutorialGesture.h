#pragma once

#include "kit/Game.h"

namespace testkit {

// A tap when `from` and `to` are equal, else a drag. In pixels from the top left.
struct Gesture {
    engine::Point from, to;
};

// The gesture that the tutorial asks for. `tries` is the number of earlier attempts at this step.
Gesture tutorialGesture(const Game& game, int tries);
bool isPlacing(int step);  // whether the player has to drag an object to free ground

}  // namespace testkit
