#include <algorithm>
#include <cmath>
#include <random>

#include "Drawing.h"
#include "Masonry.h"
#include "Widgets.h"

// Objects and ground in the town. Ground points count from the top corner of the object's footprint.
namespace art {

namespace {

Point groundOf(const Line& line)
{
    return {line.rows * 22.0 + kTileMargin, line.height - (line.columns + line.rows) * 11.0 - kTileMargin};
}

Style styleOf(const Line& line)
{
    Style style;
    style.edge = line.number("edge", kFineEdge) * line.number("zoom", 1);
    style.tinted = true;
    for (const auto& [key, value] : line.options)
        if (key.size() == 1) style.colours[key] = value;
    return style;
}

Point onGround(Point top, double column, double row, double up = 0)
{
    return {top.x + (column - row) * 22, top.y + (column + row) * 11 - up};
}

void pave(Canvas& canvas, const Line& line, Colour colour)
{
    const double side = line.columns * kTileLength;
    auto at = [&](double across, double up) {
        return onGround(groundOf(line), across * line.columns, (side - up) / kTileLength);
    };
    cover(canvas, {side, [&](double) { return side; }, at}, line.text("of"), colour, colour);
    if (line.text("strewn").empty()) return;
    for (int tile = 0; tile < line.columns * line.rows; ++tile) {
        Sheet sheet;
        sheet.ground = onGround(groundOf(line), tile % line.columns, tile / line.columns);
        draw(canvas, line.text("strewn"), sheet, styleOf(line));
    }
}

void dry(Canvas& canvas)
{
    canvas.tint([](Colour c) { return c.grey().mixed(colour("#d1a04f").darker(1 - c.g), 0.6).faded(c.a); });
}

}  // namespace

// object DRAWING [noshade] [zoom=1]: a drawing that uses ground points, with its shadow on its tiles.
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

// plants DRAWING [beds=3] [each=3] [size=22] [withered]: several copies of a plant, in beds along the
// furrows.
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

// floor COLOUR [of=MATERIAL] [strewn=DRAWING] [shape=1…20] [full]: a piece of ground. `shape` says on which
// sides it joins a neighbour; these sides have no border. With "full" there is no border at all.
RECIPE(floor)
{
    enum Side { kUpRight = 1, kUpLeft = 2, kDownRight = 4, kDownLeft = 8, kAll = 15 };
    static const int kJoined[] = {0, 0, 1, 9, 5, 3, 5, 3, 7, 7, 7, 7, 15, 15, 15, 15, 15, 15, 15, 15, 15};
    const int joined = line.has("full") ? kAll : kJoined[std::clamp(int(line.number("shape", 0)), 0, 20)];
    auto inset = [&](Side side) { return joined & side ? -0.02 : 0.07; };
    const double up = inset(kUpRight), left = inset(kUpLeft), right = line.columns - inset(kDownRight),
                 down = line.rows - inset(kDownLeft);
    const Point top = groundOf(line);
    const std::vector<Point> corners = {onGround(top, left, up), onGround(top, right, up),
                                        onGround(top, right, down), onGround(top, left, down)};
    const Colour c = colour(line.word(0, "sand"));
    canvas.polygon(corners);
    canvas.fill(c);
    canvas.clipped([&] { pave(canvas, line, c); });

    const Side sides[] = {kUpRight, kDownRight, kDownLeft, kUpLeft};
    for (size_t i = 0; i < 4; ++i) {
        if (joined & sides[i]) continue;
        canvas.curve({corners[i], corners[(i + 1) % 4]}, false);
        canvas.stroke(colour("stone-"), 2.4);
        canvas.stroke(colour("stone+"), 1.6);
    }
}

// floating DRAWING: an object in the sky, as large as its picture.
RECIPE(floating) { draw(canvas, line.word(0), sheetIn(canvas.box().grown(-7), line.word(0)), styleOf(line)); }

// shadow: the shadow of an object in the sky.
RECIPE(shadow)
{
    canvas.ellipse(canvas.box().middle(), line.width * 0.46, line.height * 0.44);
    canvas.fill(colour("black/32"));
}

}  // namespace art
