#pragma once

#include "data/Prelude.h"

// Whether a window is open that keeps touches from the town (kTownOff in OpenWindows.cpp).
bool isTownCovered();

// Whether a touch handler lies on a cell that flies past in a thrown list. The list gets such a touch, and
// stops.
bool isPassingBy(const Node& handler);

// Whether a touch handler belongs to the town or its HUD while a window covers them. Alerts and the panels of
// objects count as windows here.
bool isBehindWindow(const Node& handler);
