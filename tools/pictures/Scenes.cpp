#include <algorithm>
#include <cmath>
#include <random>

#include "Drawing.h"
#include "Widgets.h"

// Wide pictures with light and decorations.
namespace art {

namespace {

void sky(Canvas& canvas, Colour top, Colour bottom)
{
    canvas.roundBox(canvas.box(), 0);
    canvas.fillDown(top, bottom);
}

void put(Canvas& canvas, const char* drawing, double x, double ground, double size,
         std::map<std::string, std::string> colours = {}, double edge = 2.5)
{
    Style style;
    style.edge = edge, style.colours = std::move(colours);
    draw(canvas, drawing, sheetIn({x - size / 2, ground - size, size, size}, drawing), style);
}

void beams(Canvas& canvas, Point m, double radius, int count, Colour c)
{
    for (int i = 0; i < count; ++i) {
        const double a = 2 * M_PI * i / count, wide = M_PI / count * 0.55;
        canvas.polygon({m,
                        {m.x + radius * std::cos(a - wide), m.y + radius * std::sin(a - wide)},
                        {m.x + radius * std::cos(a + wide), m.y + radius * std::sin(a + wide)}});
        canvas.fill(c);
    }
}

// Makes the picture transparent from the middle to its edge.
void fadeOut(Canvas& canvas, double inner)
{
    const double w = canvas.width(), h = canvas.height();
    cairo_pattern_t* p = cairo_pattern_create_radial(w / 2, h / 2, std::min(w, h) / 2 * inner, w / 2, h / 2,
                                                     std::min(w, h) / 2 * 0.98);
    cairo_pattern_add_color_stop_rgba(p, 0, 0, 0, 0, 1);
    cairo_pattern_add_color_stop_rgba(p, 1, 0, 0, 0, 0);
    cairo_set_operator(canvas.cr(), CAIRO_OPERATOR_DEST_IN);
    cairo_set_source(canvas.cr(), p);
    cairo_paint(canvas.cr());
    cairo_set_operator(canvas.cr(), CAIRO_OPERATOR_OVER);
    cairo_pattern_destroy(p);
}

}  // namespace

// rays COLOUR: turning beams. glow COLOUR: a soft light.
RECIPE(rays)
{
    beams(canvas, canvas.box().middle(), line.width * 0.7, 16, colour(line.word(0)));
    fadeOut(canvas, 0.1);
}
RECIPE(glow)
{
    canvas.roundBox(canvas.box(), 0);
    canvas.fill(colour(line.word(0)));
    fadeOut(canvas, 0);
}

RECIPE(confetti)
{
    const Colour c = colour(line.word(0));
    canvas.star(canvas.box().middle(), line.width * 0.46, 4 + line.name[12] % 3, 0.55);
    canvas.fillToy(c);
    canvas.stroke(colour("white/80"), 2);
}

// prize DRAWING: a thing in a wreath of light.
RECIPE(prize)
{
    const Box all = canvas.box();
    beams(canvas, all.middle(), all.w * 0.48, 14, colour("yellow/60"));
    fadeOut(canvas, 0.55);
    canvas.ellipse(all.middle(), all.h * 0.4, all.h * 0.4);
    canvas.fillToy(colour("orange+"));
    canvas.stroke(colour("bark"), 4);
    canvas.ellipse(all.middle(), all.h * 0.36, all.h * 0.36);
    canvas.stroke(colour("white/70"), 3);
    drawIcon(canvas, line.word(0), {all.w / 2 - all.h * 0.27, all.h * 0.23, all.h * 0.54, all.h * 0.54}, line,
             3.5);
}

// frame COLOUR: a border with nothing inside.
RECIPE(frame)
{
    const Colour c = colour(line.word(0, "orange"));
    const double border = line.number("border", 7);
    canvas.roundBox(canvas.box().grown(-border / 2 - 1), line.number("r", line.width * 0.18));
    canvas.stroke(c.darker(0.5), border + 2);
    canvas.stroke(c.lighter(0.1), border - 2);
}

// burst COLOUR text=…: a starry mark on a corner.
RECIPE(burst)
{
    const Colour c = colour(line.word(0, "coral"));
    cairo_save(canvas.cr());
    cairo_translate(canvas.cr(), line.width / 2.0, line.height / 2.0);
    cairo_scale(canvas.cr(), 1, double(line.height) / line.width);
    canvas.star({0, 0}, line.width / 2.0 - 2, 14, 0.86);
    cairo_restore(canvas.cr());
    canvas.fillToy(c);
    canvas.stroke(c.darker(0.5), 2);
    caption(canvas, line, canvas.box().grown(-line.height * 0.14), colour("white"), c.darker(0.6));
}

// dots COLOUR, vdots COLOUR: a horizontal or vertical dotted line.
static void dotted(Canvas& canvas, const Line& line, bool upright)
{
    const double thick = upright ? line.width : line.height, length = upright ? line.height : line.width;
    for (double at = thick / 2; at < length; at += thick * 1.4) {
        canvas.ellipse(upright ? Point{thick / 2, at} : Point{at, thick / 2}, thick * 0.34, thick * 0.34);
        canvas.fill(colour(line.word(0, "white")));
    }
}
RECIPE(dots) { dotted(canvas, line, false); }
RECIPE(vdots) { dotted(canvas, line, true); }

// fade COLOUR [up]: the fading edge of a list, most opaque at the top (with "up" at the bottom).
RECIPE(fade)
{
    const Colour c = colour(line.word(0, "cream"));
    canvas.roundBox(canvas.box(), 0);
    if (line.has("up"))
        canvas.fillDown(c.faded(0), c);
    else
        canvas.fillDown(c, c.faded(0));
}

// seaside frame=N: the view from a platform of the station; the waves move with the frame.
RECIPE(seaside)
{
    const double w = line.width, h = line.height, shift = line.number("frame", 1) * 5;
    sky(canvas, colour("sky"), colour("cream"));
    for (double x : {0.14, 0.5, 0.83}) put(canvas, "cloud", w * x, h * 0.34, h * 0.34, {}, 0);
    canvas.roundBox({0, h * 0.4, w, h * 0.6}, 0);
    canvas.fillDown(colour("blue+"), colour("sky"));
    for (int i = 0; i < 22; ++i) {
        canvas.roundBox({i * w / 22 + (i % 2 ? shift : -shift), h * (0.46 + 0.08 * (i % 3)), 22, 3}, 1.5);
        canvas.fill(colour("white/70"));
    }
}

// rails: two rails on their sleepers.
RECIPE(rails)
{
    const double w = line.width, h = line.height;
    canvas.roundBox({-12, h * 0.76, w + 24, h * 0.24}, 0);
    canvas.fillToy(colour("sand"));
    for (double x = 14; x < w - 20; x += 34) {
        canvas.roundBox({x, h * 0.79, 16, h * 0.18}, 3);
        canvas.fillToy(colour("bark"));
    }
    for (double y : {0.81, 0.9}) {
        canvas.roundBox({-6, h * y, w + 12, 6}, 3);
        canvas.fillToy(colour("slate"));
        canvas.stroke(colour("ink"), 1.4);
    }
}

// levelup: the banner above the number of a new level. The game writes the number.
RECIPE(levelup)
{
    const double w = line.width, h = line.height;
    beams(canvas, {w / 2, h * 0.55}, w * 0.5, 18, colour("yellow/55"));
    fadeOut(canvas, 0.3);
    Line banner = line;
    banner.words = {"Level up!"}, banner.height = int(h * 0.48);
    Canvas ribbon(line.width, banner.height);
    findRecipe("heading")(ribbon, banner);
    canvas.place(ribbon, 0, 0);
}

// heap DRAWING count=N: a pile of one thing.
RECIPE(heap)
{
    const int count = int(line.number("count", 5));
    const double w = line.width, h = line.height, size = h * (count > 12 ? 0.36 : count > 4 ? 0.46 : 0.62);
    std::mt19937 chance(uint32_t(count * 7));
    int placed = 0, base = 1;
    while (base * (base + 1) / 2 < count) ++base;
    for (int row = 0; placed < count; ++row)  // the lowest row is the longest and is drawn in front
        for (int i = 0; i < base - row && placed < count; ++i, ++placed) {
            Style style;
            style.edge = 2;
            const double x = w / 2 + (i - (base - row - 1) / 2.0) *
                                         std::min(size * 0.72, (w - size) / std::max(1, base - 1));
            const double y = h - size - row * (h - size) / std::max(1, base) + double(chance() % 5);
            draw(canvas, line.word(0), sheetIn({x - size / 2, y - 4, size, size}, line.word(0)), style);
        }
}

// still DRAWING…: things side by side on a meadow.
RECIPE(still)
{
    const double w = line.width, h = line.height;
    canvas.roundBox(canvas.box().grown(-2), 16);
    canvas.fillDown(colour("sky"), colour("cream"));
    canvas.clipped([&] {
        canvas.ellipse({w / 2, h * 1.16}, w * 0.8, h * 0.5);
        canvas.fillDown(colour("lime"), colour("green"));
        const double step = w / double(line.words.size());
        for (size_t i = 0; i < line.words.size(); ++i) {
            const double size = h * (i % 2 ? 0.72 : 0.6), x = step * (double(i) + 0.5),
                         foot = h * (i % 2 ? 0.86 : 0.96);
            Style style;
            style.edge = 2;
            if (!line.text("c").empty() && i == 0) style.colours["a"] = line.text("c");
            if (line.words[i] == "gift") style.colours["r"] = line.text("r", "rose");
            draw(canvas, line.words[i], sheetIn({x - size / 2, foot - size, size, size}, line.words[i]),
                 style);
        }
    });
    canvas.roundBox(canvas.box().grown(-2), 16);
    canvas.stroke(colour("bark"), 2.4);
}

}  // namespace art
