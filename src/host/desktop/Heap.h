#pragma once

// Pictures and replies pass through blocks of many megabytes. By default the C library returns each to the
// system at once, and getting fresh pages for the next costs more than decoding it. Call this first in main.
void keepFreedMemory();
