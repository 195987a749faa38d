#pragma once

#include <random>
#include <set>
#include <sstream>

#include "kit/Drive.h"

namespace testkit {

// Plays at random, from a seed: taps, drags, pinches, holds, types, presses back, switches to another app and
// moves the clock. From time to time it checks that OK, close and back still lead to a town that reacts to
// touches. If the game crashes, the steps so far are printed as `drive` commands.
class RandomPlayer {
public:
    enum class Start { New, Returning, Rich };
    enum class Damage { None, Replies, Files, Tables };
    struct Options {
        unsigned seed = 1;
        Start start = Start::Returning;
        // Whether connections fail and the server refuses requests at random. When false, play() fails at any
        // refusal, and when a restart changes what the player owns.
        bool troubles = true;
        Damage damage = Damage::None;
    };
    explicit RandomPlayer(const Options& options);
    ~RandomPlayer();

    std::string play(int steps);  // returns a description of the failure; "" on success
    const std::string& commands() const { return commands_; }
    // The classes of all layers that were on the screen.
    const std::set<std::string>& reached() const { return reached_; }
    Game& game() const { return drive_.game(); }

private:
    struct Target {
        engine::Point at;
        bool isButton;
    };
    template <class... Args>
    bool say(const char* command, const Args&... args);
    int below(int limit) { return int(dice_() % unsigned(limit)); }
    engine::Point anywhere();
    void collect(engine::Node* node, std::vector<Target>& targets);
    engine::Point aim(bool button);

    void damageFiles();
    void damageReplies(int share);
    void act();
    void drag(engine::Point from, engine::Point way);
    void pinch();
    void disturb();
    bool findWayOut();
    bool townTakesTouches();
    void stepBack(int tries);
    void fillInProfile();
    void followTutorial(int tries);
    std::string restart();

    Options options_;
    std::mt19937 dice_;
    std::ostringstream unread_;
    Drive drive_{unread_};
    std::string commands_;
    std::set<std::string> reached_;
};

}  // namespace testkit
