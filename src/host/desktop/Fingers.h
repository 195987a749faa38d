#pragma once

#include <vector>

#include "engine/input/Touch.h"

// What fingers did since the last frame. The game hears it at the start of the next one, as from a phone:
// fingers that land, move or lift together come together.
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
