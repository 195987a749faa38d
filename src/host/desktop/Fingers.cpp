#include "host/desktop/Fingers.h"

#include <algorithm>
#include <utility>

using engine::TouchDispatcher;

void Fingers::add(Kind kind, int finger, engine::Point inView)
{
    auto sameFinger = [finger](const TouchDispatcher::Finger& other) { return other.id == finger; };
    bool together = !events_.empty() && events_.back().kind == kind &&
                    std::ranges::none_of(events_.back().fingers, sameFinger);
    if (!together) events_.push_back({kind, {}});
    events_.back().fingers.push_back({finger, inView});
}

void Fingers::deliver()
{
    auto& dispatcher = TouchDispatcher::shared();
    for (auto& [kind, fingers] : std::exchange(events_, {})) {
        if (kind == Kind::Down) dispatcher.began(fingers);
        if (kind == Kind::Move) dispatcher.moved(fingers);
        if (kind == Kind::Up) dispatcher.ended(fingers);
    }
}
