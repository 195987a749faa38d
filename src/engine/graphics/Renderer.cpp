#include "engine/graphics/Renderer.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <cstring>

#include "engine/core/Log.h"
#include "engine/graphics/DrawList.h"
#include "engine/graphics/TexturePage.h"
#include "engine/scene/Director.h"

namespace engine {

namespace {

// A pixel as a number, with red in the lowest byte and alpha in the highest. The compiler can vectorise loops
// over whole pixels.
uint32_t pixelAt(const uint8_t* bytes)
{
    uint32_t pixel;
    std::memcpy(&pixel, bytes, 4);
    return SDL_SwapLE32(pixel);
}

int countVisible(const uint8_t* row, int from, int end)
{
    int count = 0;
    for (int x = from; x < end; ++x) count += pixelAt(row + x * 4) >> 24 != 0;
    return count;
}

// Gives a pixel the mean colour of the visible pixels next to it.
void takeNeighboursColour(uint8_t* pixel, const uint8_t* const (&rows)[3], int x, int width)
{
    int sum[3] = {}, count = 0;
    for (const uint8_t* row : rows) {
        for (int column = std::max(x - 1, 0); column <= std::min(x + 1, width - 1); ++column) {
            const uint8_t* neighbour = row + column * 4;
            if (neighbour[3] == 0) continue;
            for (int c = 0; c < 3; ++c) sum[c] += neighbour[c];
            ++count;
        }
    }
    for (int c = 0; c < 3; ++c) pixel[c] = uint8_t(sum[c] / count);
}

// Copies a row. Transparent pixels next to visible ones take their colour, because smoothing mixes
// neighbouring pixels and would otherwise show dark edges.
void copyRowWithEdges(const Image& image, int y, uint8_t* to)
{
    const int width = image.width();
    const uint8_t* const rows[3] = {image.pixel(0, std::max(y - 1, 0)), image.pixel(0, y),
                                    image.pixel(0, std::min(y + 1, image.height() - 1))};
    std::copy_n(rows[1], width * 4, to);
    auto alphaOfColumn = [&](int x) { return rows[0][x * 4 + 3] | rows[1][x * 4 + 3] | rows[2][x * 4 + 3]; };
    // Most runs of pixels are either all transparent or all visible and need no change.
    constexpr int kRun = 64;
    for (int from = 0; from < width; from += kRun) {
        const int end = std::min(from + kRun, width);
        const int left = std::max(from - 1, 0), right = std::min(end + 1, width);
        if (countVisible(rows[1], from, end) == end - from) continue;
        if (std::ranges::none_of(rows, [&](auto* row) { return countVisible(row, left, right) > 0; }))
            continue;
        for (int x = from; x < end; ++x) {
            if (rows[1][x * 4 + 3] != 0) continue;
            if (alphaOfColumn(std::max(x - 1, 0)) | alphaOfColumn(x) |
                alphaOfColumn(std::min(x + 1, width - 1)))
                takeNeighboursColour(to + x * 4, rows, x, width);
        }
    }
}

// Screens store blue first. Without a GPU, textures in the same order are drawn a fifth faster.
void swapRedAndBlue(uint8_t* pixels, int bytes)
{
    for (int at = 0; at < bytes; at += 4) {
        const uint32_t pixel = pixelAt(pixels + at);
        const uint32_t swapped =
            SDL_SwapLE32((pixel & 0xFF00FF00) | (pixel >> 16 & 0xFF) | (pixel & 0xFF) << 16);
        std::memcpy(pixels + at, &swapped, 4);
    }
}

// Uploads an image in strips. A strip fits into the processor's cache; a copy of a large image wouldn't.
void sendPixels(const Image& image, SDL_Texture* texture)
{
    constexpr int kStripBytes = 1 << 18;
    const int pitch = image.width() * 4, rows = std::min(image.height(), kStripBytes / pitch);
    std::vector<uint8_t> strip(size_t(pitch) * rows);
    for (int top = 0; top < image.height(); top += rows) {
        const SDL_Rect part{0, top, image.width(), std::min(rows, image.height() - top)};
        for (int y = 0; y < part.h; ++y) copyRowWithEdges(image, top + y, &strip[size_t(y) * pitch]);
        swapRedAndBlue(strip.data(), pitch * part.h);
        SDL_UpdateTexture(texture, &part, strip.data(), pitch);
    }
}

// Undoes the multiplication by alpha that blending onto a transparent target causes.
void divideByAlpha(Image& image)
{
    std::vector<uint8_t>& pixels = image.pixels();
    for (uint8_t *pixel = pixels.data(), *end = pixel + pixels.size(); pixel != end; pixel += 4) {
        const int alpha = pixel[3];
        if (alpha == 0 || alpha == 255) continue;
        for (int c = 0; c < 3; ++c) pixel[c] = uint8_t(std::min(255, (pixel[c] * 255 + alpha / 2) / alpha));
    }
}

// The part of a large picture that hides everything below it, from 0 to 1. The edge with the most see-through
// pixels is cut off until none has any, or until too little would be left.
Rect opaquePart(const Image& image)
{
    constexpr int kSmallest = 200 * 200;
    const int width = image.width(), height = image.height();
    if (width * height < kSmallest) return {};
    const uint8_t* const pixels = image.pixel(0, 0);
    auto countSeeThrough = [&](int left, int top, int right, int bottom) {
        int count = 0;
        for (int y = top; y < bottom; ++y) {
            const uint8_t* const row = pixels + size_t(y) * width * 4;
            for (int x = left; x < right; ++x) count += row[x * 4 + 3] != 255;
        }
        return count;
    };
    int left = 0, top = 0, right = width, bottom = height;
    while ((right - left) * 4 > width * 3 && (bottom - top) * 4 > height * 3) {
        const int counts[] = {
            countSeeThrough(left, top, left + 1, bottom), countSeeThrough(right - 1, top, right, bottom),
            countSeeThrough(left, top, right, top + 1), countSeeThrough(left, bottom - 1, right, bottom)};
        const auto* const most = std::ranges::max_element(counts);
        if (*most == 0) break;
        const auto edge = most - counts;
        edge == 0 ? ++left : edge == 1 ? --right : edge == 2 ? ++top : --bottom;
    }
    if (countSeeThrough(left, top, right, bottom) > 0) return {};
    // Smoothing mixes the outermost pixels with their neighbours.
    constexpr int kMixed = 2;
    if (left > 0) left += kMixed;
    if (top > 0) top += kMixed;
    if (right < width) right -= kMixed;
    if (bottom < height) bottom -= kMixed;
    return {float(left) / width, float(top) / height, float(right - left) / width,
            float(bottom - top) / height};
}

void clear(SDL_Renderer* device, bool opaque)
{
    SDL_SetRenderDrawBlendMode(device, SDL_BLENDMODE_BLEND);
    SDL_SetRenderDrawColor(device, 0, 0, 0, opaque ? 255 : 0);
    SDL_RenderSetClipRect(device, nullptr);
    SDL_RenderClear(device);
}

}  // namespace

Renderer& Renderer::shared()
{
    // Never destroyed, because other singletons may hold textures until the process ends.
    static Renderer* const renderer = std::make_unique<Renderer>().release();
    return *renderer;
}

Renderer::Renderer() : list_(std::make_unique<DrawList>()), page_(std::make_unique<TexturePage>()) {}

Renderer::~Renderer() = default;

void Renderer::setScreen(SDL_Renderer* screen)
{
    forgetUploads();
    if (memory_) SDL_DestroyRenderer(std::exchange(memory_, nullptr));
    screen_ = screen;
    device_ = nullptr;
    SDL_RendererInfo info;
    const bool limited = screen && SDL_GetRendererInfo(screen, &info) == 0 && info.max_texture_width > 0;
    maxTextureSize_ = limited ? std::min(info.max_texture_width, info.max_texture_height) : kUsualTextureSize;
}

// --- Textures

SDL_Texture* Renderer::upload(const Image& image, bool smooth)
{
    if (!device_) return nullptr;
    SDL_Texture* texture = SDL_CreateTexture(device_, SDL_PIXELFORMAT_BGRA32, SDL_TEXTUREACCESS_STATIC,
                                             image.width(), image.height());
    if (!texture) {
        logLine("a picture of %d x %d can't be shown: %s", image.width(), image.height(), SDL_GetError());
        return nullptr;
    }
    sendPixels(image, texture);
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(texture, smooth ? SDL_ScaleModeLinear : SDL_ScaleModeNearest);
    uploads_.emplace(texture, opaquePart(image));
    return texture;
}

void Renderer::drop(SDL_Texture* texture, unsigned epoch)
{
    if (epoch != epoch_ || !uploads_.erase(texture)) return;
    page_->forget(texture);
    dropped_.push_back(texture);
    if (list_->isEmpty()) flush();
}

void Renderer::forgetUploads()
{
    list_->clear();
    flush();
    page_->clear();
    for (auto& [texture, opaque] : std::exchange(uploads_, {})) SDL_DestroyTexture(texture);
    ++epoch_;
}

SDL_Renderer* Renderer::memory()
{
    if (memory_) return memory_;
    // The surface is never drawn on, since all drawing goes into render targets. SDL only needs one to make a
    // software renderer.
    static SDL_Surface* const surface = SDL_CreateRGBSurfaceWithFormat(0, 1, 1, 32, SDL_PIXELFORMAT_RGBA32);
    return memory_ = SDL_CreateSoftwareRenderer(surface);
}

// --- Frames

void Renderer::drawOn(SDL_Renderer* device)
{
    SDL_RendererInfo info;
    device_ = device;
    inMemory_ = device && SDL_GetRendererInfo(device, &info) == 0 && (info.flags & SDL_RENDERER_SOFTWARE);
}

void Renderer::beginFrame(Size window)
{
    drawOn(screen_);
    canvas_ = window;
    clipSpace_ = {};
    stack_.assign(1, Transform{});
    clips_.clear();
    if (!device_) return;
    page_->update(device_);
    SDL_RenderGetScale(device_, &pixelScale_, nullptr);
    clear(device_, true);
}

void Renderer::endFrame()
{
    if (!device_) return;
    flush();
    SDL_RenderPresent(device_);
    device_ = nullptr;
}

float Renderer::magnification() const
{
    const Transform& t = transform();
    return std::sqrt(std::max(t.a * t.a + t.b * t.b, t.c * t.c + t.d * t.d)) * pixelScale_;
}

float Renderer::windowScale() const
{
    constexpr float kLayoutHeight = 640;
    return Director::shared().getWinSize().height / kLayoutHeight * pixelScale_;
}

void Renderer::push(const Transform& local) { stack_.push_back(stack_.back().after(local)); }

// --- Drawing

bool Renderer::isOutside(const Point* corners, int count) const
{
    float left = 0, top = 0, right = canvas_.width, bottom = canvas_.height;
    if (!clips_.empty()) {
        const SDL_Rect& clip = clips_.back();
        left = clip.x, top = clip.y, right = clip.x + clip.w, bottom = clip.y + clip.h;
    }
    auto all = [&](auto out) { return std::all_of(corners, corners + count, out); };
    return all([&](Point p) { return p.x <= left; }) || all([&](Point p) { return p.x >= right; }) ||
           all([&](Point p) { return p.y <= top; }) || all([&](Point p) { return p.y >= bottom; });
}

void Renderer::flush()
{
    if (!list_->isEmpty()) list_->draw(device_);
    for (SDL_Texture* texture : std::exchange(dropped_, {})) SDL_DestroyTexture(texture);
}

namespace {

// Cuts off the part of a drawn rectangle that lies outside the texture. Handles one direction; the lengths
// count from the same end.
void cut(float& from, float& length, float whole, float& target, float& targetLength, bool flipped)
{
    const float before = std::max(0.0f, -from), after = std::max(0.0f, from + length - whole);
    if (before == 0 && after == 0) return;
    const float scale = targetLength / length;
    target += (flipped ? after : before) * scale;
    targetLength -= (before + after) * scale;
    from += before;
    length -= before + after;
}

// Whether SDL's software renderer would overflow. It draws rotated pictures as triangles and multiplies their
// area (times four) by the farthest pixel of the picture in 32-bit numbers.
bool isTooLarge(const Point* corners, const Rect& part, float density)
{
    constexpr float kMost = 5e8f;
    const Point a = corners[1] - corners[0], b = corners[3] - corners[0];
    return std::abs(a.x * b.y - a.y * b.x) * std::max(part.maxX(), part.maxY()) * density > kMost;
}

// Brings the edges of an enlarged picture closer to the canvas, in one direction. The software renderer
// scales all of a picture, however little of it is on the canvas: of a scenery seen from nearby, hundreds of
// megabytes. The steps are large so that rounding doesn't make a moving picture tremble.
void cutToCanvas(float& from, float& to, float& first, float& last, float canvas, int pixels)
{
    constexpr float kStep = 64, kNudge = 1 / 64.0f;
    if (to - from < 1.5f * canvas || last <= first) return;
    const float scale = (to - from) / (last - first), step = kStep / float(pixels),
                nudge = kNudge / float(pixels);
    const float newFirst = std::floor((first - from / scale) / step) * step,
                newLast = std::ceil((first + (canvas - from) / scale) / step) * step;
    const float zero = from - first * scale;
    if (newFirst > first) {
        first = newFirst + nudge;
        from = std::round(zero + newFirst * scale);
    }
    if (newLast < last) {
        last = newLast + nudge;
        to = std::round(zero + newLast * scale);
    }
}

// Where a column or row of a texture is drawn, if the picture begins with `first` and ends with `last`. What
// lies outside is moved to the picture's edge.
float drawnAt(float column, float first, float last, float from, float to)
{
    return std::lerp(from, to, std::clamp((column - first) / (last - first), 0.0f, 1.0f));
}

}  // namespace

// Whether a rectangle that reaches from one edge of the canvas to the opposite one is drawn without a clip.
// Smaller ones hide too little.
bool Renderer::canHide(Point corner, Point opposite) const
{
    if (drawsHidden_) return false;
    if (!clips_.empty()) {
        const SDL_Rect& clip = clips_.back();
        if (clip.x > 0 || clip.y > 0 || clip.x + clip.w < canvas_.width || clip.y + clip.h < canvas_.height)
            return false;
    }
    auto spans = [](float a, float b, float length) {
        return std::min(a, b) <= 0 && std::max(a, b) >= length;
    };
    return spans(corner.x, opposite.x, canvas_.width) || spans(corner.y, opposite.y, canvas_.height);
}

void Renderer::hideBelow(Point corner, Point opposite)
{
    // The pixels between two edges. The software renderer truncates position and length separately.
    auto pixels = [&](float a, float b) {
        const float from = std::min(a, b) * pixelScale_, to = std::max(a, b) * pixelScale_;
        if (inMemory_) return std::pair{int(from), int(from) + int(to - from)};
        return std::pair{int(std::ceil(from - 0.5f)), int(std::ceil(to - 0.5f))};
    };
    const auto [left, right] = pixels(corner.x, opposite.x);
    const auto [top, bottom] = pixels(corner.y, opposite.y);
    list_->hideBelow({left, top, right, bottom},
                     {0, 0, pixels(0, canvas_.width).second, pixels(0, canvas_.height).second});
}

void Renderer::picture(Texture* texture, Rect part, Rect target, Color color, int opacity, bool flipX,
                       bool flipY)
{
    if (!device_ || !texture || opacity <= 0) return;
    const Size whole = texture->size();
    cut(part.origin.x, part.size.width, whole.width, target.origin.x, target.size.width, flipX);
    cut(part.origin.y, part.size.height, whole.height, target.origin.y, target.size.height, !flipY);
    if (part.size.width <= 0 || part.size.height <= 0) return;

    const Transform& t = transform();
    Point corners[4] = {t.apply({target.minX(), target.maxY()}), t.apply({target.maxX(), target.maxY()}),
                        t.apply({target.maxX(), target.minY()}), t.apply({target.minX(), target.minY()})};
    for (Point& corner : corners) corner.y = canvas_.height - corner.y;
    if (isOutside(corners, 4)) return;
    const bool upright = t.b == 0 && t.c == 0;
    if (inMemory_ && !upright && isTooLarge(corners, part, texture->density())) {
        const Size half = part.size * 0.5f, halfTarget = target.size * 0.5f;
        for (int quarter = 0; quarter < 4; ++quarter) {
            const bool right = quarter % 2, below = quarter / 2;
            const Point from{right ? half.width : 0, below ? half.height : 0};
            const Point to{right != flipX ? halfTarget.width : 0, below == flipY ? halfTarget.height : 0};
            picture(texture, Rect(part.origin + from, half), Rect(target.origin + to, halfTarget), color,
                    opacity, flipX, flipY);
        }
        return;
    }
    float nudge = 0;
    if (inMemory_ && upright) {
        // The software renderer truncates position and size of an upright picture separately, which would
        // leave gaps between neighbours. Rounded corners avoid this.
        for (Point& corner : corners) corner = {std::round(corner.x), std::round(corner.y)};
        nudge = 1 / 64.0f;
    }
    float left = (part.minX() + nudge) / whole.width,
          right = std::min(1.0f, (part.maxX() + nudge) / whole.width);
    float top = (part.minY() + nudge) / whole.height,
          bottom = std::min(1.0f, (part.maxY() + nudge) / whole.height);
    if (flipX) std::swap(left, right);
    if (flipY) std::swap(top, bottom);
    SDL_Texture* uploaded = texture->uploaded(magnification());
    if (!uploaded) return;
    if (inMemory_ && upright) {
        int width, height;
        SDL_QueryTexture(uploaded, nullptr, nullptr, &width, &height);
        cutToCanvas(corners[0].x, corners[2].x, left, right, canvas_.width, width);
        cutToCanvas(corners[0].y, corners[2].y, top, bottom, canvas_.height, height);
        corners[1] = {corners[2].x, corners[0].y};
        corners[3] = {corners[0].x, corners[2].y};
    }
    Point uvs[4] = {{left, top}, {right, top}, {right, bottom}, {left, bottom}};
    if (upright && opacity >= 255 && canHide(corners[0], corners[2])) {
        const Rect opaque = uploads_.at(uploaded);
        auto place = [&](float u, float v) {
            return Point{drawnAt(u, left, right, corners[0].x, corners[2].x),
                         drawnAt(v, top, bottom, corners[0].y, corners[2].y)};
        };
        hideBelow(place(opaque.minX(), opaque.minY()), place(opaque.maxX(), opaque.maxY()));
    }
    if (!inMemory_ && upright && texture->isText()) {
        // Between two of the screen's pixels, letters would be blurred. So they would where the text's size
        // isn't a whole number of pixels, as that of its image is.
        const Point first = corners[0], at = first * pixelScale_;
        const Point begin = Point{std::round(at.x), std::round(at.y)} * (1 / pixelScale_);
        const Size painted = texture->image()->size();
        for (Point& corner : corners) {
            const Point way = corner - first;
            corner =
                begin + Point{way.x * painted.width / whole.width, way.y * painted.height / whole.height};
        }
    }
    // The software renderer gains nothing from the shared texture page, and would give all its pictures the
    // same colour.
    if (!inMemory_) uploaded = page_->textureFor(uploaded, uvs);
    list_->add(uploaded, clip(), corners, uvs, 4,
               {color.r, color.g, color.b, uint8_t(std::min(opacity, 255))});
}

void Renderer::polygon(const std::vector<Point>& corners, ColorAlpha color)
{
    if (!device_ || corners.size() < 3) return;
    std::vector<Point> points(corners);
    for (Point& p : points) {
        p = transform().apply(p);
        p.y = canvas_.height - p.y;
        // Rounded like the corners of pictures. Otherwise a background would show beside the picture that
        // covers it.
        if (inMemory_) p = {std::round(p.x), std::round(p.y)};
    }
    if (isOutside(points.data(), int(points.size()))) return;
    const bool isUpright = points.size() == 4 && points[0].x == points[3].x && points[1].x == points[2].x &&
                           points[0].y == points[1].y && points[2].y == points[3].y;
    if (isUpright && color.a >= 1 && canHide(points[0], points[2])) hideBelow(points[0], points[2]);
    auto byte = [](float part) { return uint8_t(std::lround(std::clamp(part, 0.0f, 1.0f) * 255)); };
    list_->add(nullptr, clip(), points.data(), nullptr, int(points.size()),
               {byte(color.r), byte(color.g), byte(color.b), byte(color.a)});
}

void Renderer::rectangle(Rect r, ColorAlpha color)
{
    polygon({{r.minX(), r.maxY()}, {r.maxX(), r.maxY()}, {r.maxX(), r.minY()}, {r.minX(), r.minY()}}, color);
}

void Renderer::line(Point from, Point to, float width, ColorAlpha color)
{
    const Point way = to - from;
    const float length = std::hypot(way.x, way.y);
    if (length == 0) return;
    const Point side = Point{-way.y, way.x} * (width / 2 / length);
    polygon({from + side, to + side, to - side, from - side}, color);
}

// --- Clipping

void Renderer::pushClip(Rect world)
{
    const Rect r = clipSpace_.apply(world);
    const int width = std::max(0, int(r.size.width)), height = std::max(0, int(r.size.height));
    SDL_Rect clip{int(std::floor(r.minX())), int(canvas_.height) - int(std::floor(r.minY())) - height, width,
                  height};
    if (!clips_.empty()) {
        const SDL_Rect& outer = clips_.back();
        const int right = std::min(clip.x + clip.w, outer.x + outer.w);
        const int bottom = std::min(clip.y + clip.h, outer.y + outer.h);
        clip.x = std::max(clip.x, outer.x);
        clip.y = std::max(clip.y, outer.y);
        clip.w = std::max(0, right - clip.x);
        clip.h = std::max(0, bottom - clip.y);
    }
    clips_.push_back(clip);
}

void Renderer::popClip() { clips_.pop_back(); }

const SDL_Rect* Renderer::clip() const { return clips_.empty() ? nullptr : &clips_.back(); }

// --- Pictures of nodes

Ref<Image> Renderer::paint(Size size, bool opaque, const Transform& base, const Transform& clips,
                           const std::function<void()>& draw)
{
    const int width = int(size.width), height = int(size.height);
    if (width <= 0 || height <= 0 || std::max(width, height) > maxTextureSize()) return {};
    flush();
    SDL_Renderer* const device = screen_ ? screen_ : memory();
    SDL_Texture* const canvas =
        device ? SDL_CreateTexture(device, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET, width, height)
               : nullptr;
    if (!canvas) return {};

    SDL_Renderer* const oldDevice = device_;
    drawOn(device);
    const Size oldCanvas = std::exchange(canvas_, Size{float(width), float(height)});
    const Transform oldClipSpace = std::exchange(clipSpace_, clips);
    const float oldPixelScale = std::exchange(pixelScale_, 1);
    auto oldStack = std::exchange(stack_, {base});
    auto oldClips = std::exchange(clips_, {});
    SDL_Texture* const oldTarget = SDL_GetRenderTarget(device);
    SDL_SetRenderTarget(device, canvas);
    clear(device, opaque);

    draw();

    flush();
    auto image = make<Image>(width, height);
    const SDL_Rect all{0, 0, width, height};
    const bool read = image && SDL_RenderReadPixels(device, &all, SDL_PIXELFORMAT_RGBA32,
                                                    image->pixels().data(), width * 4) == 0;
    SDL_SetRenderTarget(device, oldTarget);
    SDL_DestroyTexture(canvas);
    drawOn(oldDevice);
    canvas_ = oldCanvas;
    pixelScale_ = oldPixelScale;
    clipSpace_ = oldClipSpace;
    stack_ = std::move(oldStack);
    clips_ = std::move(oldClips);
    if (!read) return {};
    if (!opaque) divideByAlpha(*image);
    return image;
}

Ref<Image> drawNode(Node* node, Size size, float scale, Point offset)
{
    if (!node) return {};
    const Transform base{scale, 0, 0, scale, offset.x, offset.y};
    const Transform around = node->getParent() ? node->getParent()->worldTransform() : Transform{};
    return Renderer::shared().paint(size, false, base, base.after(around.inverse()),
                                    [node] { node->visit(); });
}

Ref<Image> drawWindow()
{
    Scene* scene = Director::shared().getRunningScene();
    if (!scene) return {};
    return Renderer::shared().paint(Director::shared().getWinSize(), true, {}, {},
                                    [scene] { scene->visit(); });
}

}  // namespace engine
