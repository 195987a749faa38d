/*
 * Serves blocks below 32 MiB from malloc's heap, which keeps up to 64 MiB free at its top.
 */
#include "host/desktop/Heap.h"

#include <malloc.h>

void keepFreedMemory()
{
    constexpr int kLargestBlock = 32 << 20, kMostKept = 64 << 20;
    mallopt(M_MMAP_THRESHOLD, kLargestBlock);
    mallopt(M_TRIM_THRESHOLD, kMostKept);
}
