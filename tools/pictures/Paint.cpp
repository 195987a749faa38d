/*
 * Parses colour names and draws on a cairo image surface. A path function such as polygon()
 * replaces the current path, while fills and strokes keep it, so one path can take several layers.
 * Coordinates are in layout units and the surface's device scale turns them into pixels, so code
 * that reads pixels directly has to multiply by density_ itself. Such code flushes the surface
 * first, and marks it dirty if it has changed the pixels. shadow() uses both ways: it fills a copy
 * of the path on a temporary canvas, blurs it there and paints the result.
 */
#include "Paint.h"

#include "Png.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <cstdlib>
#include <map>
#include <stdexcept>
#include <utility>

namespace art {

namespace {

// The value of ink is repeated in kInk below, so both must change together.
const std::map<std::string, const char*> kPalette = {
    {"ink", "#543842"},    {"white", "#ffffff"}, {"black", "#2b1d22"},   {"cream", "#fff5dc"},
    {"paper", "#fbe6bd"},  {"sand", "#ecca90"},  {"wood", "#b9794a"},    {"bark", "#8a5638"},
    {"brick", "#d2694b"},  {"stone", "#c9bfb4"}, {"grey", "#a79c98"},    {"slate", "#7d8597"},
    {"red", "#ef5b50"},    {"coral", "#ff8a70"}, {"orange", "#fb9b34"},  {"gold", "#ffc933"},
    {"yellow", "#ffe066"}, {"lime", "#b4dc4e"},  {"green", "#76c043"},   {"leaf", "#4f9f45"},
    {"pine", "#37805a"},   {"mint", "#8fdcb4"},  {"teal", "#3dbdb0"},    {"sky", "#a6dcf6"},
    {"blue", "#4aaee6"},   {"navy", "#4469ac"},  {"violet", "#a27cd6"},  {"plum", "#7b4f8f"},
    {"pink", "#f893b6"},   {"rose", "#e85a86"},  {"skin", "#ffd9b8"},    {"soil", "#a8714a"},
    {"grass", "#94cf58"},  {"water", "#6cc6ec"}, {"clear", "#00000000"},
};

double clamp01(double v) { return std::clamp(v, 0.0, 1.0); }

// Skips the first character, which must be #. Nine characters mean that the last two digits are
// alpha; otherwise alpha is 1. For example, #ffc933 gives 255/255, 201/255 and 51/255.
Colour hex(const std::string& text)
{
    const unsigned long long v = std::strtoull(text.c_str() + 1, nullptr, 16);
    if (text.size() == 9)
        return {(v >> 24 & 255) / 255.0, (v >> 16 & 255) / 255.0, (v >> 8 & 255) / 255.0, (v & 255) / 255.0};
    return {(v >> 16 & 255) / 255.0, (v >> 8 & 255) / 255.0, (v & 255) / 255.0, 1};
}

// Whether a text needs the second font, because the first has only Latin letters.
bool isWide(const std::string& text)
{
    // In UTF-8, characters from U+1000 on begin with a byte of at least 0xE1, and continuation
    // bytes are below 0xC0. Thai begins with 0xE0, so chooseFace() looks for it separately.
    return std::ranges::any_of(text, [](unsigned char byte) { return byte >= 0xE1; });
}

// One pass of a box blur along a row or column. Three passes are close to a Gaussian blur.
void boxBlur(std::vector<float>& line, std::vector<float>& out, int radius)
{
    const int n = int(line.size());
    float sum = 0;
    // Positions outside the line count as 0, so colours fade near the border.
    for (int i = -radius; i <= radius; ++i) sum += i >= 0 && i < n ? line[i] : 0;
    for (int i = 0; i < n; ++i) {
        out[i] = sum / float(2 * radius + 1);
        const int gone = i - radius, next = i + radius + 1;
        sum += (next < n ? line[next] : 0) - (gone >= 0 ? line[gone] : 0);
    }
    // The result is in `line` again, ready for the next pass. `out` is only working space, but
    // must be as long.
    line.swap(out);
}

}  // namespace

const Colour kInk = hex("#543842");

Colour Colour::mixed(Colour o, double p) const
{
    return {r + (o.r - r) * p, g + (o.g - g) * p, b + (o.b - b) * p, a + (o.a - a) * p};
}
Colour Colour::lighter(double by) const { return mixed({1, 0.99, 0.94, a}, by); }
// The colour mixed in depends on the colour itself: white moves towards 0.27, 0.24, 0.36. Passing
// on the own alpha keeps the opacity.
Colour Colour::darker(double by) const { return mixed({0.27 * r, 0.12 + 0.12 * g, 0.16 + 0.2 * b, a}, by); }
Colour Colour::grey() const
{
    const double v = 0.3 * r + 0.59 * g + 0.11 * b;
    return {v, v, v, a};
}

// Reads the name from its end: opacity, signs, base. For gold--/40 alpha is 0.4, shade is −0.5 and
// the base is gold. Signs count only before the slash, and + and - cancel out. An unknown or empty
// name throws.
Colour colour(const std::string& name)
{
    size_t end = name.find('/');
    const double alpha = end == std::string::npos ? 1 : std::atof(name.c_str() + end + 1) / 100;
    if (end == std::string::npos) end = name.size();
    double shade = 0;
    for (; end > 0 && (name[end - 1] == '+' || name[end - 1] == '-'); --end)
        shade += name[end - 1] == '+' ? 0.25 : -0.25;
    const std::string base = name.substr(0, end);
    Colour c;
    if (base[0] == '#') {
        c = hex(base);
    } else {
        auto found = kPalette.find(base);
        if (found == kPalette.end()) throw std::runtime_error("no such colour: " + name);
        c = hex(found->second);
    }
    if (shade > 0) c = c.lighter(shade);
    if (shade < 0) c = c.darker(-shade);
    return c.faded(alpha);
}

namespace {

cairo_surface_t* denseSurface(int width, int height, int density)
{
    cairo_surface_t* surface =
        cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width * density, height * density);
    // Lets drawing code stay in layout units: at density 2, a canvas of 100 by 50 has 200 by 100
    // pixels.
    cairo_surface_set_device_scale(surface, density, density);
    return surface;
}

}  // namespace

