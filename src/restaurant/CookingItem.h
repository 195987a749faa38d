#pragma once

#include "data/MapObj.h"

// A dish on the stove: its recipe, and from when to when it cooks.
class CookingItem : public MapObj {
public:
    int getID() const { return getObjID(); }
};
