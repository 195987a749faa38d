#pragma once

#include <memory>
#include <string>
#include <vector>

#include "host/desktop/DesktopOptions.h"
#include "host/desktop/Fingers.h"
#include "host/desktop/Pinch.h"
#include "host/desktop/PlayerFolder.h"
#include "host/phone/Phone.h"

struct SDL_KeyboardEvent;
struct SDL_Renderer;
struct SDL_TouchFingerEvent;
struct SDL_Window;
union SDL_Event;

// The game in a window: the mouse is a finger, the wheel a pinch, Escape the back key.
class Desktop {
public:
    explicit Desktop(const DesktopOptions& options);
    ~Desktop();
    int run();  // runs until the window is closed; returns the program's exit status
    // Goes on with a town that is being built, for this long. A large one takes hundreds of frames, more than
    // the player should have to watch.
    static void buildTown(double seconds);

private:
    bool open();
    std::string preparePlayer();  // returns why the game can't start; "" when it can
    int explain(const std::string& error);
    void connectPhone();
    void take(const SDL_Event& event);
    void focusChanged(int event);
    void takeKey(const SDL_KeyboardEvent& event);
    float dragThreshold(uint32_t mouse) const;
    void takeFinger(const SDL_TouchFingerEvent& event);
    void takeText(const std::string& text);
    void takeWheel(float notches, float sideways);
    void stopTyping(Point click);
    void followKeyboard();
    void frame();
    void setAway(bool away);
    void noticePlayer();
    void restoreSound();
    void leave();  // sends and saves what is left
    void surviveDisplay();

    DesktopOptions options_;
    PlayerFolder folder_;
    SDL_Window* window_ = nullptr;
    SDL_Renderer* renderer_ = nullptr;
    std::unique_ptr<Phone> phone_;

    Fingers fingers_;
    std::vector<int64_t> touching_;  // SDL's names of the fingers on a touch screen, by their number
    Pinch pinch_;
    bool quit_ = false, away_ = false, typing_ = false, unfocused_ = false, soundLost_ = false;
    std::string lateLetters_;
    uint64_t lastFrame_ = 0;
    int64_t lastInput_ = 0, lastReturn_ = 0, lastSoundTry_ = 0;  // seconds

    static inline Desktop* running_ = nullptr;
};
