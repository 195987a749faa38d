#pragma once

#include <cstdint>
#include <string>

// Text of a countdown, which starts with the largest unit that isn't 0. Without days, the hours can exceed
// 24.
std::string timeLeftText(int64_t seconds, bool withDays = true);
