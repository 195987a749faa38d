#include "host/desktop/Pinch.h"

#include <algorithm>
#include <cmath>

#include "engine/input/Touch.h"

using engine::TouchDispatcher;

namespace {

constexpr float kStart = 8;
constexpr float kPerNotch = 1.15f;
// The game limits each zoom step, so a turn of the wheel is spread over several frames.
constexpr float kPerFrame = 1.03f;

std::vector<TouchDispatcher::Finger> around(engine::Point at, float distance)
{
    return {{0, {at.x - distance, at.y}}, {1, {at.x + distance, at.y}}};
}

}  // namespace

void Pinch::turn(engine::Point inView, float notches, float smallest, float largest)
{
    if (notches == 0) return;  // a touchpad scrolls sideways
    if (!isDown()) {
        at_ = inView;
        distance_ = wanted_ = kStart;
        hasMoved_ = false;
        TouchDispatcher::shared().began(around(at_, distance_), TouchDispatcher::Claims::Forbidden);
    }
    // A touchpad easily scrolls on far beyond the largest picture. Who turns back wants to see it at once.
    wanted_ = std::clamp(wanted_ * std::pow(kPerNotch, notches), distance_ * smallest, distance_ * largest);
}

void Pinch::frame()
{
    if (!isDown()) return;
    if (distance_ == wanted_ && hasMoved_) return end();
    distance_ = std::clamp(wanted_, distance_ / kPerFrame, distance_ * kPerFrame);
    TouchDispatcher::shared().moved(around(at_, distance_));
    hasMoved_ = true;
}

void Pinch::end()
{
    if (!isDown()) return;
    TouchDispatcher::shared().ended(around(at_, distance_));
    distance_ = 0;
}
