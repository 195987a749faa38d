#pragma once

#include <cstdint>

class MapObj;

// The gold that it costs to mix one unit of a stored object into a landmark.
int64_t mixPrice(const MapObj& material);
