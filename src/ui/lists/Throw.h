#pragma once

#include "data/Prelude.h"
#include "engine/scene/Action.h"

// The movement of a list after the finger has let go.

inline constexpr size_t kThrowFrames = 60;

// The total distance of a throw. `lastMove` is the finger's last movement, `touchedAt` the time of the touch
// in seconds.
float throwLength(float lastMove, int64_t touchedAt);
// The part of that distance in one frame; it shrinks by the factor 2^−0.15 per frame.
float throwShare(size_t frame);
float latelyThrown(size_t frames);  // the part in the last quarter of a second, after so many frames
ActionRef springBack(Point to);     // moves a list back to its end

// The shorter throw of texts and short rows. Its whole length is six times the finger's last movement; each
// frame covers an eighth of the rest. Returns the distances of all frames in reverse order.
std::vector<float> glideSteps(float lastMove);
