#include <algorithm>
#include <cmath>
#include <random>

#include "Drawing.h"
#include "Widgets.h"

// The ground of the town and the cliff below it.
namespace art {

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
            const Point p = {top.x - 8 + chance() % 16, 7.0 + chance() % 8};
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

}  // namespace art
