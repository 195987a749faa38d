#pragma once

#include "data/Prelude.h"

// Whether a window is open that keeps touches from the town (kTownOff in OpenWindows.cpp).
bool isTownCovered();

// Whether a touch handler has just come under the finger: it flies past on a thrown list, or the idle town
// has hidden it until now. The touch then goes to the list, or to what lies below.
bool isUnseen(const Node& handler);

// Whether a touch handler belongs to the town or its HUD while a window covers them. Alerts and the panels of
// objects count as windows here.
bool isBehindWindow(const Node& handler);
