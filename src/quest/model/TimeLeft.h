#pragma once

#include <cstdint>
#include <string>

// A countdown's text, from its largest unit that isn't 0. Without days the hours go beyond 24.
std::string timeLeftText(int64_t seconds, bool withDays = true);
