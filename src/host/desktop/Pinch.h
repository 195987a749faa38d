#pragma once

#include "engine/core/Geometry.h"

// Turns the mouse wheel into two fingers that move apart or together around the mouse. The fingers exist only
// while the wheel turns, and never reach a button or a window.
class Pinch {
public:
    // Turning the wheel away from the player enlarges the picture. `smallest` and `largest` are the limits of
    // its size, as multiples of the present one.
    void turn(engine::Point inView, float notches, float smallest, float largest);
    void frame();
    void end();
    bool isDown() const { return distance_ > 0; }

private:
    engine::Point at_;
    float distance_ = 0, wanted_ = 0;  // of each finger from the point between them
    bool hasMoved_ = false;            // two fingers that only land would tap
};
