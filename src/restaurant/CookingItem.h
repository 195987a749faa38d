#pragma once

#include "data/MapObj.h"

// A dish on the stove.
class CookingItem : public MapObj {};
