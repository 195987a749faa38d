#include "host/desktop/Fingers.h"

#include <algorithm>
#include <cmath>
#include <utility>

using engine::TouchDispatcher;

void Fingers::down(int finger, engine::Point inView)
{
    resting_[finger] = inView;
    add(Kind::Down, finger, inView);
}

void Fingers::move(int finger, engine::Point inView)
{
    if (auto landed = resting_.find(finger); landed != resting_.end()) {
        const engine::Point way = inView - landed->second;
        if (std::hypot(way.x, way.y) < trembles_) return;
        resting_.erase(landed);
    }
    add(Kind::Move, finger, inView);
}

void Fingers::add(Kind kind, int finger, engine::Point inView)
{
    if (events_.empty() || events_.back().kind != kind) events_.push_back({kind, {}});
    auto& fingers = events_.back().fingers;
    auto same = std::ranges::find(fingers, finger, &TouchDispatcher::Finger::id);
    if (same == fingers.end())
        fingers.push_back({finger, inView});
    else if (kind == Kind::Move)
        same->at = inView;  // lists glide by the length of the last movement
    else
        events_.push_back({kind, {{finger, inView}}});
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
