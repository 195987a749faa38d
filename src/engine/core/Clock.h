#pragma once

#include <cstdint>
#include <functional>
#include <string>

namespace engine {

// The wall clock. A test can replace its time source, even before the clock is first used.
class Clock {
public:
    struct Time {
        int64_t seconds;
        int32_t microseconds;
    };
    static Time now();
    static int64_t milliseconds();
    static void replace(std::function<Time()> source);  // null restores the machine's clock

    // Formats a time in the local time zone with a strftime pattern. Names of days and AM/PM are always
    // English.
    static std::string local(int64_t seconds, const char* pattern);
    struct Calendar {
        int year, month, day, hour, minute, second, weekday;  // month 1 to 12, weekday 0 = Sunday
    };
    static Calendar calendar(int64_t seconds);
    // Days are numbered from 1970 on. They begin at midnight in the local time zone.
    static int64_t day(int64_t seconds);
    static int64_t startOfDay(int64_t day);
};

// Uniform random numbers from the system's source. A test can replace the source.
class Random {
public:
    static uint32_t next();                 // any 32 bits
    static uint32_t below(uint32_t limit);  // 0 to limit − 1; 0 for limit 0
    static float unit();                    // 0 up to, not including, 1
    static void replace(std::function<uint32_t()> source);
};

}  // namespace engine
