#include "host/desktop/Fingers.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/scene/Director.h"
#include "ui/lists/ScrollingList.h"

using engine::TouchDispatcher;

namespace {

float distance(engine::Point a, engine::Point b) { return std::hypot(a.x - b.x, a.y - b.y); }

}  // namespace

void Fingers::down(int finger, engine::Point inView, float dragThreshold)
{
    const bool onList = dragThreshold > 0 && ScrollingList::at(engine::toGL(inView));
    hands_[finger] = {inView, inView, dragThreshold, onList};
    add(Kind::Down, finger, inView);
}

void Fingers::move(int finger, engine::Point inView)
{
    Hand& hand = hands_[finger];
    const bool rested = hand.rests;
    if (rests(finger, inView)) {
        hand.heldBack = inView;
        return;
    }
    // Lists glide by the length of the last movement, so the way that was held back is a movement of its own.
    if (rested && hand.heldBack != hand.at) {
        add(Kind::Move, finger, hand.heldBack);
        events_.push_back({Kind::Move, {}});
    }
    add(Kind::Move, finger, inView);
}

// A click counts where it began: at the edge of a button, it would otherwise slip off it or onto the next
// one.
void Fingers::up(int finger, engine::Point inView)
{
    const bool rested = rests(finger, inView);
    dropPartOfMove(finger);
    add(Kind::Up, finger, rested ? hands_[finger].at : inView);
}

bool Fingers::rests(int finger, engine::Point inView)
{
    Hand& hand = hands_[finger];
    hand.rests = hand.rests && distance(hand.at, inView) < hand.dragThreshold;
    return hand.rests;
}

// Lists glide by the length of the last movement. A hand that lifts in the middle of a frame has made only a
// part of that frame's movement, so the one before counts. What else is dragged, such as a building, stays
// where the hand lifts.
void Fingers::dropPartOfMove(int finger)
{
    const Hand& hand = hands_[finger];
    if (!hand.onList || events_.empty() || events_.back().kind != Kind::Move) return;
    auto& moved = events_.back().fingers;
    if (moved.size() == 1 && moved.front().id == finger &&
        distance(hand.at, moved.front().at) < hand.lastMove)
        events_.pop_back();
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
    for (auto& [_, hand] : hands_) hand.lastMove = 0;
    for (auto& [kind, fingers] : std::exchange(events_, {})) {
        for (auto& [finger, at] : fingers) {
            Hand& hand = hands_[finger];
            const engine::Point before = std::exchange(hand.at, at);
            if (kind == Kind::Move) hand.lastMove = distance(before, at);
        }
        if (kind == Kind::Down) dispatcher.began(fingers);
        if (kind == Kind::Move) dispatcher.moved(fingers);
        if (kind == Kind::Up) dispatcher.ended(fingers);
    }
}
