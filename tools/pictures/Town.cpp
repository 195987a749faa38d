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
    style.edge = line.number("edge", 1.5);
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

// The soft shade that binds a thing to the grass.
void shade(Canvas& canvas, const Line& line)
{
    const Point top = groundOf(line);
    const double in = 0.12;
    rhombus(canvas, top, in, in, line.columns - 2 * in, line.rows - 2 * in, 8);
    canvas.shadow(4, 1, colour("pine--/45"));
}

void dry(Canvas& canvas)
{
    canvas.tint([](Colour c) { return c.grey().mixed(colour("bark+"), 0.55).mixed(c, 0.18).faded(c.a); });
}

}  // namespace

// object DRAWING [noshade] [withered]: a drawing on ground points.
RECIPE(object)
{
    if (!line.has("noshade")) shade(canvas, line);
    Sheet sheet;
    sheet.ground = groundOf(line);
    sheet.zoom = line.number("zoom", 1);
    draw(canvas, line.word(0), sheet, styleOf(line));
    if (line.has("withered")) dry(canvas);
}

// plants DRAWING [side=3] [size=34] [withered]: the same plant all over the tiles, from the back to the
// front.
RECIPE(plants)
{
    const Point top = groundOf(line);
    const int side = int(line.number("side", 3));
    const double size = line.number("size", 34);
    std::mt19937 chance(uint32_t(line.width * 31 + line.height));
    const Style style = styleOf(line);
    for (int diagonal = 0; diagonal < 2 * side - 1; ++diagonal)
        for (int row = 0; row < side; ++row) {
            const int column = diagonal - row;
            if (column < 0 || column >= side) continue;
            const double shake = double(chance() % 100) / 100 - 0.5, s = size * (1 + 0.12 * shake);
            const Point foot =
                onGround(top, (column + 0.5) * line.columns / side, (row + 0.5) * line.rows / side);
            canvas.ellipse({foot.x, foot.y + 1}, s * 0.26, s * 0.1);
            canvas.fill(colour("black/25"));
            draw(canvas, line.word(0),
                 sheetIn({foot.x - s / 2 + shake * 2, foot.y + 3 - s, s, s}, line.word(0)), style);
        }
    if (line.has("withered")) dry(canvas);
}

// tree DRAWING size=…: one flat drawing that stands in the middle of its tiles.
RECIPE(tree)
{
    const Point foot = onGround(groundOf(line), line.columns / 2.0, line.rows / 2.0);
    const double size = line.number("size", line.width * 1.05), reach = line.number("reach", 0.32);
    canvas.ellipse({foot.x, foot.y + 1}, size * reach, size * reach * 0.42);
    canvas.shadow(3, 0, colour("pine--/50"));
    draw(canvas, line.word(0),
         sheetIn({foot.x - size / 2, foot.y + size * 0.05 - size, size, size}, line.word(0)), styleOf(line));
    if (line.has("withered")) dry(canvas);
}

// soil: a tilled field that fills its tiles.
RECIPE(soil)
{
    const double w = line.width - 2 * kTileMargin, h = line.height - kTileMargin, deep = 5;
    cairo_translate(canvas.cr(), kTileMargin, kTileMargin);
    auto tile = [&](double in, double down) {
        canvas.polygon({{w / 2, 1 + in / 2 + down},
                        {w - 2 - in, (h - deep) / 2 + down},
                        {w / 2, h - deep - 1 - in / 2 + down},
                        {2 + in, (h - deep) / 2 + down}},
                       7);
    };
    tile(0, deep - 1);
    canvas.fill(colour("bark-"));
    canvas.stroke(colour("bark--/70"), 1.4);
    tile(0, 0);
    canvas.fillDown(colour("soil+"), colour("soil"));
    canvas.clipped([&] {
        for (int i = 0; i < 8; ++i) {  // furrows along the rows
            const double t = (i + 0.5) / 8, x = w / 2 * t, y = (h - deep) / 2 * t;
            cairo_new_path(canvas.cr());
            cairo_move_to(canvas.cr(), w / 2 + x, y + 1);
            cairo_line_to(canvas.cr(), x, (h - deep) / 2 + y + 1);
            canvas.stroke(colour("bark/60"), 2.6);
            cairo_new_path(canvas.cr());
            cairo_move_to(canvas.cr(), w / 2 + x + 2.5, y - 0.5);
            cairo_line_to(canvas.cr(), x + 2.5, (h - deep) / 2 + y - 0.5);
            canvas.stroke(colour("sand/55"), 1.4);
        }
    });
    tile(0, 0);
    canvas.stroke(colour("bark-"), 1.6);
}

// floor COLOUR [pattern=slabs|cobbles|planks|sand|flowers] [shape=1…20]: a piece of ground, as many tiles on
// each side as its size tells. The shape tells which neighbours it joins: their sides get no border.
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

