#pragma once

#include <map>
#include <random>
#include <set>
#include <sstream>
#include <string>
#include <utility>

#include "engine/core/Text.h"
#include "kit/Drive.h"

namespace testkit {

// Taps whatever is on the screen, drags, pinches, holds, types, presses back, turns away and moves the clock,
// from a seed. Now and then it makes sure that OK, close and back still lead to a town that takes touches.
// Replies come late, and it doesn't wait for them. At every quiet moment `Drive::faults` must find nothing, a
// restart mustn't change what the player owns, also after a start with a clock that was hours behind, and the
// server may only refuse what it was told to refuse. If the game crashes, the steps so far are printed as
// `drive` commands.
class RandomPlayer {
public:
    enum class Start { New, Returning, Rich };
    // What the world, and the player's hands, may do beyond that.
    enum class Trouble {
        Fingers,   // two fingers press, rest, drag and lift in any order; quick double taps
        Refusals,  // the server refuses an act, whichever it is
        Line,      // the line is lost and comes back; some replies get lost
        Store,     // the phone's store answers after seconds, or the purchase is cancelled or interrupted
        Clock,     // the phone's clock is corrected by a minute
        Away,      // the player turns to another app at any moment, also during a login
    };
    static constexpr std::pair<const char*, Trouble> kTroubles[] = {
        {"fingers", Trouble::Fingers}, {"refusals", Trouble::Refusals}, {"line", Trouble::Line},
        {"store", Trouble::Store},     {"clock", Trouble::Clock},       {"away", Trouble::Away}};
    enum class Damage { None, Replies, Files, Tables };  // with damage, only crashes and dead ends count
    struct Options {
        unsigned seed = 1;
        Start start = Start::Returning;
        std::set<Trouble> troubles = {};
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
        engine::Point at;   // the middle
        engine::Size half;  // half its size
        bool isButton;
        std::string name;
    };
    template <class... Args>
    bool say(const char* command, const Args&... args)
    {
        const std::string line = engine::formatText(command, args...);
        commands_ += line + '\n';
        return drive_.run(line).empty();
    }
    int below(int limit) { return int(dice_() % unsigned(limit)); }
    engine::Point anywhere();
    void collect(engine::Node* node, std::vector<Target>& targets);
    engine::Point aim(bool button);

    bool has(Trouble trouble) const { return options_.troubles.contains(trouble); }
    bool isDamaged() const { return options_.damage != Damage::None; }

    // --- Hands
    void act();
    void down(int finger, engine::Point at);
    void move(int finger, engine::Point way);
    void up(int finger);
    void drag(engine::Point from, engine::Point way);
    void pinch();
    void useTwoFingers();
    void hurry();
    void goSomewhere();

    // --- World
    void damageFiles();
    void damageReplies(int share);
    void changePace();
    void calmDown();
    void wait(double seconds);
    void turnAway();
    void disturb();

    std::string findFault(bool restarts);
    bool findWayOut();
    bool townTakesTouches();
    bool showsBars();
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
    std::map<std::string, int> tapped_;     // how often each button was aimed at
    std::map<int, engine::Point> fingers_;  // where they touch the screen
    bool isCalm_ = true;                    // nothing happens by itself
    // The server may refuse what relies on a request that it has refused, or that never reached it.
    bool mayRefuse_ = false;
};

}  // namespace testkit
