#pragma once

// Keeps freed memory in the process; call this first in main. Pictures and replies use blocks of many
// megabytes. By default the C library returns each freed block to the system at once, and getting fresh pages
// for the next picture costs more than decoding it.
void keepFreedMemory();
