#pragma once

#include "data/Prelude.h"

// Whether a window that closes the town to touches is open, by the table of windows.
bool isTownCovered();

// Whether a handler belongs to the town or its HUD while something covers or dims them: also an alert or an
// object's panel, which have no entry in the table.
bool isBehindWindow(const Node& handler);
