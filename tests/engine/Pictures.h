/*
 * Gives tests small striped images to draw and a way to read the result back as channel values.
 * stripes() builds an engine image, at() reads one pixel of such an image, and Screen lends the
 * shared renderer an SDL software renderer that draws into a surface in memory. Both readers count
 * rows from the top.
 */
#pragma once

#include <SDL.h>

#include <cstdlib>
#include <ostream>
#include <vector>

#include "engine/graphics/Image.h"
#include "engine/graphics/Renderer.h"

// Small pictures for drawing tests, and functions that read drawn pixels.
struct Pixel {
    int r, g, b, a;
    friend std::ostream& operator<<(std::ostream& out, const Pixel& p)
    {
        return out << p.r << ' ' << p.g << ' ' << p.b << ' ' << p.a;
    }
    friend bool operator==(const Pixel& a, const Pixel& b)  // a rounding difference of 1 counts as equal
    {
        // Each channel may differ by up to 2, so 126 equals 128 but 125 doesn't.
        return std::abs(a.r - b.r) < 3 && std::abs(a.g - b.g) < 3 && std::abs(a.b - b.b) < 3 &&
               std::abs(a.a - b.a) < 3;
    }
};
inline constexpr Pixel kRed{255, 0, 0, 255}, kGreen{0, 255, 0, 255}, kBlue{0, 0, 255, 255}, kNone{0, 0, 0, 0},
    kBackground{0, 0, 0, 255};

inline Pixel at(const engine::Ref<engine::Image>& image, int x, int y)
{
    const uint8_t* p = image->pixel(x, y);
    return {p[0], p[1], p[2], p[3]};
}

// An image of columns with equal width, one for each colour.
inline engine::Ref<engine::Image> stripes(int width, int height, std::vector<Pixel> colors)
{
    auto image = engine::make<engine::Image>(width, height);
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            // Scales the column to an index: with width 300 and 5 colours, x = 59 gives 0 and x =
            // 60 gives 1. colors must not be empty.
            const Pixel& color = colors[size_t(x) * colors.size() / size_t(width)];
            uint8_t* p = image->pixel(x, y);
            p[0] = uint8_t(color.r), p[1] = uint8_t(color.g), p[2] = uint8_t(color.b),
            p[3] = uint8_t(color.a);
        }
    }
    return image;
}

// A window that exists only in memory.
class Screen {
public:
    Screen(int width, int height)
        : surface_(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32)),
          renderer_(SDL_CreateSoftwareRenderer(surface_))
    {
        engine::Renderer::shared().setScreen(renderer_);
    }
    ~Screen()
    {
        // The shared renderer outlives this object, so it has to let go of the SDL renderer before
        // that is destroyed.
        engine::Renderer::shared().setScreen(nullptr);
        SDL_DestroyRenderer(renderer_);
        SDL_FreeSurface(surface_);
    }
    SDL_Renderer* renderer() const { return renderer_; }
    Pixel at(int x, int y) const
    {
        const auto* p = static_cast<const uint8_t*>(surface_->pixels) + y * surface_->pitch + x * 4;
        return {p[0], p[1], p[2], p[3]};
    }

private:
    SDL_Surface* surface_;
    SDL_Renderer* renderer_;
};
