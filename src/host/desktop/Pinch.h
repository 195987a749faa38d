#pragma once

#include "engine/core/Geometry.h"

// A mouse wheel as two fingers that part or meet around the mouse. They come and go with the wheel,
// and no button or window ever hears of them.
class Pinch {
public:
    void turn(engine::Point inView, float notches);  // away from the player: larger
    void frame();
    void end();
    bool isDown() const { return distance_ > 0; }

private:
    engine::Point at_;
    float distance_ = 0, wanted_ = 0;  // of each finger from the middle
};
