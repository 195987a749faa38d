/*
 * Guesses where the next copy should go: placed() notes on which side of the newest rectangle the
 * previous one lies, and next() tries the opposite side first.
 */
#include "ui/screens/CopyPlacement.h"

using namespace engine;

Rect CopyPlacement::beside(Rect place, Side side)
{
    switch (side) {
        case kRight:
            place.origin.x += place.size.width;
            break;
        case kLeft:
            place.origin.x -= place.size.width;
            break;
        case kAbove:
            place.origin.y += place.size.height;
            break;
        case kBelow:
            place.origin.y -= place.size.height;
            break;
        case kNone:
            break;
    }
    return place;
}

void CopyPlacement::placed(Rect place)
{
    if (last_ != Rect()) {
        before_ = kNone;
        for (Side side : {kLeft, kAbove, kBelow, kRight}) {
            // With a width of 2, a copy at x = 10 followed by one at x = 8 gives kRight, so next()
            // tries x = 6. Copies that don't touch leave kNone.
            if (last_ == beside(place, side)) before_ = side;
        }
    }
    last_ = place;
}

Point CopyPlacement::next(Rect last, const std::function<bool(const Rect&)>& isFree) const
{
    Side onwards = before_ == kRight   ? kLeft
                   : before_ == kBelow ? kAbove
                   : before_ == kLeft  ? kRight
                                       : kBelow;
    for (Side side : {onwards, kBelow, kRight, kAbove, kLeft}) {
        Rect place = beside(last, side);
        if (isFree(place)) return place.origin;
    }
    // No side is free, so this position is returned without asking isFree.
    return last.origin + Point{1, 1};
}
