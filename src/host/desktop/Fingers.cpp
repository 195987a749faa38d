#include "host/desktop/Fingers.h"

#include <algorithm>
#include <cmath>
#include <utility>

using engine::TouchDispatcher;

void Fingers::down(int finger, engine::Point inView, float trembles)
{
    resting_[finger] = {inView, trembles};
    add(Kind::Down, finger, inView);
}

void Fingers::move(int finger, engine::Point inView)
{
    if (!rests(finger, inView)) add(Kind::Move, finger, inView);
}

// A click counts where it began: at the edge of a button, it would otherwise slip off it or onto the next
// one.
void Fingers::up(int finger, engine::Point inView)
{
    add(Kind::Up, finger, rests(finger, inView) ? resting_[finger].landed : inView);
}

bool Fingers::rests(int finger, engine::Point inView)
{
    auto resting = resting_.find(finger);
    if (resting == resting_.end()) return false;
    const engine::Point way = inView - resting->second.landed;
    if (std::hypot(way.x, way.y) < resting->second.trembles) return true;
    resting_.erase(resting);
    return false;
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
