#pragma once

#include <map>
#include <vector>

#include "engine/input/Touch.h"

// Collects the touch events since the last frame and passes them to the game at the start of the next one, as
// a phone does: fingers that land, move or lift in the same frame share one event, however often a mouse
// reports its place.
class Fingers {
public:
    static constexpr float kMouseTrembles = 6;  // pixels, as no hand is still while it clicks

    // The game takes any movement for a drag, so a finger rests while it only trembles.
    explicit Fingers(float trembles = 0) : trembles_(trembles) {}
    void down(int finger, engine::Point inView);
    void move(int finger, engine::Point inView);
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

    float trembles_;
    std::vector<Event> events_;
    std::map<int, engine::Point> resting_;  // where the fingers landed that haven't moved yet
};
