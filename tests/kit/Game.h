#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/core/Log.h"
#include "engine/scene/Node.h"
#include "host/desktop/Fingers.h"

class Phone;

namespace testkit {

std::string emptyFolder();  // a new one, ending in a separator

// A fresh world for one test: an empty folder for the player's files, a clock and a chance that stand still
// until they are set, no display and no sound. Ends with everything forgotten: scenes, timers, handlers,
// caches, singletons.
class World {
public:
    explicit World(engine::Size window = {960, 640}, const std::string& folder = {});  // a folder that stays
    virtual ~World();

    // --- Time. Frames of 1/60 s; the clock goes on with them.
    void setFrameRate(int perSecond) { frameRate_ = perSecond; }  // as on a slow phone: long plays cost less
    void step(float seconds = 1 / 60.0f);
    void frames(int count);
    // Frames until it is so, for what ends on another thread. False: not within ten real seconds.
    bool waitFor(const std::function<bool()>& it);
    void setClock(int64_t seconds);
    void setRandom(std::vector<uint32_t> numbers);  // one after another, then again from the first

    // --- Hands. Pixels from the top left, or the middle of what shows this text or picture. A tap ends two
    // frames later.
    void tap(float x, float y);
    bool tap(const std::string& textOrPicture);  // false: nothing on the screen shows it
    void down(int finger, float x, float y);
    void move(int finger, float x, float y);
    void up(int finger, float x, float y);
    void drag(float fromX, float fromY, float toX, float toY, float seconds);
    void back();
    // Into the open text entry: each "\b" at the start erases a letter, "\n" ends it. False: none is open.
    bool type(const std::string& text);

    // --- Eyes
    engine::Node* find(
        const std::string& textOrPicture) const;  // the frontmost that is shown; null when none
    bool shows(const std::string& textOrPicture) const { return find(textOrPicture) != nullptr; }
    std::string tree() const;
    bool shot(const std::string& file) const;
    std::vector<std::string> sounds() const;  // since the last look

    const std::string& folder() const { return folder_; }  // the player's files, ending in a separator
    std::string writeFile(const std::string& name,
                          const std::string& bytes) const;  // below folder(); its path
    void installAssets() const;  // what the game unpacks on its first run; takes milliseconds

protected:
    virtual void beforeFrame() {}
    virtual void backKey();
    void end();

private:
    void begin(engine::Size window);
    void frame(double seconds);

    std::string folder_;
    bool keepsFolder_;
    long livingBefore_;
    int frameRate_ = 60;
    int64_t start_ = 0;
    double passed_ = 0;  // since the clock was set
    Fingers fingers_;
};

// A world in which the whole game runs, with the phone's side and the local server.
class Game : public World {
public:
    explicit Game(engine::Size window = {960, 640}, const std::string& folder = {});
    ~Game() override;

    void skipUnpacking();  // the files of a first start, with the language chosen, unless they are there
    void launch();         // as when the app is started
    // As a player who has been here before, until the own town stands. False: it never did. Attendance,
    // notices, the daily bonus and the message centre greet the player only when asked for, also later on.
    enum class Greetings { None, All };
    bool launchToTown(Greetings greetings = Greetings::None);
    void passProfile();  // waits for a new player's form and starts as "Farmer"
    void passIntro();    // the same, then waits for the slides of a first start and taps through them
    void background();   // the player turns to another app, and comes back
    void foreground();
    // No request waits or is under way, and no mode is open in which the game gathers what the player does:
    // from now on the screen shows what the server has.
    bool isQuiet() const;
    std::vector<std::string> commands();  // to the phone's side, since the last look
    std::vector<std::string> requests();  // to the game server, as "act {parameters}", since the last look

    // A value of "userInfo" at the server; "lv" sets the experience too. False before the first login.
    bool setAccount(const std::string& key, int64_t value);
    Phone& phone() { return *phone_; }  // "host/phone/Phone.h": sets what it and the server answer

private:
    void beforeFrame() override;
    void backKey() override;

    std::unique_ptr<Phone> phone_;
    Greetings greetings_ = Greetings::All;
};

}  // namespace testkit