// density_ is declared before surface_, so it already holds the thread's density when the surface
// is made. Later changes of `density` do not affect this canvas.
Canvas::Canvas(int width, int height)
    : width_(width),
      height_(height),
      surface_(denseSurface(width, height, density_)),
      cr_(cairo_create(surface_))
{
    cairo_set_antialias(cr_, CAIRO_ANTIALIAS_GOOD);
    cairo_set_line_join(cr_, CAIRO_LINE_JOIN_ROUND);
    cairo_set_line_cap(cr_, CAIRO_LINE_CAP_ROUND);
}

Canvas::~Canvas()
{
    cairo_destroy(cr_);
    cairo_surface_destroy(surface_);
}

bool Canvas::save(const std::string& path) const
{
    cairo_surface_flush(surface_);
    return writePng(surface_, density_, path);
}

void Canvas::roundBox(Box b, double radius)
{
    // At most half of the shorter side, so that the arcs do not overlap: a box of 10 by 4 with
    // radius 22 gets 2.
    const double r = std::max(0.0, std::min({radius, b.w / 2, b.h / 2})), right = b.x + b.w,
                 bottom = b.y + b.h;
    cairo_new_path(cr_);
    cairo_arc(cr_, right - r, b.y + r, r, -M_PI / 2, 0);
    cairo_arc(cr_, right - r, bottom - r, r, 0, M_PI / 2);
    cairo_arc(cr_, b.x + r, bottom - r, r, M_PI / 2, M_PI);
    cairo_arc(cr_, b.x + r, b.y + r, r, M_PI, 1.5 * M_PI);
    cairo_close_path(cr_);
}

void Canvas::ellipse(Point m, double rx, double ry)
{
    cairo_new_path(cr_);
    cairo_save(cr_);
    cairo_translate(cr_, m.x, m.y);
    // A scale of 0 would put the context into an error state. The scale is undone before any
    // stroke, so the line width stays even.
    cairo_scale(cr_, std::max(rx, 0.01), std::max(ry, 0.01));
    cairo_arc(cr_, 0, 0, 1, 0, 2 * M_PI);
    cairo_restore(cr_);
    cairo_close_path(cr_);
}

