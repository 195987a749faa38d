#pragma once

#include <SDL.h>

// A window in memory. One of a single pixel costs what the game does itself, without what a GPU would do.
struct Screen {
    explicit Screen(int width, int height)
        : surface(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888)),
          renderer(SDL_CreateSoftwareRenderer(surface))
    {}
    ~Screen()
    {
        SDL_DestroyRenderer(renderer);
        SDL_FreeSurface(surface);
    }
    SDL_Surface* surface;
    SDL_Renderer* renderer;
};