// tiles COLOUR tuft=COLOUR: eight tiles of 44 by 22 side by side, for a map's ground: 1 to 4 plain, 5 to 8
// with something on them. Neighbouring tiles are two shades apart, like a mown lawn.
RECIPE(tiles)
{
    const Colour c = colour(line.word(0, "grass")), tuft = line.colour("tuft", "green");
    std::mt19937 chance(11);
    for (int i = 0; i < 8; ++i) {
        const Point top = {i * 44.0 + 22, 0};
        const Colour ground = i % 2 ? c : c.lighter(0.07);
        // A little larger than the tile, so that no seam shows.
        cairo_save(canvas.cr());
        cairo_rectangle(canvas.cr(), i * 44, 0, 44, 22);
        cairo_clip(canvas.cr());
        canvas.polygon({{top.x, -0.6}, {top.x + 23, 11}, {top.x, 22.6}, {top.x - 23, 11}});
        cairo_set_antialias(canvas.cr(), CAIRO_ANTIALIAS_NONE);
        canvas.fill(ground);
        cairo_set_antialias(canvas.cr(), CAIRO_ANTIALIAS_GOOD);
        for (int k = 0; k < (i < 4 ? 2 : 5); ++k) {
            const Point p = onGround(top, 0.2 + (chance() % 60) / 100.0, 0.2 + (chance() % 60) / 100.0);
            if (i >= 6 && k < 2) {
                canvas.ellipse(p, 1.6, 1.3);
                canvas.fill(line.colour("dot", "white").faded(0.9));
                continue;
            }
            cairo_new_path(canvas.cr());
            for (int blade = -1; blade < 2; ++blade) {
                cairo_move_to(canvas.cr(), p.x, p.y);
                cairo_line_to(canvas.cr(), p.x + blade * 1.8, p.y - 2.6 + std::abs(blade) * 0.8);
            }
            canvas.stroke(tuft.faded(0.65), 1);
        }
        cairo_restore(canvas.cr());
    }
}

namespace {

// The town's lower edge runs down 1 in 2 to its bottom corner; tells how far below the picture's top it lies
// at x.
double townEdge(const std::string& side, double x, double width, double start)
{
    if (side == "l") return start + x / 2;
    if (side == "r") return start + (width - x) / 2;
    return start - std::abs(x - width / 2) / 2;  // c: the bottom corner itself
}

// The path of a wall below the edge, `deep` high.
void cliffFace(Canvas& canvas, const std::string& side, double start, double deep)
{
    cairo_t* cr = canvas.cr();
    const double w = canvas.width();
    cairo_new_path(cr);
    for (double x = 0; x <= w; ++x) cairo_line_to(cr, x, std::max(0.0, townEdge(side, x, w, start)));
    for (double x : {w, w / 2, 0.0}) cairo_line_to(cr, x, townEdge(side, x, w, start) + deep);
    cairo_close_path(cr);
}

}  // namespace

// lip COLOUR wall=COLOUR side=l|r|c: the thickness of the town's ground, right below its edge.
RECIPE(lip)
{
    const std::string side = line.text("side", "l");
    const double start = line.number("start", -4.5);
    const Colour c = colour(line.word(0)), wall = line.colour("wall", "soil").darker(side == "r" ? 0.16 : 0);
    cliffFace(canvas, side, start, 13);
    canvas.fillDown(wall, wall.darker(0.2));
    cliffFace(canvas, side, start, 7);
    canvas.fill(c.darker(side == "r" ? 0.3 : 0.18));
}

