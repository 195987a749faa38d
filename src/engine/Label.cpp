/*
 * Measures and draws text, either as a node or as a finished picture with an outline. Both ways
 * break the text into lines, settle the size of its box and fetch the coverage of its ink. The
 * node updates its content size with each change of text or style, but makes its texture only when
 * it is next drawn. The outlined picture is composed pixel by pixel and needs no renderer.
 */
#include "engine/Label.h"

#include <algorithm>
#include <cmath>

#include "engine/Font.h"
#include "engine/Renderer.h"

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
    // The texture shows the old text or style; without it, draw makes a new one.
    glyphs_.reset();
    setContentSize(measureText(text_, style_));
}

void Label::draw()
{
    Renderer& renderer = Renderer::shared();
    if (!renderer.isDrawing() || getOpacity() == 0) return;
    if (!glyphs_) {
        const Size size = measureText(text_, style_);
        const Ink ink = inkOf(breakLines(text_, style_), style_, size.width);
        auto image = make<Image>(ink.width, ink.height);
        // glyphs_ stays null here, so the next draw tries again.
        if (!image) return;
        auto& pixels = image->pixels();
        // White everywhere, with the coverage as alpha: the colour is given only when drawing, so
        // a new colour needs no new texture.
        std::fill(pixels.begin(), pixels.end(), 255);
        for (size_t i = 0; i < ink.coverage.size(); ++i) pixels[i * 4 + 3] = ink.coverage[i];
        glyphs_ = make<Texture>(image);
        // Ink is placed from the top of the box, the node's space counts from the bottom. In a box
        // 40 high, ink with top 5 and height 30 gets the offset 40 - 35 = 5.
        glyphsOffset_ = {float(ink.left), size.height - float(ink.top + ink.height)};
    }
    renderer.picture(glyphs_.get(), Rect({}, glyphs_->size()), Rect(glyphsOffset_, glyphs_->size()),
                     getColor(), getOpacity());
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
    // Room for the outline on both sides, and 2 more if the length is odd: with width 3, 40
    // becomes 46 and 41 becomes 49.
    auto side = [width](float length) { return int(length + 2 * width) + (int(length) % 2 ? 2 : 0); };
    auto image = make<Image>(side(size.width), side(size.height));
    if (!image) return {};
    const Ink ink = inkOf(lines, style, size.width);
    const int columns = image->width(), rows = image->height();
    const int left = int(std::lround(width)) + ink.left;
    // Counted from the bottom edge, so the extra 2 rows of an odd height end up above the text.
    const int top = rows - int(std::lround(width + size.height)) + ink.top;

    // What is not covered yet, by the outline and by the text.
    auto uncover = [&](std::vector<uint8_t>& open, int x0, int y0) {
        // The bounds cut off ink that a shift moves past the picture's edge, so nothing is written
        // outside the buffer.
        for (int y = std::max(0, -y0); y < std::min(ink.height, rows - y0); ++y) {
            const uint8_t* from = &ink.coverage[size_t(y) * ink.width];
            uint8_t* to = &open[size_t(y + y0) * columns];
            // Each layer lets through its share of what is still open: coverage 128 turns 255 into
            // 127, and a second such layer turns that into 63.
            for (int x = std::max(0, -x0); x < std::min(ink.width, columns - x0); ++x)
                to[x + x0] = uint8_t(to[x + x0] * (255 - from[x]) / 255);
        }
    };
    std::vector<uint8_t> outside(size_t(columns) * rows, 255), beside = outside;
    // The outline is the text stamped in eight directions at about equal distance: for width 3, by
    // 3 pixels straight and by 2 along each axis diagonally.
    const int straight = int(std::lround(width)), slanting = int(std::lround(width * 0.70710678f));
    for (int dy = -1; dy <= 1; ++dy) {
        for (int dx = -1; dx <= 1; ++dx) {
            const int far = dx && dy ? slanting : straight;
            if (dx || dy) uncover(outside, left + dx * far, top + dy * far);
        }
    }
    uncover(beside, left, top);

    auto& pixels = image->pixels();
    for (size_t i = 0; i < outside.size(); ++i) {
        // The outline shows only where the text leaves room, so both add up to 255 at most. With
        // beside 127 and outside 0, text is 128 and edge 127.
        const int text = 255 - beside[i], edge = (255 - outside[i]) * beside[i] / 255;
        const int alpha = text + edge;
        // Avoids dividing by zero below; the pixel stays transparent black.
        if (alpha == 0) continue;
        auto mix = [&](int a, int b) { return uint8_t((a * text + b * edge + alpha / 2) / alpha); };
        uint8_t* pixel = &pixels[i * 4];
        pixel[0] = mix(color.r, outline.r);
        pixel[1] = mix(color.g, outline.g);
        pixel[2] = mix(color.b, outline.b);
        pixel[3] = uint8_t(alpha);
    }
    return image;
}

}  // namespace engine
