#pragma once

// Puts the game's rules around every touch, menu and slider. While the tutorial runs they let through only
// what its step waits for, and advance it.
void installTouchHooks();
