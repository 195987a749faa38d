#pragma once

#include <memory>
#include <string>

#include "data/records/MapObj.h"
#include "host/server/LocalAccount.h"
#include "kit/Game.h"

class TillhavenObject;
class TownFieldLayer;

namespace testkit {

// A returning player at home, with the shipped data and the local server. No window is open. For
// journeys:
//
//     Town town;
//     town.set("lv", 5).add(402, 20, 20, osCompleteBuilding).restart();
//     town.tap(town.object(402));
//     town->tap("makeNow_btnFinish");
class Town {
public:
    // Villagers are switched off by default, as their bubbles may cover what a test taps.
    enum class Villagers { Off, Walking };
    explicit Town(engine::Size window = {1280, 720}, Villagers villagers = Villagers::Off);
    // Takes over a running game, and removes its folder at the end.
    explicit Town(std::unique_ptr<Game> running);
    ~Town();
    Game* operator->() const { return game_.get(); }
    Game& game() const { return *game_; }

    // Sends the app to the background, ends it, and starts it again `secondsAway` later.
    void restart(Game::Greetings greetings = Game::Greetings::None, int64_t secondsAway = 0);
    void setFrameRate(int perSecond);  // stays set after a restart
    void wait(int64_t seconds);        // moves the clock, then runs the game for two of its periodic updates
    void closeWindows();               // closes the windows that greet the player

    // --- The account on the server. The game sees changes after `restart`.
    LocalAccount& account() const;
    Town& set(const std::string& key, int64_t value);  // of "userInfo"; "lv" sets the experience too
    Town& put(const char* place, int id, int amount);  // `place` is "inven" or "storage"
    Town& clear();                                     // removes all objects but the house
    // The times are in seconds from now; 0: no time.
    Town& add(int id, int col, int row, int state = osComplete, int64_t end = 0, int64_t expire = 0);
    // Whether the game has sent this act since the last look at the requests.
    bool asked(const std::string& act) const;

    // --- The field
    static TownFieldLayer& field();
    static TillhavenObject* object(int id);  // the frontmost object with this id; null when there is none
    static TillhavenObject* objectAt(int col, int row);
    static Point pixelOf(float col, float row);  // the middle of a tile, from the window's top left
    // Moves this tile near the middle of the screen, as tap, hold and drag do.
    static void look(float col, float row);
    // Taps the object, then waits until the icon of its action has played.
    void tap(const TillhavenObject* object, float seconds = 1.5f);
    void hold(const TillhavenObject* object);  // until the edit mode has begun
    void drag(int columns, int rows);          // moves the object that is being moved or placed

private:
    void launch(Game::Greetings greetings = Game::Greetings::None);

    engine::Size window_;
    int frameRate_ = 60;
    std::string folder_;
    std::unique_ptr<Game> game_;
};

}  // namespace testkit
