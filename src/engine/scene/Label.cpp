#include "engine/scene/Label.h"

#include <algorithm>
#include <cmath>

#include "engine/graphics/Font.h"
#include "engine/graphics/Renderer.h"

namespace engine {

namespace {

Size sizeOf(const std::vector<TextLine>& lines, const TextStyle& style)
{
    Size size = style.box;
    if (size.width <= 0) {
        size.width = 0;
        for (const TextLine& line : lines) size.width = std::max(size.width, line.width);
    }
    if (size.height <= 0) size.height = float(lines.size()) * style.size;
    return size;
}

int part(int value, int of255) { return (value * of255 + 127) / 255; }

// What stays free of a picture when a text is laid over it.
void uncover(std::vector<uint8_t>& open, int columns, int rows, const Ink& ink)
{
    const int left = std::max(0, -ink.left), right = std::min(ink.width, columns - ink.left);
    for (int y = std::max(0, -ink.top); y < std::min(ink.height, rows - ink.top); ++y) {
        const uint8_t* from = &ink.coverage[size_t(y) * ink.width];
        uint8_t* to = &open[size_t(y + ink.top) * columns + ink.left];
        for (int x = left; x < right; ++x) to[x] = uint8_t(part(to[x], 255 - from[x]));
    }
}

// The text moved to the right and down, also by parts of a pixel.
Ink moved(const Ink& ink, Point way)
{
    const int wholeX = int(std::floor(way.x)), wholeY = int(std::floor(way.y));
    const int x1 = int(std::lround((way.x - float(wholeX)) * 16)),
              y1 = int(std::lround((way.y - float(wholeY)) * 16));
    Ink result{ink.left + wholeX, ink.top + wholeY, ink.width + 1, ink.height + 1, {}};
    const int columns = result.width;
    std::vector<uint16_t> sums(size_t(columns) * result.height);
    for (int y = 0; y < ink.height; ++y) {
        const uint8_t* from = &ink.coverage[size_t(y) * ink.width];
        uint16_t* here = &sums[size_t(y) * columns];
        uint16_t* below = here + columns;
        for (int x = 0; x < ink.width; ++x) {
            here[x] = uint16_t(here[x] + from[x] * (16 - x1) * (16 - y1));
            below[x] = uint16_t(below[x] + from[x] * (16 - x1) * y1);
        }
        for (int x = 0; x < ink.width; ++x) {
            here[x + 1] = uint16_t(here[x + 1] + from[x] * x1 * (16 - y1));
            below[x + 1] = uint16_t(below[x + 1] + from[x] * x1 * y1);
        }
    }
    result.coverage.resize(sums.size());
    for (size_t i = 0; i < sums.size(); ++i) result.coverage[i] = uint8_t(sums[i] / 256);
    return result;
}

}  // namespace

Label::Label() { setAnchorPoint({0.5f, 0.5f}); }

Label::~Label() = default;

bool Label::init(const std::string& text, const TextStyle& style)
{
    text_ = text;
    style_ = style;
    measure();
    return true;
}

void Label::setString(const std::string& text)
{
    if (text == text_) return;
    text_ = text;
    measure();
}

void Label::setStyle(const TextStyle& style)
{
    style_ = style;
    measure();
}

void Label::measure()
{
    glyphs_.reset();
    drawn_ = false;
    setContentSize(measureText(text_, style_));
}

void Label::drawGlyphs()
{
    drawn_ = true;
    const auto lines = breakLines(text_, style_);
    const Size size = sizeOf(lines, style_);
    const Ink ink = inkOf(lines, style_, size.width);
    auto image = make<Image>(ink.width, ink.height);
    if (!image) return;  // nothing but blanks
    auto& pixels = image->pixels();
    std::fill(pixels.begin(), pixels.end(), 255);
    for (size_t i = 0; i < ink.coverage.size(); ++i) pixels[i * 4 + 3] = ink.coverage[i];
    glyphs_ = make<Texture>(image);
    glyphsOffset_ = {float(ink.left), size.height - float(ink.top + ink.height)};
}

void Label::draw()
{
    Renderer& renderer = Renderer::shared();
    if (!renderer.isDrawing()) return;
    if (!drawn_) drawGlyphs();
    if (!glyphs_) return;
    const Size size = glyphs_->size();
    renderer.picture(glyphs_.get(), Rect({}, size), Rect(glyphsOffset_, size), getColor(), getOpacity());
}

std::string Label::describe() const { return text_; }

Size measureText(const std::string& text, const TextStyle& style)
{
    return sizeOf(breakLines(text, style), style);
}

Ref<Image> outlinedText(const std::string& text, const TextStyle& style, Color color, Color outline,
                        float width)
{
    const auto lines = breakLines(text, style);
    const Size size = sizeOf(lines, style);
    auto side = [width](float length) { return int(length + 2 * width) + (int(length) % 2 ? 2 : 0); };
    auto image = make<Image>(side(size.width), side(size.height));
    if (!image) return {};
    const int columns = image->width(), rows = image->height();

    // The text's lower left corner lies `width` inside the picture. One that would lose its outline above or
    // below is moved to where there is room.
    Ink ink = inkOf(lines, style, size.width);
    const int margin = int(std::lround(width));
    const auto [highest, lowest] = std::minmax({margin, rows - margin - ink.height});
    ink.left += margin;
    ink.top = std::clamp(ink.top + rows - margin - int(std::lround(size.height)), highest, lowest);

    std::vector<uint8_t> beside(size_t(columns) * rows, 255), outside = beside;
    uncover(beside, columns, rows, ink);
    constexpr float kSlant = 0.70710678f;
    for (const Point way : {Point{1, 0},
                            {kSlant, kSlant},
                            {0, 1},
                            {-kSlant, kSlant},
                            {-1, 0},
                            {-kSlant, -kSlant},
                            {0, -1},
                            {kSlant, -kSlant}})
        uncover(outside, columns, rows, moved(ink, way * width));

    uint8_t* pixel = image->pixels().data();
    for (size_t i = 0; i < outside.size(); ++i, pixel += 4) {
        const int letter = 255 - beside[i], edge = part(255 - outside[i], beside[i]), alpha = letter + edge;
        if (alpha == 0) continue;
        auto mix = [&](int a, int b) { return uint8_t((a * letter + b * edge + alpha / 2) / alpha); };
        pixel[0] = mix(color.r, outline.r);
        pixel[1] = mix(color.g, outline.g);
        pixel[2] = mix(color.b, outline.b);
        pixel[3] = uint8_t(alpha);
    }
    return image;
}

}  // namespace engine