// rockwall COLOUR side=l|r|c foot=COLOUR deco=1…3: the rock under the town, with what grows at its foot.
RECIPE(rockwall)
{
    const std::string side = line.text("side", "l");
    const double start = line.number("start", -4), deep = 58, w = line.width;
    const Colour c = colour(line.word(0)).darker(side == "r" ? 0.17 : 0), foot = line.colour("foot", "green");
    const int deco = int(line.number("deco", 1));
    std::mt19937 chance(uint32_t(w * 13) + uint32_t(side[0] * 7 + deco));
    auto below = [&](double x) { return townEdge(side, x, w, start); };
    auto between = [&](double a, double b) { return a + (b - a) * double(chance() % 1000) / 1000; };
    cliffFace(canvas, side, start, deep);
    canvas.fillDown(c.lighter(0.14), c.darker(0.2));
    canvas.clipped([&] {
        for (double band : {0.0, 0.34, 0.68})  // blocks of stone, in courses
            for (double x = -10 + band * 30; x < w; x += between(20, 32)) {
                const double wide = between(17, 26), m = x + wide / 2, y = below(m) + band * deep + 3;
                const double slope = side == "l" || (side == "c" && m < w / 2) ? wide / 4 : -wide / 4;
                canvas.polygon(
                    {{x, y - slope}, {x + wide, y + slope}, {x + wide, y + slope + 16}, {x, y - slope + 16}},
                    5);
                canvas.fillDown(c.lighter(between(0.12, 0.3)), c.darker(0.06));
                canvas.stroke(c.darker(0.34).faded(0.6), 1.1);
            }
        if (side != "c") return;
        cairo_new_path(canvas.cr());  // the half that turns away from the light
        cairo_rectangle(canvas.cr(), w / 2, 0, w / 2, line.height);
        canvas.fill(colour("ink/22"));
    });
    Style fine;
    fine.edge = 0.8;
    if (deco == 2 && side != "c") {  // something hangs down
        for (double x : {w * 0.3, w * 0.62}) {
            canvas.curve({{x, below(x)}, {x + 3, below(x) + 12}, {x - 1, below(x) + 24}}, false);
            canvas.stroke(foot.darker(0.2), 2.4);
            canvas.ellipse({x - 1, below(x) + 25}, 2.6, 2.6);
            canvas.fill(colour("pink"));
        }
    }
    if (deco == 3 && side != "c")
        draw(canvas, "lantern", sheetIn({w * 0.36, below(w * 0.5) + 8, 14, 22}, "lantern"), fine);
    for (double x = 4; x < w; x += between(7, 12)) {  // bushes cover the foot
        const double y = below(x) + deep - between(0, 4), r = between(5, 9);
        canvas.ellipse({x, y}, r, r * 0.72);
        canvas.fillDown(foot.lighter(0.25), foot.darker(0.12));
        canvas.stroke(foot.darker(0.4).faded(0.6), 0.9);
    }
}

// rocks COLOUR foot=COLOUR: a heap that leans on the town's outer corner.
RECIPE(rocks)
{
    const Colour foot = line.colour("foot", "green");
    const double w = line.width, h = line.height;
    Style fine;
    fine.edge = 1, fine.colours = {{"c", line.word(0)}};
    const bool left = line.text("side", "l") == "l";
    auto x = [&](double v) { return left ? v * w : (1 - v) * w; };
    for (auto [px, py, s] :
         {std::tuple{0.72, 0.66, 0.62}, {0.34, 0.84, 0.44}, {0.86, 0.94, 0.5}, {0.56, 0.98, 0.46}})
        draw(canvas, "rock", sheetIn({x(px) - s * h / 2, py * h - s * h, s * h, s * h}, "rock"), fine);
    for (double px : {0.12, 0.28, 0.46, 0.66, 0.84}) {
        canvas.ellipse({x(px), h - 7}, 8, 5.5);
        canvas.fillDown(foot.lighter(0.25), foot.darker(0.12));
        canvas.stroke(foot.darker(0.4).faded(0.6), 0.9);
    }
}

// groundview COLOUR c=COLOUR: a small piece of ground with its cliff, for the shop.
RECIPE(groundview)
{
    Line small = line;
    const double w = line.width, h = line.height;
    const Colour top = colour(line.word(0)), wall = line.colour("c", "soil");
    const Point m = {w / 2, h * 0.42};
    canvas.polygon({{m.x - w * 0.42, m.y},
                    {m.x, m.y + w * 0.21},
                    {m.x, m.y + w * 0.33},
                    {m.x - w * 0.42, m.y + w * 0.12}});
    canvas.fillDown(wall.lighter(0.1), wall.darker(0.2));
    canvas.polygon({{m.x + w * 0.42, m.y},
                    {m.x, m.y + w * 0.21},
                    {m.x, m.y + w * 0.33},
                    {m.x + w * 0.42, m.y + w * 0.12}});
    canvas.fillDown(wall.darker(0.1), wall.darker(0.3));
    for (int column = 0; column < 4; ++column)
        for (int row = 0; row < 4; ++row) {
            const double s = w * 0.105, x = m.x + (column - row) * s,
                         y = m.y - w * 0.21 + (column + row) * s / 2;
            canvas.polygon({{x, y}, {x + s, y + s / 2}, {x, y + s}, {x - s, y + s / 2}});
            canvas.fill((column + row) % 2 ? top : top.lighter(0.14));
            canvas.stroke(top.darker(0.1).faded(0.3), 0.6);
        }
}

// floating DRAWING: a thing in the sky, as large as its picture.
RECIPE(floating) { draw(canvas, line.word(0), sheetIn(canvas.box().grown(-3), line.word(0)), styleOf(line)); }

// shadow: what a thing in the air throws on the ground.
RECIPE(shadow)
{
    canvas.ellipse(canvas.box().middle(), line.width * 0.46, line.height * 0.44);
    canvas.fill(colour("black/32"));
}

}  // namespace art