void Canvas::polygon(const std::vector<Point>& p, double rounding)
{
    cairo_new_path(cr_);
    const size_t n = p.size();
    for (size_t i = 0; i < n; ++i) {
        const Point a = p[(i + n - 1) % n], b = p[i], c = p[(i + 1) % n];
        const double toA = std::hypot(a.x - b.x, a.y - b.y), toC = std::hypot(c.x - b.x, c.y - b.y);
        // Takes at most half of each side, so the cuts of neighbouring corners cannot overlap: on
        // a side of 10, a rounding of 8 becomes 5. The cut is also 0 for repeated points, which
        // would otherwise lead to a division by 0.
        const double cut = std::min({rounding, toA / 2, toC / 2});
        if (cut <= 0) {
            cairo_line_to(cr_, b.x, b.y);
            continue;
        }
        const Point in = {b.x + (a.x - b.x) * cut / toA, b.y + (a.y - b.y) * cut / toA};
        const Point out = {b.x + (c.x - b.x) * cut / toC, b.y + (c.y - b.y) * cut / toC};
        cairo_line_to(cr_, in.x, in.y);
        // These control points make the cubic curve equal to a quadratic one whose control point
        // is the corner.
        cairo_curve_to(cr_, (in.x + 2 * b.x) / 3, (in.y + 2 * b.y) / 3, (out.x + 2 * b.x) / 3,
                       (out.y + 2 * b.y) / 3, out.x, out.y);
    }
    cairo_close_path(cr_);
}

void Canvas::curve(const std::vector<Point>& p, bool closed)
{
    cairo_new_path(cr_);
    const int n = int(p.size());
    if (n < 2) return;
    // A closed curve wraps around; an open one repeats its end points in place of the missing
    // neighbours.
    auto at = [&](int i) { return closed ? p[(i + n) % n] : p[std::clamp(i, 0, n - 1)]; };
    cairo_move_to(cr_, p[0].x, p[0].y);
    for (int i = 0; i < (closed ? n : n - 1); ++i) {
        const Point a = at(i - 1), b = at(i), c = at(i + 1), d = at(i + 2);
        // At each point the curve runs parallel to the line between the two neighbours, so the
        // pieces join without a kink.
        cairo_curve_to(cr_, b.x + (c.x - a.x) / 6, b.y + (c.y - a.y) / 6, c.x - (d.x - b.x) / 6,
                       c.y - (d.y - b.y) / 6, c.x, c.y);
    }
    if (closed) cairo_close_path(cr_);
}

void Canvas::star(Point m, double radius, int points, double inner)
{
    std::vector<Point> p;
    for (int i = 0; i < points * 2; ++i) {
        const double angle = -M_PI / 2 + i * M_PI / points, r = i % 2 ? radius * inner : radius;
        p.push_back({m.x + r * std::cos(angle), m.y + r * std::sin(angle)});
    }
    polygon(p, radius * 0.12);
}

void Canvas::fill(Colour c)
{
    cairo_set_source_rgba(cr_, c.r, c.g, c.b, c.a);
    cairo_fill_preserve(cr_);
}

void Canvas::fillDown(Colour top, Colour bottom)
{
    double x0, y0, x1, y1;
    cairo_path_extents(cr_, &x0, &y0, &x1, &y1);
    cairo_pattern_t* p = cairo_pattern_create_linear(0, y0, 0, y1);
    cairo_pattern_add_color_stop_rgba(p, 0, top.r, top.g, top.b, top.a);
    cairo_pattern_add_color_stop_rgba(p, 1, bottom.r, bottom.g, bottom.b, bottom.a);
    cairo_set_source(cr_, p);
    cairo_fill_preserve(cr_);
    cairo_pattern_destroy(p);
}

void Canvas::fillToy(Colour c) { fillDown(c.lighter(0.22), c.darker(0.14)); }

void Canvas::stroke(Colour c, double width)
{
    cairo_set_source_rgba(cr_, c.r, c.g, c.b, c.a);
    cairo_set_line_width(cr_, width);
    cairo_stroke_preserve(cr_);
}

