/*
 * Loads pictures into RGBA bytes, four to a pixel and row after row without gaps, and writes them
 * out again. Loading a file reads its bytes, has decode build a separate image from them and then
 * takes over that image's pixels. The gray copy and saving rely on this same layout.
 */
#include "engine/Image.h"

#include <SDL_image.h>

#include "engine/Files.h"
#include "engine/Log.h"

namespace engine {

namespace {

struct SurfaceFree {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, SurfaceFree>;

bool endsIn(const std::string& text, const std::string& end)
{
    return text.size() >= end.size() && text.compare(text.size() - end.size(), end.size(), end) == 0;
}

}  // namespace

bool Image::init(int width, int height)
{
    // Sides go up to 32768. At that size the bytes number 32768 * 32768 * 4 = 2^32, too many for
    // int, hence the cast to size_t before multiplying.
    constexpr int kLargest = 1 << 15;
    if (width <= 0 || height <= 0 || width > kLargest || height > kLargest) return false;
    width_ = width;
    height_ = height;
    pixels_.assign(size_t(width) * height * 4, 0);
    return true;
}

bool Image::init(const std::string& file)
{
    auto bytes = Files::shared().read(file);
    if (!bytes) return false;
    auto image = decode(*bytes);
    if (!image) {
        log("not a picture: %s", file);
        return false;
    }
    // Reached only after decoding succeeded, so a failed load leaves the old size and pixels as
    // they were.
    width_ = image->width_;
    height_ = image->height_;
    pixels_ = std::move(image->pixels_);
    return true;
}

Ref<Image> Image::decode(const std::string& bytes)
{
    if (bytes.empty()) return {};
    Surface loaded(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1));
    Surface surface(loaded ? SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr);
    if (!surface) return {};
    auto image = make<Image>(surface->w, surface->h);
    if (!image) return {};
    const auto* row = static_cast<const uint8_t*>(surface->pixels);
    const size_t length = size_t(surface->w) * 4;
    // A surface row may be padded: pitch is its real length in bytes, so rows are copied one by
    // one.
    for (int y = 0; y < surface->h; ++y, row += surface->pitch)
        std::copy(row, row + length, &image->pixels_[y * length]);
    return image;
}

Ref<Image> Image::gray(float r, float g, float b) const
{
    auto copy = make<Image>(width_, height_);
    if (!copy) return {};
    copy->pixels_ = pixels_;
    for (size_t i = 0; i < pixels_.size(); i += 4) {
        uint8_t* pixel = &copy->pixels_[i];
        // The sum is computed before any channel is overwritten. Weights 0.3, 0.59 and 0.11 turn
        // (200, 100, 50) into 124; alpha stays.
        pixel[0] = pixel[1] = pixel[2] =
            uint8_t(std::min(255.0f, pixel[0] * r + pixel[1] * g + pixel[2] * b));
    }
    return copy;
}

bool Image::save(const std::string& path) const
{
    // The surface only borrows the pixels, so freeing it leaves them alone.
    Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint8_t*>(pixels_.data()), width_, height_,
                                                       32, width_ * 4, SDL_PIXELFORMAT_RGBA32));
    if (!surface) return false;
    if (endsIn(path, ".jpg") || endsIn(path, ".jpeg"))
        return IMG_SaveJPG(surface.get(), path.c_str(), 90) == 0;
    return IMG_SavePNG(surface.get(), path.c_str()) == 0;
}

}  // namespace engine
