#pragma once

#include <vector>

#include "engine/input/Touch.h"

// Collects the touch events since the last frame and passes them to the game at the start of the next one, as
// a phone does: fingers that land, move or lift in the same frame share one event.
class Fingers {
public:
    void down(int finger, engine::Point inView) { add(Kind::Down, finger, inView); }
    void move(int finger, engine::Point inView) { add(Kind::Move, finger, inView); }
    void up(int finger, engine::Point inView) { add(Kind::Up, finger, inView); }
    void deliver();
    void forget() { events_.clear(); }

private:
    enum class Kind { Down, Move, Up };
    struct Event {
        Kind kind;
        std::vector<engine::TouchDispatcher::Finger> fingers;
    };
    void add(Kind kind, int finger, engine::Point inView);

    std::vector<Event> events_;
};
