/*
 * Lets the game draw without the cost of filling pixels, and counts what it asks of SDL. The
 * wrapped functions update file-wide counters, and skip drawing to the screen when the renderer is
 * the one in `unfilled`. Screen sets that pointer and hands its software renderer to the engine,
 * while DriverScreen leaves the saving to the OpenGL driver. As the state is shared, only one
 * Screen should exist at a time.
 */
#include "Screen.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "engine/graphics/Renderer.h"

namespace {
SDL_Renderer* unfilled = nullptr;
int textures = 0, calls = 0;
std::optional<double> filled;  // only while it is measured, as this takes time

// Tells on a coarse grid how much of the window a triangle covers.
double shareOfWindow(const SDL_FPoint& a, const SDL_FPoint& b, const SDL_FPoint& c, const SDL_Rect& clip)
{
    // The usual window has 32 x 18 = 576 grid points, and each stands for 40 x 40 pixels. A
    // triangle that holds 144 of them covers 0.25.
    constexpr int kStep = 40;
    const int width = int(kUsualWindow.width), height = int(kUsualWindow.height);
    // The sign tells on which side of the edge the point lies.
    auto side = [](SDL_FPoint from, SDL_FPoint to, SDL_Point p) {
        return (to.x - from.x) * (float(p.y) - from.y) - (to.y - from.y) * (float(p.x) - from.x);
    };
    int inside = 0;
    for (int y = kStep / 2; y < height; y += kStep) {
        for (int x = kStep / 2; x < width; x += kStep) {
            const SDL_Point p{x, y};
            // A point is inside if all three signs agree, whichever way round the corners are
            // given. Points exactly on an edge don't count, so a triangle without area adds
            // nothing.
            const auto [least, most] = std::minmax({side(a, b, p), side(b, c, p), side(c, a, p)});
            // SDL reports an empty rectangle when clipping is off.
            inside += (least > 0 || most < 0) && (SDL_RectEmpty(&clip) || SDL_PointInRect(&p, &clip));
        }
    }
    return double(inside * kStep * kStep) / (width * height);
}

// Only the screen's pixels aren't filled. Pictures that the game paints for itself, such as the ground, are
// still drawn.
bool isUnfilled(SDL_Renderer* renderer) { return renderer == unfilled && !SDL_GetRenderTarget(renderer); }
}  // namespace

// The linker redirects the game's SDL calls to these functions.
extern "C" {
// These names lead to SDL's own functions. The plain names would lead back to the wrappers.
decltype(SDL_RenderGeometry) __real_SDL_RenderGeometry;
decltype(SDL_RenderClear) __real_SDL_RenderClear;
decltype(SDL_CreateTexture) __real_SDL_CreateTexture;

SDL_Texture* __wrap_SDL_CreateTexture(SDL_Renderer* renderer, Uint32 format, int access, int width,
                                      int height)
{
    ++textures;
    return __real_SDL_CreateTexture(renderer, format, access, width, height);
}

int __wrap_SDL_RenderGeometry(SDL_Renderer* renderer, SDL_Texture* texture, const SDL_Vertex* vertices,
                              int vertexCount, const int* indices, int indexCount)
{
    ++calls;
    SDL_Rect clip;
    SDL_RenderGetClipRect(renderer, &clip);
    // The area is added before the early return, so it's also measured when nothing is filled.
    // Overlapping triangles each count, which is how a result can exceed 1.
    for (int i = 0; filled && i < indexCount; i += 3) {
        *filled += shareOfWindow(vertices[indices[i]].position, vertices[indices[i + 1]].position,
                                 vertices[indices[i + 2]].position, clip);
    }
    if (isUnfilled(renderer)) return 0;
    return __real_SDL_RenderGeometry(renderer, texture, vertices, vertexCount, indices, indexCount);
}

int __wrap_SDL_RenderClear(SDL_Renderer* renderer)
{
    return isUnfilled(renderer) ? 0 : __real_SDL_RenderClear(renderer);
}
}

Screen::Screen(engine::Size size, Fill fill)
    : surface_(
          SDL_CreateRGBSurfaceWithFormat(0, int(size.width), int(size.height), 32, SDL_PIXELFORMAT_ARGB8888)),
      renderer_(SDL_CreateSoftwareRenderer(surface_))
{
    // Each new Screen overwrites this, also with nullptr when it does fill its pixels.
    unfilled = fill == Fill::Skipped ? renderer_ : nullptr;
    engine::Renderer::shared().setScreen(renderer_);
}

Screen::~Screen()
{
    // The engine lets go of the renderer before it is destroyed, and the surface goes last because
    // the renderer draws on it.
    engine::Renderer::shared().setScreen(nullptr);
    unfilled = nullptr;
    SDL_DestroyRenderer(renderer_);
    SDL_FreeSurface(surface_);
}

int Screen::texturesMade() { return textures; }

int Screen::drawCalls() { return calls; }

double Screen::timesFilled(const std::function<void()>& frame)
{
    filled = 0;
    frame();
    // Takes the sum and ends the measuring in one step.
    return *std::exchange(filled, std::nullopt);
}

DriverScreen::DriverScreen()
{
    // Has to be set before the driver starts, as Mesa reads it then.
    setenv("GALLIUM_NOOP", "true", 1);
    SDL_VideoInit("offscreen");
    window_ = SDL_CreateWindow("", 0, 0, int(kUsualWindow.width), int(kUsualWindow.height),
                               SDL_WINDOW_HIDDEN | SDL_WINDOW_OPENGL);
    // Without a window or OpenGL this stays null, and works() tells the caller.
    renderer_ = window_ ? SDL_CreateRenderer(window_, -1, SDL_RENDERER_ACCELERATED) : nullptr;
    engine::Renderer::shared().setScreen(renderer_);
}

DriverScreen::~DriverScreen()
{
    engine::Renderer::shared().setScreen(nullptr);
    if (renderer_) SDL_DestroyRenderer(renderer_);
    if (window_) SDL_DestroyWindow(window_);
    SDL_VideoQuit();
}
