#pragma once

#include "data/Prelude.h"

// Darkens the whole screen behind a small panel, less than addDimmer, and takes no touches. `corner` is the
// screen's lower left corner in the parent's space.
Node* addShade(Node* parent, Point corner = {}, int z = -1);
