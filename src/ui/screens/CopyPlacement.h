#pragma once

#include <functional>

#include "engine/core/Geometry.h"

// Where the next copy goes when the player places the same object again and again. Rectangles are in tiles,
// named by the corner with the largest column and row.
class CopyPlacement {
public:
    void placed(engine::Rect place);
    void reset() { *this = {}; }
    // Goes on in the direction of the last two copies where there is room, else to any free side.
    engine::Point next(engine::Rect last, const std::function<bool(const engine::Rect&)>& isFree) const;

private:
    enum Side { kNone, kRight, kBelow, kAbove, kLeft };
    static engine::Rect beside(engine::Rect place, Side side);

    Side before_ = kNone;  // where the copy before the last one lies
    engine::Rect last_;    // empty: none yet
};
