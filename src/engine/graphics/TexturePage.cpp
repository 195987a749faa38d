/*
 * Gathers small, smoothly scaled pictures on one page. While a frame is drawn, textureFor notes
 * which pictures are used and queues those that aren't on the page. The next update copies the
 * queue, and rebuilds the page if it is full or may have lost its pixels. A picture that finds no
 * room is still drawn from its own texture and is queued again when it is next shown.
 */
#include "engine/graphics/TexturePage.h"

#include <SDL.h>

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/graphics/Renderer.h"

namespace engine {

SDL_Texture* TexturePage::textureFor(SDL_Texture* picture, Point (&corners)[4])
{
    constexpr int kLongestSide = 400;
    auto [found, isNew] = copies_.try_emplace(picture);
    Copy& copy = found->second;
    if (isNew) {
        SDL_ScaleMode mode = SDL_ScaleModeNearest;
        SDL_GetTextureScaleMode(picture, &mode);
        SDL_QueryTexture(picture, nullptr, nullptr, &copy.width, &copy.height);
        copy.fits = mode == SDL_ScaleModeLinear && std::max(copy.width, copy.height) <= kLongestSide;
    }
    if (!copy.fits) return picture;
    // True for the first request in a frame, so a picture drawn many times is queued once.
    const bool isFirst = std::exchange(copy.lastFrame, frame_) != frame_;
    if (copy.left == 0) {
        if (isFirst) waiting_.push_back(picture);
        return picture;
    }
    for (Point& corner : corners) {
        // For a copy 100 pixels wide at left 51 on a page of 512, x = 0.5 becomes (51 + 50) / 512.
        corner = {(float(copy.left) + corner.x * float(copy.width)) / float(side_),
                  (float(copy.top) + corner.y * float(copy.height)) / float(side_)};
    }
    return page_;
}

void TexturePage::forget(SDL_Texture* picture)
{
    // A later texture can get the same address and must not inherit this size and position. The
    // space on the page stays taken until a rebuild.
    copies_.erase(picture);
    std::erase(waiting_, picture);
}

void TexturePage::clear()
{
    if (page_) SDL_DestroyTexture(page_);
    *this = {};
}

void TexturePage::update(SDL_Renderer* device)
{
    // Some graphics cards lose what was drawn on a texture while the computer sleeps, and tell nobody.
    constexpr int kSleep = 2;  // seconds
    const int64_t now = Clock::now().seconds;
    const bool slept = now - std::exchange(lastTime_, now) > kSleep && page_;
    if (slept || !waiting_.empty()) {
        SDL_SetRenderTarget(device, page_);
        bool hasRoom = true;
        // add() stands before `&& hasRoom`, so that after one failure the other pictures still get
        // their try. Before the first page exists `side_` is 0, so every add() fails and fillAnew
        // creates the page.
        for (SDL_Texture* picture : std::exchange(waiting_, {}))
            hasRoom = add(device, picture, copies_[picture]) && hasRoom;
        if (slept || (!hasRoom && frame_ >= nextFilling_)) fillAnew(device);
        SDL_SetRenderTarget(device, nullptr);
    }
    // Increased last, because fillAnew compares `lastFrame` with the number of the frame just
    // shown.
    ++frame_;
}

// Rebuilds the page with the pictures that were shown in the last frame, and leaves as much room again for
// new ones.
void TexturePage::fillAnew(SDL_Renderer* device)
{
    constexpr int kSmallest = 512;
    const int largest = std::min(4096, Renderer::shared().maxTextureSize());
    constexpr unsigned kPause = 60;  // frames between two rebuilds, as even the largest page can be too small
    nextFilling_ = frame_ + kPause;
    std::vector<std::pair<SDL_Texture*, Copy*>> shown;
    int64_t pixels = 0;
    for (auto& [picture, copy] : copies_) {
        copy.left = 0;
        // Pictures that don't fit also end here, as textureFor returns before it sets their
        // `lastFrame`.
        if (copy.lastFrame != frame_) continue;
        shown.emplace_back(picture, &copy);
        pixels += int64_t(copy.width) * copy.height;
    }
    // Doubles until half the page would stay free. For 300,000 pixels, 512 * 512 is below 600,000
    // and 1024 * 1024 is enough.
    int side = kSmallest;
    while (2 * side <= largest && int64_t(side) * side < 2 * pixels) side *= 2;
    if (side != side_) {
        if (page_) SDL_DestroyTexture(page_);
        page_ = SDL_CreateTexture(device, SDL_PIXELFORMAT_BGRA32, SDL_TEXTUREACCESS_TARGET, side, side);
        side_ = page_ ? side : 0;
        SDL_SetTextureBlendMode(page_, SDL_BLENDMODE_BLEND);
        SDL_SetTextureScaleMode(page_, SDL_ScaleModeLinear);
        SDL_SetRenderTarget(device, page_);
    }
    nextLeft_ = row_ = rowHeight_ = 0;
    // A row is as high as its highest copy, so similar heights side by side waste less space.
    std::ranges::sort(shown, {}, [](auto& one) { return one.second->height; });
    for (auto& [picture, copy] : shown) add(device, picture, *copy);
}

// Copies a picture to the page, with a border that repeats its outermost pixels, because smoothing mixes
// neighbouring pixels. False if the page has no room.
bool TexturePage::add(SDL_Renderer* device, SDL_Texture* picture, Copy& copy)
{
    const int width = copy.width, height = copy.height;
    // On a page of 512, five copies of width 100 take 510 pixels with their borders, and the sixth
    // starts a new row.
    if (nextLeft_ + width + 2 > side_) {
        nextLeft_ = 0;
        row_ += std::exchange(rowHeight_, 0);
    }
    if (std::max(width + 2, row_ + height + 2) > side_) return false;
    copy.left = nextLeft_ + 1;
    copy.top = row_ + 1;
    nextLeft_ += width + 2;
    rowHeight_ = std::max(rowHeight_, height + 2);

    struct Strip {
        int from, length, to;
    };
    // A picture 100 wide at left 51 fills 51 to 150; its pixel 0 is repeated at 50 and its pixel
    // 99 at 151. Three columns by three rows also cover the corners.
    const Strip columns[] = {{0, 1, copy.left - 1}, {0, width, copy.left}, {width - 1, 1, copy.left + width}},
                rows[] = {{0, 1, copy.top - 1}, {0, height, copy.top}, {height - 1, 1, copy.top + height}};
    // Without blending, transparent pixels replace what an earlier copy left on the page, which
    // isn't cleared before a rebuild.
    SDL_SetTextureBlendMode(picture, SDL_BLENDMODE_NONE);
    for (const Strip& column : columns) {
        for (const Strip& row : rows) {
            const SDL_Rect from{column.from, row.from, column.length, row.length};
            const SDL_Rect to{column.to, row.to, column.length, row.length};
            SDL_RenderCopy(device, picture, &from, &to);
        }
    }
    SDL_SetTextureBlendMode(picture, SDL_BLENDMODE_BLEND);
    return true;
}

}  // namespace engine
