#include <algorithm>
#include <cmath>
#include <random>

#include "Drawing.h"
#include "Widgets.h"

// What stands and lies in the town. Ground points count from the top corner of the footprint.
namespace art {

namespace {

Point groundOf(const Line& line)
{
    return {line.rows * 22.0 + kTileMargin, line.height - (line.columns + line.rows) * 11.0 - kTileMargin};
}

Style styleOf(const Line& line)
{
    Style style;
    style.edge = line.number("edge", 0.55) * line.number("zoom", 1);
    style.tinted = true;
    for (const auto& [key, value] : line.options)
        if (key.size() == 1) style.colours[key] = value;
    return style;
}

Point onGround(Point top, double column, double row, double up = 0)
{
    return {top.x + (column - row) * 22, top.y + (column + row) * 11 - up};
}

void rhombus(Canvas& canvas, Point top, double column, double row, double w, double h, double rounding)
{
    canvas.polygon({onGround(top, column, row), onGround(top, column + w, row),
                    onGround(top, column + w, row + h), onGround(top, column, row + h)},
                   rounding);
}

void dry(Canvas& canvas)
{
    canvas.tint([](Colour c) { return c.grey().mixed(colour("bark+"), 0.55).mixed(c, 0.18).faded(c.a); });
}

}  // namespace

// object DRAWING [noshade] [zoom=1]: a drawing on ground points, with the shadow that it casts on its tiles.
RECIPE(object)
{
    Sheet sheet;
    sheet.ground = groundOf(line);
    sheet.zoom = line.number("zoom", 1);
    Style style = styleOf(line);
    const Point top = sheet.ground;
    if (!line.has("noshade"))
        style.shadowsWithin = {top, onGround(top, line.columns + 0.05, 0),
                               onGround(top, line.columns + 0.05, line.rows), onGround(top, 0, line.rows)};
    draw(canvas, line.word(0), sheet, style);
}

// plants DRAWING [beds=3] [each=3] [size=22] [withered]: the same plant in beds that follow the furrows.
RECIPE(plants)
{
    constexpr double kBorder = 0.14;
    const int beds = int(line.number("beds", 3)), each = int(line.number("each", 3));
    std::minstd_rand chance(3);
    Style style = styleOf(line);
    style.edge = 0.35;
    for (int i = 0; i < beds * each; ++i) {
        const double shake = double(chance() % 100) / 100 - 0.5,
                     size = line.number("size", 22) * (1 + 0.14 * shake);
        const Point foot =
            onGround(groundOf(line), std::lerp(kBorder, line.columns - kBorder, (i / each + 0.5) / beds),
                     std::lerp(kBorder, line.rows - kBorder, (i % each + 0.5) / each), 1);
        canvas.ellipse({foot.x + 1, foot.y}, size * 0.24, size * 0.1);
        canvas.fill(colour("black/22"));
        draw(canvas, line.word(0),
             sheetIn({foot.x - size / 2 + shake, foot.y + 1 - size, size, size}, line.word(0)), style);
    }
    if (line.has("withered")) dry(canvas);
}

// tree DRAWING size=…: one flat drawing that stands in the middle of its tiles.
RECIPE(tree)
{
    const Point foot = onGround(groundOf(line), line.columns / 2.0, line.rows / 2.0);
    const double size = line.number("size", 64), reach = size * line.number("reach", 0.3);
    canvas.ellipse({foot.x + reach * 0.25, foot.y + 1}, reach, reach * 0.45);
    canvas.shadow(2, 0, colour("#1c3a40/32"));
    draw(canvas, line.word(0),
         sheetIn({foot.x - size / 2, foot.y + size * 0.05 - size, size, size}, line.word(0)), styleOf(line));
}

// floor COLOUR [pattern=slabs|cobbles|planks|sand|flowers] [shape=1…20]: a piece of ground, as many tiles on
// each side as its size says. The shape says which neighbours it joins: their sides get no border.
RECIPE(floor)
{
    const Colour c = colour(line.word(0, "sand"));
    const std::string pattern = line.text("pattern", "slabs");
    const int side = line.columns;
    const Point top = groundOf(line);
    // Edges by shape: bits 1 up-right (row − 1), 2 up-left (column − 1), 4 down-right (column + 1), 8
    // down-left (row + 1).
    static const int kJoined[] = {0, 0, 1, 9, 5, 3, 5, 3, 7, 7, 7, 7, 15, 15, 15, 15, 15, 15, 15, 15, 15};
    const int joined = kJoined[std::clamp(int(line.number("shape", 0)), 0, 20)];
    const double in = line.has("full") ? 0 : 0.07;
    const double up = joined & 1 ? -0.02 : in, left = joined & 2 ? -0.02 : in,
                 right = side - (joined & 4 ? -0.02 : in), down = side - (joined & 8 ? -0.02 : in);
    rhombus(canvas, top, left, up, right - left, down - up, joined == 15 || line.has("full") ? 0 : 3);
    canvas.fillDown(c.lighter(0.16), c);

    auto stroke = [&](Point a, Point b, Colour ink, double width) {
        cairo_new_path(canvas.cr());
        cairo_move_to(canvas.cr(), a.x, a.y);
        cairo_line_to(canvas.cr(), b.x, b.y);
        canvas.stroke(ink, width);
    };
    auto pave = [&](int column, int row) {
        auto at = [&](double x, double y) { return onGround(top, column + x, row + y); };
        const int strips = pattern == "planks" ? 4 : 2;
        for (int i = 1; i < strips && (pattern == "slabs" || pattern == "planks"); ++i) {
            const double t = double(i) / strips;
            stroke(at(t, 0), at(t, 1), c.darker(0.3).faded(0.6), 1.2);
            if (pattern == "slabs") stroke(at(0, t), at(1, t), c.darker(0.3).faded(0.6), 1.2);
        }
        std::mt19937 chance(5);
        for (int i = 0; i < 9 && pattern != "slabs" && pattern != "planks"; ++i) {
            const Point p = at(0.17 + 0.33 * (i % 3) + (chance() % 9) / 100.0,
                               0.17 + 0.33 * (i / 3) + (chance() % 9) / 100.0);
            if (pattern == "cobbles") {
                canvas.ellipse(p, 6, 3.2);
                canvas.fillDown(c.lighter(0.35), c.darker(0.04));
                canvas.stroke(c.darker(0.3).faded(0.5), 0.9);
            } else if (i % 2 == 0) {
                canvas.ellipse(p, 1.4, 1);
                canvas.fill(pattern == "flowers" ? colour(i % 4 ? "pink" : "yellow") : c.darker(0.15));
            }
        }
    };
    canvas.clipped([&] {
        for (int tile = 0; tile < side * side; ++tile) pave(tile % side, tile / side);
    });

    const Colour edge = c.darker(0.42);
    if (joined == 15 || line.has("full")) return;
    if (!(joined & 1)) stroke(onGround(top, left, up), onGround(top, right, up), edge, 1.7);
    if (!(joined & 2)) stroke(onGround(top, left, up), onGround(top, left, down), edge, 1.7);
    if (!(joined & 4)) stroke(onGround(top, right, up), onGround(top, right, down), edge, 1.7);
    if (!(joined & 8)) stroke(onGround(top, left, down), onGround(top, right, down), edge, 1.7);
}

// floating DRAWING: a thing in the sky, as large as its picture.
RECIPE(floating) { draw(canvas, line.word(0), sheetIn(canvas.box().grown(-7), line.word(0)), styleOf(line)); }

// shadow: what a thing in the air throws on the ground.
RECIPE(shadow)
{
    canvas.ellipse(canvas.box().middle(), line.width * 0.46, line.height * 0.44);
    canvas.fill(colour("black/32"));
}

}  // namespace art
