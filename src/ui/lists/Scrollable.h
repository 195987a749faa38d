#pragma once

#include "engine/core/Geometry.h"

// A layer that the mouse wheel scrolls.
class Scrollable {
public:
    virtual ~Scrollable() = default;
    virtual bool covers(engine::Point inWorld) const = 0;
    virtual void scrollOn(float way) = 0;  // towards the lower or right end, and not beyond it
    // Whether a throw has just moved it by more than half a cell.
    virtual bool passesBy() const { return false; }
};
