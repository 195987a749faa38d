#pragma once

#include <ctime>

// What this thread worked; what others on the machine did doesn't count.
inline double workedMs()
{
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return double(now.tv_sec) * 1e3 + double(now.tv_nsec) / 1e6;
}
