// Plants: crowns of leaves, single leaves and feathered fronds.

#include <algorithm>
#include <cmath>
#include <random>

#include "Pen.h"

namespace art {

namespace {

// Colours a leaf by the light that it gets. Green becomes yellowish in the sun and bluish in the shade; other
// colours only become lighter or darker.
Colour inLight(Colour c, double light)
{
    const bool green = c.g > c.r;
    if (light > 0) return c.mixed(colour(green ? "#eef77e" : "#fff6d8").faded(c.a), light * 0.55);
    // A negative `light` becomes an amount of shade: −0.5 mixes a green halfway to its dark,
    // bluish version and passes 0.7 to `inShade` for other colours.
    return green ? c.mixed({c.r * 0.3, c.g * 0.55, c.b * 0.5 + 0.1, c.a}, -light) : inShade(c, -light * 1.4);
}

// A stalk from the base to the tip, curved upwards.
struct Stalk {
    Point base, tip;
    double bend;

    Point at(double t) const
    {
        // The factor 4t(1 − t) is 0 at both ends and 1 in the middle. With a bend of 0.2, a stalk
        // that spans 100 pixels sideways rises 20 above its straight line there, while an upright
        // one stays straight.
        const double arch = bend * std::abs(tip.x - base.x) * 4 * t * (1 - t);
        return {std::lerp(base.x, tip.x, t), std::lerp(base.y, tip.y, t) - arch};
    }
    // A point at part `t` of the stalk, `out` pixels to the side and `on` pixels further along.
    Point beside(double t, double out, double on = 0) const
    {
        // Two points close by give the direction. At the ends one of them lies just outside 0 to
        // 1, where `at` simply continues the curve.
        const Point p = at(t), a = at(t - 0.01), b = at(t + 0.01);
        // The lower limit keeps the divisions valid when base and tip coincide.
        const double length = std::max(std::hypot(b.x - a.x, b.y - a.y), 1e-9);
        const double x = (b.x - a.x) / length, y = (b.y - a.y) / length;
        return {p.x - y * out + x * on, p.y + x * out + y * on};
    }
    std::vector<Point> line() const { return {at(0), at(0.3), at(0.6), at(0.85)}; }
};

// Points 0 to 8 run along one side from base to tip, and 9 to 15 return along the other. The sine
// closes the leaf at both ends and gives it the full `width` halfway.
void leafPath(Canvas& canvas, const Stalk& stalk, double width)
{
    constexpr int kSteps = 8;
    std::vector<Point> points;
    for (int i = 0; i < 2 * kSteps; ++i) {
        const double t = double(i <= kSteps ? i : 2 * kSteps - i) / kSteps;
        points.push_back(
            stalk.beside(t, std::pow(std::abs(std::sin(M_PI * t)), 0.8) * width / (i < kSteps ? 2 : -2)));
    }
    canvas.polygon(points);
}

// The first point is the base that the stalks share and each further one is a tip, so a shape with
// fewer than two points yields none.
std::vector<Stalk> stalksOf(const Pen& pen)
{
    const auto points = pen.at(pen.shape.points);
    std::vector<Stalk> stalks;
    for (size_t i = 1; i < points.size(); ++i)
        stalks.push_back({points[0], points[i], pen.number("bend", 0.2)});
    return stalks;
}

struct Tuft {
    Stalk stalk;
    double light;
};

// Tufts of leaves, evenly spread over an ellipse. They point outwards and slightly downwards. The darkest
// come first.
std::vector<Tuft> tuftsOf(Point middle, double rx, double ry, double size, uint32_t seed)
{
    constexpr double kGoldenAngle = 2.39996;
    std::minstd_rand chance(seed);
    auto shake = [&] { return double(chance() % 200) / 100 - 1; };
    // The number grows with the area: radii of 20 and a size of 9 give 54 tufts. Small crowns
    // still get 12.
    const int count = std::max(12, int(11 * rx * ry / (size * size)));
    std::vector<Tuft> tufts;
    for (int i = 0; i < count; ++i) {
        // The square root gives equal areas equal numbers of tufts. `out` stays below 1, so the
        // root in `light` never gets a negative number.
        const double out = std::sqrt((i + 0.5) / count), angle = i * kGoldenAngle + shake() * 0.15;
        const double x = out * std::cos(angle), y = out * std::sin(angle);
        const double way = std::atan2(y + 0.55, x + 0.15) + shake() * 0.5;
        const Point p = {middle.x + x * (rx - size * 0.3), middle.y + y * (ry - size * 0.3)};
        const Point half = {std::cos(way) * size / 2, std::sin(way) * size / 2};
        // The sun is at the upper left and the crown bulges towards the viewer. Before shaking,
        // the middle gets 0.25, the upper left edge about 0.56 and the lower right edge about
        // −0.84.
        const double light = -0.38 * x - 0.62 * y + 0.45 * std::sqrt(1 - out * out) - 0.2 + shake() * 0.13;
        tufts.push_back({{{p.x - half.x, p.y - half.y}, {p.x + half.x, p.y + half.y}, 0}, light});
    }
    std::ranges::sort(tufts, {}, &Tuft::light);
    return tufts;
}

void crownAt(const Pen& pen, const Shape::At& where)
{
    const Colour colour = pen.colour();
    const double radius = pen.shape.number(0, 20), rx = pen.length(radius),
                 ry = pen.length(pen.shape.number(1, radius));
    const double size = pen.length(pen.number("leaf", where.ground ? 4 : 9)),
                 width = size * pen.number("wide", 0.68);
    // The seed comes from the position, so a crown looks the same each time it is drawn, while its
    // neighbours usually differ. A crown at 10, 20 gets 651.
    const auto tufts =
        tuftsOf(pen.at(where), rx, ry, size, uint32_t(std::abs(where.x * 31 + where.y * 17)) + 1);
    // This dark ellipse lies behind the tufts and fills the gaps between them.
    pen.canvas.ellipse(pen.at(where), rx - size * 0.3, ry - size * 0.3);
    if (pen.paints(inLight(colour, -0.5))) pen.canvas.fillDown(colour, inLight(colour, -0.9));
    for (const Tuft& tuft : tufts) {
        leafPath(pen.canvas, tuft.stalk, width);
        if (!pen.paints(inLight(colour, -0.5))) continue;
        // The outline goes first, so that the fill covers its inner half. The limit of −1 keeps
        // the mixing amount in `inLight` from exceeding 1.
        pen.canvas.stroke(inLight(colour, std::max(-1.0, tuft.light - 0.6)).faded(0.55), size * 0.11);
        pen.canvas.fill(inLight(colour, tuft.light));
    }
}

}  // namespace

void drawCrown(const Pen& pen)
{
    for (const auto& point : pen.shape.points) crownAt(pen, point);
}

void drawLeaves(const Pen& pen)
{
    const Colour colour = pen.colour();
    const double width = pen.length(pen.shape.number(0, 12));
    for (const Stalk& stalk : stalksOf(pen)) {
        leafPath(pen.canvas, stalk, width);
        if (!pen.paints(colour)) continue;
        pen.canvas.fillDown(inLight(colour, 0.45), inLight(colour, -0.25));
        pen.contour(colour);
        pen.canvas.curve(stalk.line(), false);
        pen.canvas.stroke(inLight(colour, 1).faded(0.7), width * 0.09);
    }
}

void drawFronds(const Pen& pen)
{
    const Colour colour = pen.colour();
    const double width = pen.length(pen.shape.number(0, 12)), start = pen.number("from", 0.15);
    const int pairs = int(pen.number("pairs", 7));
    for (const Stalk& stalk : stalksOf(pen)) {
        pen.canvas.curve(stalk.line(), false);
        pen.line(pen.colour("stalk", pen.shape.colour), width * 0.13);
        // Counts down from the tip, so that leaflets nearer the base overlap those further on.
        // With 7 pairs the last sits at part 6/7, short of the tip; with 0 pairs the loop doesn't
        // run and nothing is divided by zero.
        for (int i = 2 * pairs; i-- > 0;) {
            const double part = double(i / 2) / pairs, t = std::lerp(start, 1.0, part);
            const double out = width / (i % 2 ? 2 : -2) * (1 - 0.75 * part * part);
            leafPath(pen.canvas, {stalk.at(t), stalk.beside(t, out, width * 0.55), 0},
                     width * pen.number("wide", 0.3));
            if (!pen.paints(colour)) continue;
            pen.contour(colour.faded(0.6));
            // Odd leaflets, on one side of the stalk, are darker than even ones, and both get
            // lighter towards the tip.
            pen.canvas.fill(inLight(colour, part * 0.5 + (i % 2 ? -0.25 : 0.15)));
        }
    }
}

}  // namespace art
