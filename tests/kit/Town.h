#pragma once

#include <memory>
#include <string>

#include "data/records/MapObj.h"
#include "host/server/LocalAccount.h"
#include "kit/Game.h"

class TillhavenObject;
class TownFieldLayer;

namespace testkit {

// A returning player in the own town, with the shipped data and the local server; no window is open. For
// journeys:
//
//     Town town;
//     town.set("lv", 5).add(402, 20, 20, osCompleteBuilding).restart();
//     town.tap(town.object(402));
//     town->tap("makeNow_btnFinish");
class Town {
public:
    // Villagers are switched off unless they are asked for: their bubbles wander over what a test taps.
    enum class Villagers { Off, Walking };
    explicit Town(engine::Size window = {1280, 720}, Villagers villagers = Villagers::Off);
    explicit Town(std::unique_ptr<Game> running);  // goes on with it, and removes its folder at the end
    ~Town();
    Game* operator->() const { return game_.get(); }
    Game& game() const { return *game_; }

    // Leaves the app, ends it, and starts it again a moment later.
    void restart(Game::Greetings greetings = Game::Greetings::None, int64_t secondsAway = 0);
    void setFrameRate(int perSecond);  // also after a restart
    void wait(int64_t seconds);        // moves the clock, then lets two pulses pass
    void closeWindows();               // those that greet the player

    // --- The account at the server. The game sees changes after `restart`.
    LocalAccount& account() const;
    Town& set(const std::string& key, int64_t value);  // of "userInfo"; "lv" sets the experience too
    Town& put(const char* place, int id, int amount);  // into "inven" or "storage"
    Town& clear();                                     // all but the house
    // Times in seconds from now; 0: none.
    Town& add(int id, int col, int row, int state = osComplete, int64_t end = 0, int64_t expire = 0);
    bool asked(const std::string& act) const;  // since the last look at the requests

    // --- The field
    static TownFieldLayer& field();
    static TillhavenObject* object(int id);  // the front-most; null when there is none
    static TillhavenObject* objectAt(int col, int row);
    static Point pixelOf(float col, float row);  // the middle of a tile, from the window's top left
    static void look(float col, float row);      // pans it near the screen's middle, as tap, hold and drag do
    void tap(const TillhavenObject* object, float seconds = 1.5f);  // and lets its icon play
    void hold(const TillhavenObject* object);                       // until the edit mode has begun
    void drag(int columns, int rows);                               // what is being moved or placed

private:
    void launch(Game::Greetings greetings = Game::Greetings::None);

    engine::Size window_;
    int frameRate_ = 60;
    std::string folder_;
    std::unique_ptr<Game> game_;
};

}  // namespace testkit
