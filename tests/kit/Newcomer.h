#pragma once

#include <memory>
#include <string>

#include "kit/Game.h"

namespace testkit {

// A new player who does what the tutorial shows, and knows nothing else.
class Newcomer {
public:
    enum class Start {
        AtTheProfile,
        OnAnEmptyFolder
    };  // the second one brings language, login and intro too
    explicit Newcomer(engine::Size window = {960, 640}, Start start = Start::AtTheProfile);
    ~Newcomer();

    static int step();
    void restart(int64_t pause = 60);  // without a goodbye: what is queued is lost
    bool playUntil(int goal);          // false: it is stuck
    void takeTurn();

    std::unique_ptr<Game> game;  // whoever takes it away takes its folder too
    bool wandered = false;       // the view may be anywhere
    float looksAround = 1;       // for so many seconds once a town has loaded

private:
    void launch();
    void launchForTheFirstTime();
    void waitForTown();

    engine::Size window_;
    int misses_ = 0;
    std::string folder_;
};

}  // namespace testkit
