#pragma once

#include <SDL.h>

#include "kit/Town.h"

// A window in memory, on which the engine draws while it exists. Without the filling of pixels a frame costs
// what the game does itself, labels and uploads included, and not what a GPU would do.
class Screen {
public:
    enum class Fill { Done, Skipped };
    Screen(engine::Size size, Fill fill);
    ~Screen();
    SDL_Renderer* renderer() const { return renderer_; }
    static int texturesMade();  // on any screen, since the program began
    static int drawCalls();     // likewise

private:
    SDL_Surface* surface_;
    SDL_Renderer* renderer_;
};

inline constexpr engine::Size kUsualWindow{1280, 720};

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
