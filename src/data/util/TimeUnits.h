#pragma once

#include <cstdint>

// In seconds
inline constexpr int64_t kMinute = 60, kHour = 60 * kMinute, kDay = 24 * kHour;

// The largest unit of a time that is left, as Util::remainTime returns it.
namespace TimeLeft {
enum : int { kOver, kSeconds, kMinutes, kHours, kDays };
}
