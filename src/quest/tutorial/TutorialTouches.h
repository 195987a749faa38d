#pragma once

// Installs the game's hooks for all touches, menus and sliders. During the tutorial the hooks only allow what
// the current step waits for, and advance the tutorial.
void installTouchHooks();