void Canvas::clipped(const std::function<void()>& draw)
{
    cairo_save(cr_);
    cairo_clip_preserve(cr_);
    // Cairo does not save the path with its state. If `draw` begins a path, the caller must make
    // its own again afterwards.
    draw();
    cairo_restore(cr_);
}

void Canvas::shadow(double radius, double down, Colour c)
{
    cairo_path_t* path = cairo_copy_path(cr_);
    const int own = std::exchange(density, 1);  // a blurred shadow can be drawn at the lowest density
    Canvas soft(width_, height_);
    density = own;
    cairo_matrix_t matrix;
    cairo_get_matrix(cr_, &matrix);
    // Set before the canvas's own transformation, so the shift stays straight down in layout units
    // even if the canvas is scaled or turned.
    cairo_translate(soft.cr_, 0, down);
    cairo_transform(soft.cr_, &matrix);
    cairo_append_path(soft.cr_, path);
    soft.fill(c);
    soft.blur(radius);
    cairo_save(cr_);
    // The temporary canvas already contains the transformation, which must not apply twice.
    cairo_identity_matrix(cr_);
    cairo_set_source_surface(cr_, soft.surface_, 0, 0);
    cairo_paint(cr_);
    cairo_restore(cr_);
    cairo_new_path(cr_);
    cairo_append_path(cr_, path);
    cairo_path_destroy(path);
}

void Canvas::chooseFace(const std::string& text)
{
    const bool wide = isWide(text), thai = text.find("\xE0\xB8") != std::string::npos;
    cairo_select_font_face(cr_,
                           thai   ? "Noto Sans Thai"
                           : wide ? "Noto Sans CJK JP"
                                  : "Noto Sans",
                           CAIRO_FONT_SLANT_NORMAL, CAIRO_FONT_WEIGHT_BOLD);
    cairo_font_options_t* options = cairo_font_options_create();
    // Without hinting, the width grows in proportion to the font size, so text() can shrink a line
    // in one step.
    cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
    cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
    cairo_set_font_options(cr_, options);
    cairo_font_options_destroy(options);
}

// Leaves the font and size set in the context, so text() calls it between save and restore.
double Canvas::textWidth(const std::string& text, double size)
{
    chooseFace(text);
    cairo_set_font_size(cr_, size);
    cairo_text_extents_t extents;
    cairo_text_extents(cr_, text.c_str(), &extents);
    return extents.width;
}

void Canvas::text(const std::string& text, Box box, double size, Colour c, Colour edge, double edgeWidth)
{
    if (text.empty()) return;
    cairo_save(cr_);
    const double width = textWidth(text, size), room = box.w - 2 * edgeWidth;
    // A width of 150 with room for 100 turns size 20 into 13.3. Only the width is checked, not the
    // height.
    const double used = width > room && width > 0 ? size * room / width : size;
    cairo_text_extents_t e;
    cairo_set_font_size(cr_, used);
    // Measured again at the final size, because the visible letters are centred by their width and
    // left bearing.
    cairo_text_extents(cr_, text.c_str(), &e);
    const Point m = box.middle();
    cairo_new_path(cr_);
    // Aligned by the height of capital letters, so that texts with and without descenders are at the same
    // height.
    cairo_move_to(cr_, m.x - e.width / 2 - e.x_bearing, m.y + used * 0.357);
    cairo_text_path(cr_, text.c_str());
    // Drawn first, so the letters cover its inner half. The extra 0.05 makes up for the letters'
    // own outline: with size 20 and edge 2 the line is 5 wide and reaches 2.5 outwards, of which
    // the letters cover 0.5.
    if (edgeWidth > 0) stroke(edge, 2 * edgeWidth + used * 0.05);
    // An outline in the text's colour rounds the letters. It is thinner for Japanese and similar scripts,
    // whose fine strokes would run together.
    stroke(c, used * (isWide(text) ? 0.012 : 0.05));
    fill(c);
    cairo_new_path(cr_);
    cairo_restore(cr_);
}

void Canvas::place(const Canvas& other, double x, double y, double scale, double alpha)
{
    cairo_save(cr_);
    cairo_translate(cr_, x, y);
    cairo_scale(cr_, scale, scale);
    cairo_set_source_surface(cr_, other.surface_, 0, 0);
    cairo_paint_with_alpha(cr_, alpha);
    cairo_restore(cr_);
}

