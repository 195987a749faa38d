#pragma once

#include <memory>
#include <string>

#include "kit/Game.h"

namespace testkit {

// A new player who only does what the tutorial shows.
class Newcomer {
public:
    // OnAnEmptyFolder also plays the choice of language, the login and the intro.
    enum class Start { AtTheProfile, OnAnEmptyFolder };
    explicit Newcomer(engine::Size window = {960, 640}, Start start = Start::AtTheProfile);
    ~Newcomer();

    static int step();
    void restart(int64_t pause = 60);  // ends the app without notice, so queued requests are lost
    bool playUntil(int goal);          // false: the tutorial doesn't continue
    void takeTurn();

    std::unique_ptr<Game> game;  // whoever takes over the game must also remove its folder
    bool wandered = false;       // the town may have been moved on the screen
    int turnsAwayAfter = 0;      // so many tenths of a second of loading; 0 for never
    float looksAround = 1;       // seconds that the player waits after a town has loaded

private:
    void launch();
    void launchForTheFirstTime();
    void waitForTown();

    engine::Size window_;
    int misses_ = 0;
    std::string folder_;
};

}  // namespace testkit
