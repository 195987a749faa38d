#pragma once

#include <map>
#include <random>
#include <set>
#include <sstream>

#include "kit/Drive.h"

namespace testkit {

// Taps whatever is on the screen, drags, pinches, holds, types, presses back, turns away and moves the clock,
// from a seed. Now and then it makes sure that OK, close and back still lead to a town that takes touches.
// Replies come late, and it doesn't wait for them. If the game crashes, the steps so far are printed as
// `drive` commands.
class RandomPlayer {
public:
    enum class Start { New, Returning, Rich };
    enum class Damage { None, Replies, Files, Tables };
    struct Options {
        unsigned seed = 1;
        Start start = Start::Returning;
        // Lost connections and refusals. Without them any refusal is a failure, and so is whatever
        // `Drive::faults` finds, or a restart that changes what the player owns.
        bool troubles = true;
        Damage damage = Damage::None;
    };
    explicit RandomPlayer(const Options& options);
    ~RandomPlayer();

    std::string play(int steps);  // returns what went wrong; "" when nothing did
    const std::string& commands() const { return commands_; }
    const std::set<std::string>& reached() const { return reached_; }  // classes of the layers that it saw
    std::set<std::string> actsNeverSent() const;                       // of the server's acts
    Game& game() const { return drive_.game(); }

private:
    struct Target {
        engine::Point at;
        bool isButton;
        std::string name;
    };
    template <class... Args>
    bool say(const char* command, const Args&... args);
    int below(int limit) { return int(dice_() % unsigned(limit)); }
    engine::Point anywhere();
    void collect(engine::Node* node, std::vector<Target>& targets);
    engine::Point aim(bool button);

    void damageFiles();
    void damageReplies(int share);
    void goSomewhere();
    void act();
    void drag(engine::Point from, engine::Point way);
    void pinch();
    void hurry();
    void changePace();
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
    std::set<std::string> reached_, sent_;
    std::map<std::string, int> tapped_;  // how often each button was aimed at
};

}  // namespace testkit
