#pragma once

#include <memory>
#include <optional>
#include <string>

#include "host/desktop/Fingers.h"
#include "host/desktop/Pinch.h"
#include "host/phone/Phone.h"
#include "host/phone/PhoneDialogs.h"

struct SDL_Renderer;
struct SDL_Window;
union SDL_Event;

struct DesktopOptions {
    int width = 1280, height = 720;
    std::string app;     // where the app's own files lie
    std::string folder;  // of the player's data; "": the usual place
    bool fresh = false, demo = false;

    // Null when the words make no sense; `--help` is one that is answered elsewhere.
    static std::optional<DesktopOptions> read(int count, char** words);
};

// The game in a window: the mouse is a finger, the wheel a pinch, Escape the back key.
class Desktop {
public:
    explicit Desktop(const DesktopOptions& options);
    ~Desktop();
    int run();  // until the window is closed; the program's result

private:
    bool open();
    void preparePlayer();
    void connectPhone();
    void take(const SDL_Event& event);
    void takeWindow(int event);
    void takeKey(int key, bool control);
    void takeWheel(float notches);
    void followKeyboard();
    void frame();
    void setAway(bool away);

    DesktopOptions options_;
    SDL_Window* window_ = nullptr;
    SDL_Renderer* renderer_ = nullptr;
    std::unique_ptr<Phone> phone_;
    Ref<PhoneDialogs> dialogs_ = make<PhoneDialogs>();
    Fingers fingers_;
    Pinch pinch_;
    bool quit_ = false, away_ = false, typing_ = false;
    uint64_t lastFrame_ = 0;
};
