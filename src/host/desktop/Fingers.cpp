#include "host/desktop/Fingers.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/scene/Director.h"
#include "ui/lists/ScrollingList.h"

using engine::Clock, engine::Point, engine::TouchDispatcher;

namespace {

constexpr int64_t kMoment = 100;  // ms over which a hand's speed is measured

}  // namespace

void Fingers::down(int finger, Point inView, float dragThreshold)
{
    const bool onList = dragThreshold > 0 && ScrollingList::at(engine::toGL(inView));
    hands_[finger] = {inView, dragThreshold, onList, true, {{now_, inView}}};
    add(Kind::Down, finger, inView);
}

void Fingers::move(int finger, Point inView)
{
    if (follow(finger, inView).rests) return;
    // A phone reports one movement for each frame. Pages turn the way that the last one went.
    if (!events_.empty() && events_.back().kind == Kind::Move) {
        auto& fingers = events_.back().fingers;
        auto same = std::ranges::find(fingers, finger, &TouchDispatcher::Finger::id);
        if (same != fingers.end()) {
            same->at = inView;
            return;
        }
    }
    add(Kind::Move, finger, inView);
}

void Fingers::up(int finger, Point inView)
{
    const Hand& hand = follow(finger, inView);
    // A click counts where it began: at the edge of a button, it would otherwise slip off it or onto the next
    // one.
    if (hand.rests) return add(Kind::Up, finger, hand.landed);
    // Lists glide by the length of the last movement, and a phone reports one for each frame.
    if (hand.onList) {
        add(Kind::Move, finger, inView - wayInFrame(hand.lately));
        add(Kind::Move, finger, inView);
    }
    add(Kind::Up, finger, inView);
}

Fingers::Hand& Fingers::follow(int finger, Point inView)
{
    Hand& hand = hands_[finger];
    const Point way = inView - hand.landed;
    hand.rests = hand.rests && std::hypot(way.x, way.y) < hand.dragThreshold;
    auto& lately = hand.lately;
    if (lately.size() > 1 && lately.back().time == now_) lately.pop_back();
    lately.push_back({now_, inView});
    while (lately.size() > 1 && lately[1].time <= now_ - kMoment) lately.pop_front();
    return hand;
}

// How far a hand now moves in a phone's frame.
Point Fingers::wayInFrame(const std::deque<Place>& lately)
{
    constexpr float kFrame = 1000 / 60.0f;
    const Place &first = lately.front(), &last = lately.back();
    const int64_t then = last.time - kMoment;
    Place from = first;
    if (first.time < then) {
        const Place& next = lately[1];
        const float share = float(then - first.time) / float(next.time - first.time);
        from = {then, first.inView + (next.inView - first.inView) * share};
    }
    return (last.inView - from.inView) * (kFrame / std::max(kFrame, float(last.time - from.time)));
}

void Fingers::add(Kind kind, int finger, Point inView)
{
    auto sameFinger = [finger](const TouchDispatcher::Finger& other) { return other.id == finger; };
    const bool together = !events_.empty() && events_.back().kind == kind &&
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
    now_ = Clock::milliseconds();
}
