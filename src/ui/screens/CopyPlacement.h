#pragma once

#include <functional>

#include "engine/core/Geometry.h"

// Chooses the position of the next copy when the player places the same object repeatedly. A rectangle's
// origin is the tile with the largest column and row.
class CopyPlacement {
public:
    void placed(engine::Rect place);
    void reset() { *this = {}; }
    // Continues in the direction of the last two copies if there is room, else uses any free side.
    engine::Point next(engine::Rect last, const std::function<bool(const engine::Rect&)>& isFree) const;

private:
    enum Side { kNone, kRight, kBelow, kAbove, kLeft };
    static engine::Rect beside(engine::Rect place, Side side);

    Side before_ = kNone;  // side of the last copy on which the copy before it was placed
    engine::Rect last_;    // empty if no copy was placed yet
};
