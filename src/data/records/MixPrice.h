#pragma once

#include <cstdint>

class MapObj;

// The price in gold for mixing one unit of a stored object into a landmark.
int64_t mixPrice(const MapObj& material);
