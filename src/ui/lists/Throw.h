#pragma once

#include "data/Prelude.h"
#include "engine/scene/Action.h"

// How a list moves once the finger has let it go.

inline constexpr size_t kThrowFrames = 60;

// How far it flies in all, after the finger's last move. `touchedAt`: seconds of the wall clock.
float throwLength(float lastMove, int64_t touchedAt);
float throwShare(size_t frame);  // of that length: in every frame 2^0.15 less than in the one before
ActionRef springBack(Point to);  // from beyond an end

// The shorter glide of a text or of a few cards: six times the finger's last move, in each frame an eighth of
// what is left. Returns the step of every frame, the next one last.
std::vector<float> glideSteps(float lastMove);
