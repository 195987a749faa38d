#include "engine/graphics/Image.h"

#include <SDL_image.h>
#include <libdeflate.h>

#include <algorithm>
#include <cstring>
#include <memory>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/io/Files.h"

namespace engine {

namespace {

struct SurfaceFree {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, SurfaceFree>;

bool isPossible(int64_t width, int64_t height, int64_t mostPixels = 1 << 26)
{
    constexpr int64_t kLongestSide = 1 << 14;
    return width > 0 && height > 0 && width <= kLongestSide && height <= kLongestSide &&
           width * height <= mostPixels;
}

// Refuses sizes that don't fit the size of the file, since a damaged file of a few kilobytes can claim any
// size. A real picture of that size has a large file, even if it shows little.
bool isPlausible(int64_t width, int64_t height, size_t fileSize)
{
    constexpr int64_t kAlways = 1 << 22, kMost = 1 << 25, kPixelsPerByte = 260;
    return isPossible(width, height, std::clamp(int64_t(fileSize) * kPixelsPerByte, kAlways, kMost));
}

bool isPng(const std::string& bytes) { return bytes.starts_with("\x89PNG"); }

// Decodes only the formats that the game's pictures and players' photos have. Other data never reaches a
// decoder.
Surface load(const std::string& bytes)
{
    SDL_RWops* source = SDL_RWFromConstMem(bytes.data(), int(bytes.size()));
    Surface loaded(isPng(bytes) ? IMG_LoadPNG_RW(source) : IMG_LoadJPG_RW(source));
    SDL_RWclose(source);
    if (!loaded || loaded->format->format == SDL_PIXELFORMAT_RGBA32) return loaded;
    return Surface(SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_RGBA32, 0));
}

std::vector<uint8_t> pixelsOf(const SDL_Surface& surface)
{
    const size_t length = size_t(surface.w) * 4;
    std::vector<uint8_t> pixels(length * surface.h);
    for (int y = 0; y < surface.h; ++y) {
        const auto* row = static_cast<const uint8_t*>(surface.pixels) + size_t(y) * surface.pitch;
        std::copy(row, row + length, &pixels[y * length]);
    }
    return pixels;
}

uint32_t bigEndian(const std::string& bytes, size_t at)
{
    uint32_t value = 0;
    for (size_t i = at; i < at + 4; ++i) value = value << 8 | uint8_t(bytes[i]);
    return value;
}

// Whether the bytes are a complete, undamaged PNG. The checksum of each chunk is compared.
bool isWholePng(const std::string& bytes)
{
    constexpr char kBegin[] = "\x89PNG\r\n\x1a\n\0\0\0\rIHDR";
    if (bytes.size() < 33 || bytes.compare(0, sizeof kBegin - 1, kBegin, sizeof kBegin - 1) != 0)
        return false;
    for (size_t at = 8; at + 12 <= bytes.size();) {
        const size_t length = bigEndian(bytes, at);
        if (length > bytes.size() - at - 12) return false;
        if (libdeflate_crc32(0, &bytes[at + 4], length + 4) != bigEndian(bytes, at + 8 + length))
            return false;
        if (bytes.compare(at + 4, 4, "IEND") == 0) return true;
        at += 12 + length;
    }
    return false;
}

float densityOf(const std::string& png)
{
    constexpr std::string_view kChunk("tEXtDensity\0", 12);
    constexpr float kMost = 8;
    for (size_t at = 8; png.compare(at + 4, 4, "IDAT") != 0 && png.compare(at + 4, 4, "IEND") != 0;
         at += 12 + bigEndian(png, at)) {
        const std::string_view chunk = std::string_view(png).substr(at + 4, bigEndian(png, at) + 4);
        if (!chunk.starts_with(kChunk)) continue;
        const float density = toFloat(chunk.substr(kChunk.size()));
        return density >= 1 && density <= kMost ? density : 1;
    }
    return 1;
}

// A fast decoder for the game's own PNGs. They hold unfiltered RGBA rows, which one zlib call unpacks much
// faster than a general decoder. Returns nothing for any other PNG.
std::vector<uint8_t> unfilteredPixelsOf(const std::string& png, size_t width, size_t height)
{
    constexpr size_t kFormatAt = 24;
    constexpr std::string_view kRgba("\x08\x06\0\0\0", 5);  // 8 bits a channel, not interlaced
    if (png.compare(kFormatAt, kRgba.size(), kRgba) != 0) return {};
    std::string stream;
    stream.reserve(png.size());
    for (size_t at = 8; png.compare(at + 4, 4, "IEND") != 0; at += 12 + bigEndian(png, at)) {
        if (png.compare(at + 4, 4, "IDAT") == 0) stream.append(png, at + 8, bigEndian(png, at));
    }

    const size_t rowLength = width * 4;
    // In a PNG each row begins with the number of its filter.
    std::vector<uint8_t> pixels((1 + rowLength) * height);
    const std::unique_ptr<libdeflate_decompressor, decltype(&libdeflate_free_decompressor)> inflater(
        libdeflate_alloc_decompressor(), libdeflate_free_decompressor);
    if (!inflater || libdeflate_zlib_decompress(inflater.get(), stream.data(), stream.size(), pixels.data(),
                                                pixels.size(), nullptr) != LIBDEFLATE_SUCCESS)
        return {};
    for (size_t y = 0; y < height; ++y) {
        const uint8_t* row = &pixels[y * (1 + rowLength)];
        if (row[0] != 0) return {};
        std::memmove(&pixels[y * rowLength], row + 1, rowLength);
    }
    pixels.resize(rowLength * height);
    return pixels;
}

// Whether a JPEG has a plausible size and is complete up to its end marker. An interrupted download would be
// decoded to a picture that is partly grey.
bool isWholeJpeg(const std::string& bytes)
{
    if (bytes.compare(0, 3, "\xFF\xD8\xFF") != 0) return false;
    constexpr uint8_t kPixels = 0xDA, kFirstFrame = 0xC0, kLastFrame = 0xCF;
    auto number = [&](size_t at) { return uint8_t(bytes[at]) << 8 | uint8_t(bytes[at + 1]); };
    for (size_t at = 2; at + 9 <= bytes.size() && bytes[at] == '\xFF';) {
        const auto mark = uint8_t(bytes[at + 1]);
        if (mark == 0xFF) {  // fill bytes before a marker
            ++at;
            continue;
        }
        if (mark == kPixels) return bytes.find("\xFF\xD9", at) != std::string::npos;
        const bool isTable = mark == 0xC4 || mark == 0xC8 || mark == 0xCC;
        if (mark >= kFirstFrame && mark <= kLastFrame && !isTable &&
            !isPlausible(number(at + 7), number(at + 5), bytes.size()))
            return false;
        at += 2 + size_t(number(at + 2));
    }
    return false;
}

// Writes the mean of four pixels to `to`. Colours are weighted by their alpha, so that transparent pixels
// don't darken the edges.
void mix(const uint8_t* a, const uint8_t* b, const uint8_t* c, const uint8_t* d, uint8_t* to)
{
    const int alpha = a[3] + b[3] + c[3] + d[3];
    if (alpha == 4 * 255) {
        uint8_t mean[4];
        for (int i = 0; i < 4; ++i) mean[i] = uint8_t((a[i] + b[i] + c[i] + d[i] + 2) >> 2);
        std::memcpy(to, mean, 4);
    } else if (alpha > 0) {
        for (int i = 0; i < 3; ++i)
            to[i] = uint8_t((a[i] * a[3] + b[i] * b[3] + c[i] * c[3] + d[i] * d[3]) / alpha);
        to[3] = uint8_t((alpha + 2) >> 2);
    }
}

// Returns a target for SDL that collects what is written. Newer versions of SDL call each of the functions.
SDL_RWops collectInto(std::string& bytes)
{
    SDL_RWops target{};
    target.size = [](SDL_RWops*) -> Sint64 { return -1; };
    target.seek = [](SDL_RWops*, Sint64, int) -> Sint64 { return -1; };
    target.read = [](SDL_RWops*, void*, size_t, size_t) -> size_t { return 0; };
    target.write = [](SDL_RWops* to, const void* from, size_t size, size_t count) {
        static_cast<std::string*>(to->hidden.unknown.data1)
            ->append(static_cast<const char*>(from), size * count);
        return count;
    };
    target.close = [](SDL_RWops*) { return 0; };
    target.hidden.unknown.data1 = &bytes;
    return target;
}

}  // namespace

bool Image::init(int width, int height)
{
    if (!isPossible(width, height)) return false;
    width_ = width;
    height_ = height;
    pixels_.assign(size_t(width) * height * 4, 0);
    return true;
}

bool Image::init(const std::string& file)
{
    if (file.empty()) return false;
    auto bytes = Files::shared().read(file);
    if (bytes && initPacked(std::move(*bytes))) return true;
    logOnce((bytes ? "not a picture: " : "no picture ") + file);
    return false;
}

Ref<Image> Image::decode(const std::string& bytes)
{
    auto image = Ref<Image>::adopt(new Image());
    return image->initPacked(bytes) ? image : Ref<Image>();
}

bool Image::initPacked(std::string bytes)
{
    packed_ = std::move(bytes);
    if (isWholePng(packed_)) {
        const int64_t width = bigEndian(packed_, 16), height = bigEndian(packed_, 20);
        width_ = int(width);
        height_ = int(height);
        density_ = densityOf(packed_);
        return isPlausible(width, height, packed_.size());
    }
    const Surface surface(isWholeJpeg(packed_) ? load(packed_) : nullptr);
    if (!surface || !isPossible(surface->w, surface->h)) return false;
    width_ = surface->w;
    height_ = surface->h;
    pixels_ = pixelsOf(*surface);
    return true;
}

void Image::unpack() const
{
    if (isPng(packed_)) pixels_ = unfilteredPixelsOf(packed_, width_, height_);
    if (pixels_.empty()) {
        const Surface surface = load(packed_);
        if (surface && surface->w == width_ && surface->h == height_) pixels_ = pixelsOf(*surface);
    }
    if (!pixels_.empty()) return applyGray();
    logLine("a picture of %d x %d is damaged", width_, height_);
    pixels_.assign(size_t(width_) * height_ * 4, 0);
}

std::vector<uint8_t>& Image::pixels()
{
    if (pixels_.empty()) unpack();
    std::string().swap(packed_);
    return pixels_;
}

void Image::pack() const
{
    if (!packed_.empty()) std::vector<uint8_t>().swap(pixels_);
}

Ref<Image> Image::gray(float r, float g, float b) const
{
    auto copy = Ref<Image>::adopt(new Image());
    copy->width_ = width_;
    copy->height_ = height_;
    copy->density_ = density_;
    copy->gray_ = {r, g, b};
    if (!packed_.empty() && !gray_) {
        copy->packed_ = packed_;
    } else {
        copy->pixels_ = pixels();
        copy->applyGray();
    }
    return copy;
}

void Image::applyGray() const
{
    if (!gray_) return;
    const auto [r, g, b] = *gray_;
    for (uint8_t *pixel = pixels_.data(), *end = pixel + pixels_.size(); pixel != end; pixel += 4)
        pixel[0] = pixel[1] = pixel[2] =
            uint8_t(std::min(255.0f, pixel[0] * r + pixel[1] * g + pixel[2] * b));
}

Ref<Image> Image::halved() const
{
    auto half = make<Image>((width_ + 1) / 2, (height_ + 1) / 2);
    half->density_ = density_ / 2;
    uint8_t* to = half->pixels().data();
    for (int y = 0; y < height_; y += 2) {
        const uint8_t *upper = pixel(0, y), *lower = pixel(0, y + 1 < height_ ? y + 1 : y);
        for (int x = 0; x < width_; x += 2, to += 4) {
            const int next = x + 1 < width_ ? 4 : 0;
            mix(upper + x * 4, upper + x * 4 + next, lower + x * 4, lower + x * 4 + next, to);
        }
    }
    return half;
}

bool Image::save(const std::string& path) const
{
    const Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(
        const_cast<uint8_t*>(pixels().data()), width_, height_, 32, width_ * 4, SDL_PIXELFORMAT_RGBA32));
    if (!surface) return false;
    // The encoders don't notice a full disk, so they write into memory.
    std::string bytes;
    SDL_RWops target = collectInto(bytes);
    const bool isJpeg = path.ends_with(".jpg") || path.ends_with(".jpeg");
    const int error =
        isJpeg ? IMG_SaveJPG_RW(surface.get(), &target, 0, 90) : IMG_SavePNG_RW(surface.get(), &target, 0);
    return error == 0 && Files::shared().write(path, bytes);
}

}  // namespace engine
