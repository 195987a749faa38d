/*
 * Checks that pictures copied onto a shared texture page look there as they should, border
 * included. The tests show pictures for many frames through textureFor() and update(), then read
 * the page's pixels back and compare them with the expected ones. SDL's software renderer draws
 * into a surface in memory, so no window is needed. A picture must be forgotten before its texture
 * is destroyed, and the page cleared before the renderer goes.
 */
#include "engine/graphics/TexturePage.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <algorithm>

#include "engine/core/Clock.h"

using namespace engine;

namespace {

using Pixels = std::vector<uint32_t>;

// A picture whose pixels all have different colours.
struct Picture {
    explicit Picture(SDL_Renderer* device, uint32_t number)
        : width(3 + int(number * 7 % 60)), height(3 + int(number * 13 % 50)), pixels(size_t(width * height))
    {
        // The index fits into the lower 12 bits, as the largest picture has 62 × 52 = 3224 pixels.
        // The picture's number stands above it, so two pictures share no colour either.
        for (size_t i = 0; i < pixels.size(); ++i) pixels[i] = 0xff000000u | number << 12 | uint32_t(i);
        texture =
            SDL_CreateTexture(device, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, width, height);
        SDL_UpdateTexture(texture, nullptr, pixels.data(), width * 4);
        SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
    }

    // The picture's pixels with a border that repeats the outermost ones.
    Pixels framed() const
    {
        Pixels result;
        // Runs one pixel past each side, and clamping turns -1 into 0 and `width` into `width -
        // 1`. A picture of 10 × 16 gives 12 × 18 pixels.
        for (int y = -1; y <= height; ++y) {
            for (int x = -1; x <= width; ++x)
                result.push_back(
                    pixels[size_t(std::clamp(y, 0, height - 1) * width + std::clamp(x, 0, width - 1))]);
        }
        return result;
    }

    // Declared before `pixels`, because members are initialised in this order and the pixel count
    // is computed from both.
    int width, height;
    Pixels pixels;
    SDL_Texture* texture;
};

// Shows all pictures and begins the next frame.
void showFrame(TexturePage& page, SDL_Renderer* device, const std::vector<Picture>& pictures)
{
    for (const Picture& picture : pictures) {
        Point corners[4] = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};
        page.textureFor(picture.texture, corners);
    }
    page.update(device);
}

// What the page shows in place of the picture, with its border.
Pixels onPage(TexturePage& page, SDL_Renderer* device, const Picture& picture)
{
    Point corners[4] = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};
    SDL_Texture* shared = page.textureFor(picture.texture, corners);
    // The picture isn't on the page but still drawn from its own texture. The empty result then
    // fails the comparison.
    if (shared == picture.texture) return {};
    int side = 0;
    // Just the height is asked for and used in both directions, so the page is taken to be square.
    SDL_QueryTexture(shared, nullptr, nullptr, &side, nullptr);
    const SDL_Rect place{int(corners[0].x * float(side)) - 1, int(corners[0].y * float(side)) - 1,
                         picture.width + 2, picture.height + 2};
    Pixels found(size_t(place.w * place.h));
    // SDL reads pixels from the current render target, so the page has to be the target meanwhile.
    SDL_SetRenderTarget(device, shared);
    SDL_RenderReadPixels(device, &place, SDL_PIXELFORMAT_ARGB8888, found.data(), place.w * 4);
    SDL_SetRenderTarget(device, nullptr);
    return found;
}

}  // namespace

TEST(TexturePage, ATexturePageHoldsTheShownPicturesAlsoAfterItIsRebuilt)
{
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, 8, 8, 32, SDL_PIXELFORMAT_ARGB8888);
    SDL_Renderer* device = SDL_CreateSoftwareRenderer(surface);
    TexturePage page;
    for (uint32_t round = 0; round < 4; ++round) {
        std::vector<Picture> pictures;
        // The numbers go on from round to round, so pixels left over from an earlier round would
        // have the wrong colours.
        for (uint32_t i = 0; i < 200; ++i) pictures.emplace_back(device, round * 200 + i);
        for (int frame = 0; frame < 70; ++frame) showFrame(page, device, pictures);
        for (const Picture& picture : pictures) ASSERT_EQ(onPage(page, device, picture), picture.framed());
        for (const Picture& picture : pictures) {
            // The page is asked by texture pointer, and a later texture may get the address of a
            // destroyed one.
            page.forget(picture.texture);
            SDL_DestroyTexture(picture.texture);
        }
    }
    page.clear();
    SDL_DestroyRenderer(device);
    SDL_FreeSurface(surface);
}

// Some graphics cards lose what was drawn on it, and tell nobody.
TEST(TexturePage, ATexturePageIsDrawnAnewAfterTheComputerSlept)
{
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, 8, 8, 32, SDL_PIXELFORMAT_ARGB8888);
    SDL_Renderer* device = SDL_CreateSoftwareRenderer(surface);
    int64_t now = 1'000'000;
    Clock::replace([&now] { return Clock::Time{now, 0}; });
    TexturePage page;
    const std::vector<Picture> pictures = {Picture(device, 1), Picture(device, 2)};
    for (int frame = 0; frame < 70; ++frame) showFrame(page, device, pictures);

    Point corners[4] = {};
    SDL_SetRenderTarget(device, page.textureFor(pictures[0].texture, corners));
    // Wipes the page behind its back, as a graphics card that lost its contents would.
    SDL_RenderClear(device);
    SDL_SetRenderTarget(device, nullptr);
    ASSERT_NE(onPage(page, device, pictures[0]), pictures[0].framed());
    // The clock's jump between two frames is the sign of sleep, and one frame must be enough to
    // draw the page anew.
    now += 60;
    showFrame(page, device, pictures);
    for (const Picture& picture : pictures) EXPECT_EQ(onPage(page, device, picture), picture.framed());

    // The replaced clock refers to the local `now`, so it has to go before the test returns.
    Clock::replace(nullptr);
    page.clear();
    // Destroys the textures of both pictures too.
    SDL_DestroyRenderer(device);
    SDL_FreeSurface(surface);
}
