#include "Screen.h"

namespace {
SDL_Renderer* unfilled = nullptr;
}

// The linker leads the game's calls here.
extern "C" {
decltype(SDL_RenderGeometry) __real_SDL_RenderGeometry;
decltype(SDL_RenderClear) __real_SDL_RenderClear;

int __wrap_SDL_RenderGeometry(SDL_Renderer* renderer, SDL_Texture* texture, const SDL_Vertex* vertices,
                              int vertexCount, const int* indices, int indexCount)
{
    if (renderer == unfilled) return 0;
    return __real_SDL_RenderGeometry(renderer, texture, vertices, vertexCount, indices, indexCount);
}

int __wrap_SDL_RenderClear(SDL_Renderer* renderer)
{
    return renderer == unfilled ? 0 : __real_SDL_RenderClear(renderer);
}
}

Screen::Screen(int width, int height, Fill fill)
    : surface(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888)),
      renderer(SDL_CreateSoftwareRenderer(surface))
{
    unfilled = fill == Fill::Skipped ? renderer : nullptr;
}

Screen::~Screen()
{
    SDL_DestroyRenderer(renderer);
    SDL_FreeSurface(surface);
}
