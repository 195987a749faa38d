#pragma once

#include <SDL.h>

#include <functional>

#include "kit/Town.h"

// A window in memory on which the engine draws while the object exists. Pixels aren't filled, so a frame
// costs only the work of the game itself, including labels and uploads, and not that of a GPU.
class Screen {
public:
    enum class Fill { Done, Skipped };
    Screen(engine::Size size, Fill fill);
    ~Screen();
    SDL_Renderer* renderer() const { return renderer_; }
    static int texturesMade();  // total since the program began, over all screens
    static int drawCalls();     // total since the program began, over all screens
    // How many times the pictures that `frame` draws would fill the usual window.
    static double timesFilled(const std::function<void()>& frame);

private:
    SDL_Surface* surface_;
    SDL_Renderer* renderer_;
};

inline constexpr engine::Size kUsualWindow{1280, 720};

// A hidden window that is drawn through the OpenGL driver, but without filling pixels. Only there do small
// pictures share a texture, as they do for a player.
class DriverScreen {
public:
    DriverScreen();
    ~DriverScreen();
    bool works() const { return renderer_; }

private:
    SDL_Window* window_;
    SDL_Renderer* renderer_;
};

class DrawnTown : public testkit::Town {
public:
    explicit DrawnTown(engine::Size window = kUsualWindow)
        : Town(window), screen_(window, Screen::Fill::Skipped)
    {
        frame();
    }
    void frame() { game().frames(1); }

private:
    Screen screen_;
};