void Canvas::tint(const std::function<Colour(Colour)>& change)
{
    cairo_surface_flush(surface_);
    auto* bytes = cairo_image_surface_get_data(surface_);
    const int stride = cairo_image_surface_get_stride(surface_);
    for (int y = 0; y < height_ * density_; ++y) {
        auto* row = reinterpret_cast<uint32_t*>(bytes + y * stride);
        for (int x = 0; x < width_ * density_; ++x) {
            // Cairo stores colours multiplied by alpha, so they are divided here and multiplied
            // again below. A stored red of 64 with alpha 128 is 0.5. Transparent pixels have no
            // colour to recover and are skipped.
            const double a = (row[x] >> 24) / 255.0;
            if (a == 0) continue;
            const Colour in = {(row[x] >> 16 & 255) / 255.0 / a, (row[x] >> 8 & 255) / 255.0 / a,
                               (row[x] & 255) / 255.0 / a, a};
            const Colour out = change(in);
            auto part = [&](double v) { return uint32_t(std::lround(clamp01(v) * clamp01(out.a) * 255)); };
            row[x] = uint32_t(std::lround(clamp01(out.a) * 255)) << 24 | part(out.r) << 16 |
                     part(out.g) << 8 | part(out.b);
        }
    }
    cairo_surface_mark_dirty(surface_);
}

void Canvas::blur(double radius)
{
    // Converts layout units to pixels: a radius of 5 at density 2 gives 6. It is at least 1, so
    // even radius 0 blurs a little.
    const int r = std::max(1, int(std::lround(radius * 0.6 * density_)));
    cairo_surface_flush(surface_);
    auto* bytes = cairo_image_surface_get_data(surface_);
    const int stride = cairo_image_surface_get_stride(surface_);
    for (int channel = 0; channel < 4; ++channel) {
        // Works on rows and columns alike: `lineStep` is the distance in bytes between lines,
        // `step` that between pixels in a line.
        auto pass = [&](int lines, int length, int lineStep, int step) {
            std::vector<float> line(length), out(length);
            for (int l = 0; l < lines; ++l) {
                auto* p = bytes + l * lineStep + channel;
                for (int i = 0; i < length; ++i) line[i] = p[i * step];
                for (int k = 0; k < 3; ++k) boxBlur(line, out, r);
                for (int i = 0; i < length; ++i) p[i * step] = static_cast<unsigned char>(line[i] + 0.5f);
            }
        };
        pass(height_ * density_, width_ * density_, stride, 4);
        pass(width_ * density_, height_ * density_, 4, stride);
    }
    cairo_surface_mark_dirty(surface_);
}

bool Canvas::touchesEdge() const
{
    constexpr uint32_t kFaint = 64;
    cairo_surface_flush(surface_);
    const int right = width_ * density_ - 1, bottom = height_ * density_ - 1;
    for (int y = 0; y <= bottom; ++y) {
        const auto* row = reinterpret_cast<const uint32_t*>(cairo_image_surface_get_data(surface_) +
                                                            y * cairo_image_surface_get_stride(surface_));
        // Inner rows need only their first and last pixel, so x jumps straight to `right`. The
        // minimum of 1 keeps the loop from running forever on a picture one pixel wide.
        for (int x = 0; x <= right; x += y == 0 || y == bottom ? 1 : std::max(right, 1))
            if (row[x] >> 24 > kFaint) return true;
    }
    return false;
}

// Row and columns are in layout units, and one pixel is read per unit, the upper left of its
// block. An empty row gives width_ and −1.
std::pair<int, int> Canvas::used(int row) const
{
    cairo_surface_flush(surface_);
    const auto* pixels = reinterpret_cast<const uint32_t*>(
        cairo_image_surface_get_data(surface_) + row * density_ * cairo_image_surface_get_stride(surface_));
    int from = width_, to = -1;
    for (int x = 0; x < width_; ++x) {
        if (pixels[x * density_] >> 24 < 100) continue;
        from = std::min(from, x), to = x;
    }
    return {from, to};
}

}  // namespace art
