/*
 * Lays out text, measures it and paints it, for labels and for separate texts with an outline. A
 * label measures itself when its text or style changes and drops its painted glyphs; draw() paints
 * them again, in white, when the renderer needs another density, and leaves colour and opacity to
 * the renderer. Outlined texts are painted in their final colours, with shifted copies of the
 * glyphs as the edge. Sizes are in points until a density turns them into pixels.
 */
#include "engine/scene/Label.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/graphics/Font.h"
#include "engine/graphics/Renderer.h"

namespace engine {

namespace {

// A box side of 0 or less is taken from the text; a positive one stands, even if a line is wider.
Size sizeOf(const std::vector<TextLine>& lines, const TextStyle& style)
{
    Size size = style.box;
    if (size.width <= 0) {
        size.width = 0;
        for (const TextLine& line : lines) size.width = std::max(size.width, line.width);
    }
    if (size.height <= 0) size.height = heightOf(lines.size(), style);
    return size;
}

// Cuts off fractions and adds 2 when the whole part of the length is odd: with an outline of 2,
// 100 becomes 104 and 101 becomes 107.
Size withOutline(Size text, float width)
{
    auto side = [width](float length) { return float(int(length + 2 * width) + (int(length) % 2 ? 2 : 0)); };
    return {side(text.width), side(text.height)};
}

// Takes a share of a value, rounded: 128 of 128 gives 64, and 255 as either number leaves the
// other unchanged.
int part(int value, int of255) { return (value * of255 + 127) / 255; }

// Reduces `open`, the part of each pixel that is still uncovered, by the area that a text covers.
void uncover(std::vector<uint8_t>& open, int columns, int rows, const Ink& ink)
{
    // Only the columns that fall into the image: for a text 120 wide at -3 in an image of 100, x
    // runs from 3 to 102.
    const int left = std::max(0, -ink.left), right = std::min(ink.width, columns - ink.left);
    for (int y = std::max(0, -ink.top); y < std::min(ink.height, rows - ink.top); ++y) {
        const uint8_t* from = &ink.coverage[size_t(y) * ink.width];
        uint8_t* to = &open[size_t(y + ink.top) * columns + ink.left];
        // Multiplies, so overlapping copies add up without passing full cover: two of 128 leave
        // 127, then 63.
        for (int x = left; x < right; ++x) to[x] = uint8_t(part(to[x], 255 - from[x]));
    }
}

// Moves a text to the right and down, also by fractions of a pixel.
Ink moved(const Ink& ink, Point way)
{
    const int wholeX = int(std::floor(way.x)), wholeY = int(std::floor(way.y));
    // The rest of the way in sixteenths. A way of -1.25 has the whole part -2 and x1 = 12, so 4/16
    // of a pixel moves 2 to the left and 12/16 moves 1 to the left.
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
            // The four shares add up to 256, so a sum is at most 255 * 256 = 65280 and fits 16
            // bits.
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

void Label::setSuffix(const std::string& suffix)
{
    if (suffix == suffix_) return;
    suffix_ = suffix;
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
    density_ = 0;
    setContentSize(measureText(text_ + suffix_, style_));
}

void Label::drawGlyphs(float density)
{
    // Set even if no image results, so a text without visible characters isn't laid out again at
    // the same density.
    density_ = density;
    glyphs_.reset();
    const auto lines = breakLines(text_ + suffix_, style_);
    const Size size = sizeOf(lines, style_);
    const Ink ink = inkOf(lines, style_, size.width, density);
    auto image = make<Image>(ink.width, ink.height);
    if (!image) return;  // the text has no visible characters
    auto& pixels = image->pixels();
    std::fill(pixels.begin(), pixels.end(), 255);
    for (size_t i = 0; i < ink.coverage.size(); ++i) pixels[i * 4 + 3] = ink.coverage[i];
    image->setDensity(density);
    glyphs_ = make<Texture>(image);
    glyphs_->setIsText();
    // Ink counts from the top in pixels, the offset from the bottom in points: with height 40 and
    // density 2, ink at 10 that is 60 high gives 40 - 35 = 5.
    glyphsOffset_ = {float(ink.left) / density, size.height - float(ink.top + ink.height) / density};
}

void Label::draw()
{
    Renderer& renderer = Renderer::shared();
    if (!renderer.isDrawing()) return;
    if (float wanted = paintingDensity(renderer.magnification(), density_); wanted != density_)
        drawGlyphs(wanted);
    if (!glyphs_) return;
    const Size size = glyphs_->size();
    renderer.picture(glyphs_.get(), Rect({}, size), Rect(glyphsOffset_, size), getColor(), getOpacity());
}

std::string Label::describe() const { return text_ + suffix_; }

// Must agree with sizeOf(). A fixed width needs only the number of lines, and a fixed box not even
// that.
Size measureText(const std::string& text, const TextStyle& style)
{
    if (style.box.width <= 0) return sizeOf(breakLines(text, style), style);
    if (style.box.height > 0) return style.box;
    return {style.box.width, heightOf(countLines(text, style), style)};
}

Ref<Texture> outlinedTexture(const std::string& text, const TextStyle& style, Color color, Color outline,
                             float width, std::string name)
{
    // Captures copies, so that it can be called after this function has returned.
    auto paint = [=](float density) { return outlinedText(text, style, color, outline, width, density); };
    return make<Texture>(withOutline(measureText(text, style), width), Texture::Painter(paint),
                         std::move(name));
}

Ref<Image> outlinedText(const std::string& text, const TextStyle& style, Color color, Color outline,
                        float width, float density)
{
    const auto lines = breakLines(text, style);
    const Size size = sizeOf(lines, style), whole = withOutline(size, width) * density;
    auto image = make<Image>(int(std::lround(whole.width)), int(std::lround(whole.height)));
    if (!image) return {};
    image->setDensity(density);
    const int columns = image->width(), rows = image->height();

    // The text's lower left corner is `width` away from the image's. Glyphs that would leave no room for
    // their outline above or below are moved into the image.
    Ink ink = inkOf(lines, style, size.width, density);
    const int margin = int(std::lround(width * density));
    // Sorted, as clamp needs its lower bound first: 44 rows, a margin of 2 and ink 45 high give -3
    // and 2.
    const auto [highest, lowest] = std::minmax({margin, rows - margin - ink.height});
    ink.left += margin;
    ink.top = std::clamp(ink.top + rows - margin - int(std::lround(size.height * density)), highest, lowest);

    std::vector<uint8_t> beside(size_t(columns) * rows, 255), outside = beside;
    uncover(beside, columns, rows, ink);
    // On an enlarged text 8 copies would give the outline visible corners.
    const int copies = density < 1.5f ? 8 : 16;
    for (int i = 0; i < copies; ++i) {
        const float angle = 2 * std::numbers::pi_v<float> * float(i) / float(copies);
        // Makes quarter turns exact: the cosine of 90 degrees, in float a tiny number beside zero,
        // becomes 0.
        auto exact = [](float part) { return std::round(part * 4096) / 4096; };
        uncover(outside, columns, rows,
                moved(ink, Point{exact(std::cos(angle)), exact(std::sin(angle))} * (width * density)));
    }

    uint8_t* pixel = image->pixels().data();
    for (size_t i = 0; i < outside.size(); ++i, pixel += 4) {
        // The outline fills only what the letters leave open, so alpha stays within 255. A letter
        // of 100 over a full outline gives an edge of 155, and red 255 on an outline of red 0
        // mixes to 100.
        const int letter = 255 - beside[i], edge = part(255 - outside[i], beside[i]), alpha = letter + edge;
        // Without any cover, mix() would divide by zero.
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
