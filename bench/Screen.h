#pragma once

#include <SDL.h>

// A window in memory. One that skips the filling costs what the game does itself, without what a GPU would
// do.
struct Screen {
    enum class Fill { Done, Skipped };
    Screen(int width, int height, Fill fill = Fill::Done);
    ~Screen();

    SDL_Surface* surface;
    SDL_Renderer* renderer;
};
