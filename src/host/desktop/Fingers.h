#pragma once

#include <map>
#include <vector>

#include "engine/input/Touch.h"

// Collects the touch events since the last frame and passes them to the game at the start of the next one, as
// a phone does: fingers that land, move or lift in the same frame share one event, however often a mouse
// reports its place.
class Fingers {
public:
    // The game takes any movement for a drag, so a finger's movements are held back until it is as far as
    // `dragThreshold` from where it landed.
    void down(int finger, engine::Point inView, float dragThreshold = 0);
    void move(int finger, engine::Point inView);
    void up(int finger, engine::Point inView);
    void deliver();
    void forget() { events_.clear(); }

private:
    enum class Kind { Down, Move, Up };
    struct Event {
        Kind kind;
        std::vector<engine::TouchDispatcher::Finger> fingers;
    };
    struct Hand {
        engine::Point at, heldBack;  // where the game has it, and its last place that was held back
        float dragThreshold = 0;
        bool onList = false;  // when it landed
        bool rests = true;    // its movements are held back
        float lastMove = 0;   // in the last frame
    };
    void add(Kind kind, int finger, engine::Point inView);
    bool rests(int finger, engine::Point inView);
    void dropPartOfMove(int finger);

    std::vector<Event> events_;
    std::map<int, Hand> hands_;
};
