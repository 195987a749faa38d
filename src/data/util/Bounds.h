#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

// Arithmetic with numbers from the server and the tables. A result outside its type's range becomes the
// nearest limit instead of overflowing.

inline int64_t wideSum(int64_t a, int64_t b)
{
    using Limits = std::numeric_limits<int64_t>;
    int64_t sum;
    return !__builtin_add_overflow(a, b, &sum) ? sum : a < 0 ? Limits::min() : Limits::max();
}

inline int64_t wideDifference(int64_t a, int64_t b)
{
    using Limits = std::numeric_limits<int64_t>;
    int64_t difference;
    return !__builtin_sub_overflow(a, b, &difference) ? difference : a < 0 ? Limits::min() : Limits::max();
}

inline int bounded(int64_t number)
{
    using Limits = std::numeric_limits<int>;
    return static_cast<int>(std::clamp<int64_t>(number, Limits::min(), Limits::max()));
}

inline int boundedSum(int64_t a, int64_t b) { return bounded(wideSum(a, b)); }
inline int boundedDifference(int64_t a, int64_t b) { return bounded(wideDifference(a, b)); }

// Limits a column or row from outside data, so that sums of them can't overflow. The limit still lies outside
// every map.
inline int boundedCell(int cell) { return std::clamp(cell, -1'000'000, 1'000'000); }

inline int64_t inMilliseconds(int64_t seconds)
{
    // The sum of two results doesn't overflow.
    constexpr int64_t kMost = std::numeric_limits<int64_t>::max() / 4000;
    return std::clamp(seconds, -kMost, kMost) * 1000;
}
