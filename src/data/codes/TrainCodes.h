#pragma once

inline constexpr int kTrainLevel = 40;  // the level at which the station opens
