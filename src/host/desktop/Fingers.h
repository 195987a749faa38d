#pragma once

#include <deque>
#include <map>
#include <vector>

#include "engine/core/Clock.h"
#include "engine/input/Touch.h"

// Collects the touch events since the last frame and passes them to the game at the start of the next one, as
// a phone does: fingers that land, move or lift in the same frame share one event.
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
    struct Place {
        int64_t time;  // ms
        engine::Point inView;
    };
    struct Hand {
        engine::Point landed;
        float dragThreshold = 0;
        bool onList = false;  // when it landed
        bool rests = true;    // its movements are held back
        bool isDown = false;
        engine::Point behind;  // how far it stays behind the hand
        std::deque<Place> lately;
    };
    void add(Kind kind, int finger, engine::Point inView);
    Hand& follow(int finger, engine::Point inView);
    engine::Point wayInFrame(const std::deque<Place>& lately) const;

    std::vector<Event> events_;
    std::map<int, Hand> hands_;
    int64_t lastFrame_ = engine::Clock::milliseconds();  // when it began
};
