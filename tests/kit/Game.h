#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/core/Journal.h"
#include "engine/core/Log.h"
#include "engine/scene/Node.h"
#include "host/desktop/Fingers.h"
#include "kit/LateWindow.h"
#include "kit/StrayTouch.h"

class Phone;

namespace testkit {

std::string emptyFolder();  // a new folder; the path ends in a separator
// The settings of a player who has chosen a language: that of the environment variable TILLHAVEN_LANGUAGE
// ("de"), otherwise English.
std::string playersSettings();

// The surroundings of one test: an empty folder for the player's files, a clock and random numbers that the
// test sets, no display and no sound. The destructor removes all scenes, timers, handlers, caches and
// singletons.
class World {
public:
    // A given folder isn't removed at the end.
    explicit World(engine::Size window = {960, 640}, const std::string& folder = {});
    virtual ~World();

    // --- Time. A frame lasts 1/60 s, and moves the clock.
    void setFrameRate(int perSecond) { frameRate_ = perSecond; }  // fewer frames make long plays faster
    void step(float seconds = 1 / 60.0f);
    void frames(int count);
    // Runs frames until `it` returns true, for results of another thread. Returns false after ten real
    // minutes.
    bool waitFor(const std::function<bool()>& it);
    void setClock(int64_t seconds);
    void setRandom(std::vector<uint32_t> numbers);  // after the last number the first one follows again

    // --- Input. Positions are in pixels from the top left. A tap on a text or picture hits the middle of its
    // node. A tap ends two frames later.
    void tap(float x, float y);
    // False: no visible node has this text or picture, or another window covers it. Waits until a window that
    // has just opened takes touches.
    bool tap(const std::string& textOrPicture);
    // Class and picture or text of the node that got the last tap; empty when no node did.
    const std::string& tapTaker() const { return tapTaker_; }
    void down(int finger, float x, float y);
    void move(int finger, float x, float y);
    void up(int finger, float x, float y);
    void drag(float fromX, float fromY, float toX, float toY, float seconds);
    void back();
    // Types into the open text entry. Each "\b" at the start erases a letter, "\n" closes the entry. Returns
    // false when no entry is open.
    bool type(const std::string& text);

    // --- Output
    // The frontmost visible node with this text or picture; null when there is none.
    engine::Node* find(const std::string& textOrPicture) const;
    bool shows(const std::string& textOrPicture) const { return find(textOrPicture) != nullptr; }
    std::string tree() const;
    bool shot(const std::string& file) const;
    std::vector<std::string> sounds() const;  // since the last call

    const std::string& folder() const { return folder_; }  // the player's files, ending in a separator
    // `name` is relative to folder(); returns the whole path.
    std::string writeFile(const std::string& name, const std::string& bytes) const;
    void installAssets() const;  // adds the files that the game unpacks on its first run; takes milliseconds

protected:
    virtual void beforeFrame() {}
    virtual void backKey();
    virtual void beforeLifting(int /*finger*/) {}
    virtual bool isCovered(engine::Node*) const { return false; }
    void end();

private:
    void begin(engine::Size window);
    void frame(double seconds);

    std::string folder_;
    bool keepsFolder_;
    long livingBefore_;
    int frameRate_ = 60;
    std::string tapTaker_;
    int64_t start_ = 0;
    double passed_ = 0;  // seconds since the clock was set
    Fingers fingers_;
};

// A world with the whole running game, its platform and the local server.
class Game : public World {
public:
    explicit Game(engine::Size window = {960, 640}, const std::string& folder = {});
    ~Game() override;

    // Adds the files that a first start unpacks, and chooses the language, unless the files exist.
    void skipUnpacking();
    void launch();  // starts the app
    // Starts the app with a returning player, and runs it until the player's own town is open. Returns false
    // when the town never opens. With Greetings::None, attendance, notices, the daily bonus and the message
    // centre don't open by themselves, also later on.
    enum class Greetings { None, All };
    bool launchToTown(Greetings greetings = Greetings::None);
    void passProfile();  // waits for a new player's profile form, and fills it in with the name "Farmer"
    void passIntro();    // also waits for the slides of a first start, and taps through them
    void background();   // the player switches to another app; `foreground` returns to the game
    void foreground();
    // Whether no request is waiting or under way, no mode is open in which the game collects the player's
    // actions, and the guide says nothing: after a message about an error the game logs in again. From then
    // on the screen shows the server's data.
    bool isQuiet() const;
    // Since the last call: what took a touch behind a window that covers or dims the screen, and which window
    // a late reply opened over one to which the player had gone on.
    std::vector<std::string> takeMistakes() { return mistakes_.take(); }
    std::vector<std::string> commands();  // sent to the platform since the last call
    // Sent to the game server since the last call, as "act {parameters}".
    std::vector<std::string> requests();

    // Sets a value of the server's "userInfo"; "lv" also sets the experience. Returns false before the first
    // login.
    bool setAccount(const std::string& key, int64_t value);
    // Gives the player so many of a thing at the server: goods, a recipe, or something for the storage. A
    // building or tree is placed in the town instead, if it finds room there. Returns false before the first
    // login.
    bool give(int id, int amount);
    // Include "host/phone/Phone.h" to set how the platform and the server respond.
    Phone& phone() { return *phone_; }

private:
    void beforeFrame() override;
    void backKey() override;
    void beforeLifting(int finger) override;
    bool isCovered(engine::Node* node) const override { return liesBehindWindow(node); }

    engine::Ref<StrayTouch> watcher_;
    LateWindow lateWindow_;
    engine::Journal mistakes_;
    std::unique_ptr<Phone> phone_;
    Greetings greetings_ = Greetings::All;
};

}  // namespace testkit
