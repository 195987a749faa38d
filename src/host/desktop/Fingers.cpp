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
    hands_[finger] = {inView, dragThreshold, onList, true, true, {}, {{Clock::milliseconds(), inView}}};
    add(Kind::Down, finger, inView);
}

void Fingers::move(int finger, Point inView)
{
    const Hand& hand = follow(finger, inView);
    if (hand.rests) return;
    inView = inView - hand.behind;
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
    Hand& hand = follow(finger, inView);
    hand.isDown = false;
    inView = inView - hand.behind;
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
    const float length = std::hypot(way.x, way.y);
    if (hand.rests && length >= hand.dragThreshold) {
        hand.rests = false;
        // Two fingers zoom, and the town would jump if they now caught up with the hand.
        const auto down = std::ranges::count_if(hands_, [](auto& one) { return one.second.isDown; });
        if (down > 1) hand.behind = way * (hand.dragThreshold / std::max(length, 1.0f));
    }
    auto& lately = hand.lately;
    const int64_t now = Clock::milliseconds();
    if (lately.size() > 1 && lately.back().time == now) lately.pop_back();
    lately.push_back({now, inView});
    // A place that seems to lie ahead is older than the clock's last correction.
    while (lately.size() > 1 && (lately[1].time <= now - kMoment || lately[0].time > now)) lately.pop_front();
    return hand;
}

// How far a hand now moves in a phone's frame.
Point Fingers::wayInFrame(const std::deque<Place>& lately) const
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
    // What the mouse has reported since the last frame arrives at once, but may have taken as long.
    const int64_t passed = std::max(last.time - from.time, last.time - lastFrame_);
    return (last.inView - from.inView) * (kFrame / std::max(kFrame, float(passed)));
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
    lastFrame_ = Clock::milliseconds();
}
