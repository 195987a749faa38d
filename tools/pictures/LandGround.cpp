// The flat parts of the land: meadow, water, paths and fields.
#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "Land.h"

namespace art::land {

namespace {

// A smooth line through the points, with about two points per tile. Interpolates z too.
std::vector<Shape::At> smoothed(const std::vector<Shape::At>& points, bool closed)
{
    const int count = int(points.size());
    // An open line repeats its first and last point where a neighbour is missing; a closed one
    // wraps around. With 4 points, at(-1) is point 0 when open and point 3 when closed.
    auto at = [&](int i) { return points[closed ? (i + count) % count : std::clamp(i, 0, count - 1)]; };
    std::vector<Shape::At> line;
    for (int i = 0; i < (closed ? count : count - 1); ++i) {
        const auto a = at(i - 1), b = at(i), c = at(i + 1), d = at(i + 2);
        // A section of 3 tiles gets 2 + 6 = 8 steps. The step at t = 1 is left out because the
        // next section starts there, so an open line stops just short of its last point.
        const int steps = 2 + int(2 * std::hypot(c.x - b.x, c.y - b.y));
        for (int step = 0; step < steps; ++step) {
            const double t = double(step) / steps;
            // A Catmull-Rom spline: t = 0 gives b, t near 1 comes close to c, and a and d only
            // bend the way between them.
            auto mix = [&](double Shape::At::*v) {
                return b.*v + t / 2 *
                                  (c.*v - a.*v +
                                   t * (2 * a.*v - 5 * b.*v + 4 * c.*v - d.*v +
                                        t * (3 * (b.*v - c.*v) + d.*v - a.*v)));
            };
            line.push_back({mix(&Shape::At::x), mix(&Shape::At::y), mix(&Shape::At::z), true});
        }
    }
    return line;
}

Point roughened(Point tile, double by)
{
    // The second sample is taken 40,9 away, so that x and y do not shift together.
    return tile + Point{noise(tile * 0.6), noise(tile * 0.6 + Point{40, 9})} * by;
}

// The outline of a winding band: along one side and back along the other.
std::vector<Point> band(const Shape& shape, double roughness)
{
    const auto line = smoothed(shape.points, false);
    std::vector<Point> left, right;
    for (size_t i = 0; i + 1 < line.size(); ++i) {
        const Point middle = tileOf(line[i]), way = tileOf(line[i + 1]) - middle;
        // The direction turned by a quarter and scaled to half the width z. With way 0.5,0 and z =
        // 2 the factor is 2 / 2 / 0.5 = 2, and across is 0,1.
        const Point across = Point{-way.y, way.x} * (line[i].z / 2 / std::hypot(way.x, way.y));
        left.push_back(roughened(middle + across, roughness));
        right.push_back(roughened(middle - across, roughness));
    }
    // The right side is added backwards, so the outline goes round the band instead of jumping
    // back to its start.
    left.insert(left.end(), right.rbegin(), right.rend());
    return left;
}

struct Crop {
    const char *ground, *plant, *light;
    // Only rowGap and gap are in tiles; drawRow uses radius for line widths and height for the
    // length of a stalk, both in layout units.
    double rowGap, gap, radius, height;  // distances in tiles; a plant without a height is round
};
const std::map<std::string, Crop> kCrops = {
    {"wheat", {"#cf9a35", "#efbd45", "#ffe488", 0.34, 0.11, 1.1, 8}},
    {"lavender", {"#8f9a58", "#8d68cf", "#c1a4f2", 0.66, 0.1, 1.7, 5}},
    {"greens", {"#a3714a", "#4fa346", "#a5dc62", 0.6, 0.42, 4, 0}},
    {"pumpkins", {"#8b7a40", "#ec8428", "#ffbd5c", 0.75, 0.66, 3.8, 0}},
    {"ploughed", {"#a8744b", "#6fb548", "#b4dc4e", 0.55, 0.36, 2, 0}},
};

void drawRow(Canvas& canvas, Point from, double length, const Crop& crop, const Season& season)
{
    auto tone = [&](const char* name) { return colour(name).mixed(season.grass, season.snow ? 0.85 : 0.06); };
    canvas.curve({seen(from) + Point{1, 1}, seen(from + Point{length, 0}) + Point{1, 1}}, false);
    canvas.stroke(season.snow ? season.shady : tone(crop.ground).darker(0.26), 3 + crop.radius);
    if (season.snow) return;
    // Each call starts a new Chance from the same point and uses it in the same order, so the
    // three passes below hit the same plants. `stalk` is the part of the plant's height at which
    // the stroke begins.
    auto plants = [&](Point shift, double stalk, double width, Colour c) {
        Chance chance(from);
        cairo_new_path(canvas.cr());
        for (double at = 0; at <= length; at += crop.gap) {
            const Point foot = chance.around(seen(from + Point{at, 0}), 1.2, 1) + shift;
            const Point way = {crop.height * chance.between(-0.1, 0.25),
                               -crop.height * chance.between(0.7, 1.1)};
            addLine(canvas, foot + way * stalk, foot + way + Point{0.1, 0});
        }
        canvas.stroke(c, width);
    };
    // From dark and wide to light and narrow, so each pass leaves a rim of the one before. For
    // greens, with radius 4, the widths are 8.9, 7.2 and 4.2.
    plants({0.3, -0.6}, 0, crop.radius * 2 + 0.9, tone(crop.plant).darker(0.3));
    plants({0, -1}, 0.2, crop.radius * 1.8, tone(crop.plant));
    plants(Point{-0.2, -0.25} * crop.radius + Point{0, -1}, 0.7, crop.radius * 1.05, tone(crop.light));
}

void drawFall(Canvas& canvas, Point from, Point to, const Season& season)
{
    const Point drop = {0, kCliffDepth + 4};
    Chance chance(from);
    canvas.polygon({from, to, to + drop, from + drop}, 2);
    canvas.fillDown(season.water, season.water.lighter(0.6));
    for (int i = 0; i < 26; ++i) {
        const Point top = along(from, to, chance.between(0.03, 0.97)) + drop * chance.between(0, 0.6);
        canvas.curve({top, top + drop * chance.between(0.15, 0.4)}, false);
        canvas.stroke(colour(i % 3 ? "white/60" : "blue/50"), chance.between(0.8, 2));
    }
    for (int i = 0; i < 40; ++i) {
        const double radius = chance.between(2, 5.5);
        canvas.ellipse(chance.around(along(from, to, i / 39.0) + drop, 5, 5), radius * 1.3, radius);
        canvas.fillDown(colour("white"), colour("sky+"));
    }
}

}  // namespace

void Land::trace(const Outline& outline, double down)
{
    // The path stays current afterwards, and callers stroke and fill it several times without
    // tracing it again. `down` is in layout units, not tiles.
    cairo_new_path(canvas_.cr());
    for (Point tile : outline) cairo_line_to(canvas_.cr(), seen(tile).x, seen(tile).y + down);
    cairo_close_path(canvas_.cr());
}

// Draws a line that lies on the ground, so it looks half as high as wide.
void Land::strokeOnGround(Colour c, double tiles)
{
    cairo_save(canvas_.cr());
    // Cairo has already stored the points of the path, so this scale flattens only the pen. A
    // width of 0.4 tiles becomes 12.4 units across and 6.2 high.
    cairo_scale(canvas_.cr(), 1, 0.5);
    canvas_.stroke(c, tiles * 31);
    cairo_restore(canvas_.cr());
}

void Land::paintLevel()
{
    paintMeadow();
    paintTufts();
    // The multimap goes through the layers in the order of the enum, and within a layer in order
    // of insertion. So the verges of all paths lie under every path and crossings stay open, while
    // water covers both.
    for (const auto& [layer, paint] : flat_) paint();
}

void Land::paintMeadow()
{
    constexpr double kCell = 4;  // size of a painted cell in layout units; enlarging the cells smooths them
    double left, top, right, bottom;
    cairo_clip_extents(canvas_.cr(), &left, &top, &right, &bottom);
    // Snapped to multiples of kCell, so a place falls into the same cell whichever part is
    // visible. With left = -101 this gives (-26 - 2) * 4 = -112.
    const Point corner = Point{std::floor(left / kCell) - 2, std::floor(top / kCell) - 2} * kCell;
    const auto cells = canvasOfDensity(int((right - left) / kCell) + 6, int((bottom - top) / kCell) + 6, 1);
    cells->roundBox(cells->box(), 0);
    cells->fill(kInk);
    // The running count gives each cell's position, which relies on tint going through the pixels
    // row by row.
    int cell = 0;
    cells->tint([&](Colour) {
        const Point at = corner + Point{double(cell % cells->width()), double(cell / cells->width())} * kCell;
        const Point p = {at.x / 170 + at.y / 300, at.y / 80 - at.x / 500};
        const double light = noise(p) * 0.7 + noise(p * 2.7) * 0.35 + noise(p * 9) * 0.14;
        ++cell;
        return season_.grass.mixed(light > 0 ? season_.sunny : season_.shady,
                                   std::min(1.0, std::abs(light) * 1.3));
    });
    canvas_.place(*cells, corner.x, corner.y, kCell);
}

void Land::paintTufts()
{
    Chance chance(1);
    for (int i = 0; i < 30000; ++i) {
        // Both numbers are drawn before anything is skipped, and the seed is fixed, so a tuft
        // keeps its place in every view.
        const Point foot = {chance.between(-1600, 1600), chance.between(-800, 1700)};
        if (!isSeen(foot, kCliffDepth + 8) || noise(foot * 0.02) < -0.2) continue;
        cairo_new_path(canvas_.cr());
        if (i % 7 == 0) {
            for (Point bloom : {Point{0, 0}, {5, 2}, {-2, 4}}) addDisc(canvas_, foot + bloom, 1.1);
            canvas_.fill(season_.flowers[size_t(i) % season_.flowers.size()]);
            continue;
        }
        for (double lean : {-1.0, 0.0, 1.0})
            addLine(canvas_, foot + Point{lean, 0}, foot + Point{lean * 2.6, -4 + std::abs(lean)});
        canvas_.stroke(i % 3 ? season_.shady.darker(0.08).faded(0.7) : season_.sunny.lighter(0.15), 0.9);
    }
}

void Land::paintCliffs()
{
    // The cliffs run from tile 0,0 along both axes, 12 * 8 = 96 tiles each, on the border that
    // isLow tests.
    for (Point way : {Point{8, 0}, Point{0, 8}})
        for (int piece = 0; piece < 12; ++piece) {
            const Point from = seen(way * piece), to = seen(way * (piece + 1));
            if (!isSeen(from, 250)) continue;
            Chance chance(from);
            drawTurf(canvas_, from, to, season_.grass, season_.soil);
            drawRockFace(canvas_, from, to, season_, chance);
        }
}

void Land::river(const Shape& shape) { addWater(band(shape, 0.3), 0.3); }

void Land::lake(const Shape& shape)
{
    Outline outline;
    for (const auto& at : smoothed(shape.points, true)) outline.push_back(roughened(tileOf(at), 0.35));
    addWater(outline, shape.number(0, 0.3));
}

void Land::addWater(const Outline& outline, double beach)
{
    Chance chance(outline.front());
    for (Point shore : outline) {
        const bool stone = chance.happens(0.45) || beach > 1;
        if (chance.happens(beach > 1 ? 0.04 : 0.16) && isFree(shore))
            addPlant(stone ? "boulder" : "reeds", shore, stone ? chance.between(5, 11) : 15);
    }
    // This has to follow the loop: once the water is taken, isFree would refuse its own shore.
    take(outline, beach + 0.3);
    // The lambda keeps its own copy of the outline, because it runs in paintLevel, when the
    // caller's outline is gone.
    flat_.emplace(Layer::Water, [=, this] { paintWater(outline, beach); });
}

void Land::paintWater(const Outline& outline, double beach)
{
    const bool sea = beach > 1;
    trace(outline);
    // Half of each stroke lies inside the outline and is covered by the fill below, so a beach of
    // 0.3 needs a width of 0.6.
    strokeOnGround(sea ? season_.sand.faded(0.45) : season_.shady.faded(0.5), 2 * beach + 0.7);
    strokeOnGround(season_.sand, 2 * beach);
    if (sea) strokeOnGround(season_.sand.darker(0.1), 0.9);
    canvas_.fill(season_.soil);
    canvas_.clipped([&] {
        trace(outline, sea ? 0 : 3.5);  // the water of a river is lower than its far bank
        canvas_.fill(season_.water.mixed(colour("navy"), sea ? 0.3 : 0.14));
        canvas_.clipped([&] {
            if (sea)
                strokeOnGround(season_.water.faded(0.6), 26), strokeOnGround(season_.water.lighter(0.1), 15);
            const Colour shallow = season_.water.mixed(colour("#c8fff0"), 0.7);
            // The strokes overlap at the edge, so the water looks shallowest there. In a river
            // they reach 0.225, 0.45 and 0.72 tiles inwards.
            for (double width : {0.5, 1.0, 1.6})
                strokeOnGround(shallow.faded(0.26), width * (sea ? 4.5 : 0.9));
            if (sea) strokeOnGround(colour("white/30"), 1.3);
            strokeOnGround(colour("white/80"), sea ? 0.45 : 0.12);
            paintRipples(outline);
        });
    });
}

void Land::paintRipples(const Outline& outline)
{
    Chance chance(outline.front());
    for (int i = 0; i < 9000; ++i) {
        const Point at = {chance.between(-1600, 1600), chance.between(-800, 1700)};
        const double half = chance.between(3, 9);
        if (!isSeen(at, kCliffDepth + 10)) continue;
        canvas_.curve({at - Point{half, 0}, at + Point{0, season_.snow ? 0 : 1.3}, at + Point{half, 0}},
                      false);
        canvas_.stroke(colour(i % 3 ? "white/50" : "navy/18"), 1.1);
    }
}

void Land::fall(const Shape& shape)
{
    const Point middle = tileOf(shape.points[0]);
    // With x exactly 0 the fall is on the cliff that runs in y and spreads that way, otherwise in
    // x. At 0,6 with width 2 it goes from 0,5 to 0,7.
    const Point half = (middle.x == 0 ? Point{0, 0.5} : Point{0.5, 0}) * shape.number(0, 2);
    const Point from = seen(middle - half) + Point{0, -2}, to = seen(middle + half) + Point{0, -2};
    things_.push_back({seen(middle), 0, [=, this] { drawFall(canvas_, from, to, season_); }});
}

void Land::path(const Shape& shape)
{
    const Outline outline = band(shape, 0.12);
    take(outline, 0.4);
    flat_.emplace(Layer::Verges, [=, this] {
        trace(outline);
        strokeOnGround(season_.sand.mixed(season_.shady, 0.6).faded(0.6), 0.4);
        strokeOnGround(season_.sand.darker(0.12), 0.12);
    });
    flat_.emplace(Layer::Paths, [=, this] {
        trace(outline);
        canvas_.fill(season_.sand);
        canvas_.clipped([&] {
            Chance chance(outline.front());
            for (Point edge : outline) {
                canvas_.ellipse(chance.around(seen(edge), 16, 8), chance.between(1, 2.4), 1);
                canvas_.fill(chance.happens(0.5) ? season_.soil.faded(0.4) : season_.sand.lighter(0.6));
            }
        });
    });
}

void Land::field(const Shape& shape)
{
    if (!kCrops.contains(shape.colour)) throw std::runtime_error(shape.place + ": no such crop");
    // The second point is the size of the field, not its far corner; at() throws when the plan
    // leaves it out.
    addField(tileOf(shape.points[0]), tileOf(shape.points.at(1)), shape.colour);
}

void Land::addField(Point corner, Point size, const std::string& name)
{
    // The ground is taken even when the field is out of view, so that wild plants near the edge of
    // the picture keep off it.
    takeBox(corner, size);
    if (!isSeen(seen(corner + size * 0.5), 11 * (size.x + size.y) + kCliffDepth)) return;
    flat_.emplace(Layer::Fields, [=, this] {
        const Crop& crop = kCrops.at(name);
        canvas_.polygon({seen(corner), seen(corner + Point{size.x, 0}), seen(corner + size),
                         seen(corner + Point{0, size.y})},
                        12);
        strokeOnGround(season_.shady.faded(0.6), 0.4);
        canvas_.fill(season_.snow ? season_.sunny : colour(crop.ground));
        for (double row = 0.4; row < size.y - 0.15; row += crop.rowGap)
            drawRow(canvas_, corner + Point{0.35, row}, size.x - 0.6, crop, season_);
    });
}

}  // namespace art::land
