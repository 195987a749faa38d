#pragma once

#include <cstdint>

// In seconds
inline constexpr int64_t kMinute = 60, kHour = 60 * kMinute, kDay = 24 * kHour;
