#include <algorithm>
#include <cmath>
#include <cstdio>
#include <sstream>

#include "Materials.h"
#include "Widgets.h"

// The buttons and plates around the town: enamel or paper in wooden frames. Their parts match the positions
// where the game writes its numbers.
namespace art {
namespace {

// A piece of wood with a shadow below it.
void rim(Canvas& canvas, Box box, double radius)
{
    canvas.roundBox({box.x, box.y + 2.6, box.w, box.h}, radius);
    canvas.fill(deep(kTimber, 0.7));
    canvas.stroke(deep(kTimber, 0.95), 1.6);
    plank(canvas, box, radius, kTimber.lighter(0.1));
}

void hollow(Canvas& canvas, Box box, Colour c, double radius)
{
    canvas.roundBox(box.grown(1.3), radius + 1.3);
    canvas.fillDown(colour("gold-"), colour("yellow++"));
    canvas.roundBox(box, radius);
    canvas.fillDown(c, c.lighter(0.1));
    innerShadow(canvas, box, radius, 5, deep(c, 0.9).faded(0.5));
    canvas.stroke(deep(kTimber, 0.85), 1.2);
}

void plate(Canvas& canvas, Box box, Colour c, double radius)
{
    rim(canvas, box, radius);
    hollow(canvas, box.grown(-5), c, radius - 4);
}

// A domed disc of enamel, brighter behind its icon.
void enamel(Canvas& canvas, Box disc, Colour c)
{
    constexpr int kGlows = 6;
    const Point m = disc.middle();
    const double r = disc.w / 2;
    hollow(canvas, disc, deep(c, 0.06), r);
    canvas.clipped([&] {
        for (int i = 0; i < kGlows; ++i) {
            const double glow = r * (0.85 - 0.08 * i);
            canvas.ellipse({m.x, m.y + r * 0.05}, glow, glow);
            canvas.fill(colour("cream/10"));
        }
        cairo_new_path(canvas.cr());
        cairo_arc(canvas.cr(), m.x, m.y, r * 0.86, 1.08 * M_PI, 1.38 * M_PI);
        canvas.stroke(colour("white/65"), r * 0.08);
    });
}

void iconWithShadow(Canvas& canvas, const Line& line, Box box)
{
    Canvas icon(canvas.width(), canvas.height()), shadow(canvas.width(), canvas.height());
    drawIcon(icon, line.text("icon"), box, line, std::clamp(box.w * 0.028, 1.0, 2.0));
    shadow.place(icon, 0, 0);
    shadow.tint([](Colour c) { return colour("bark--").faded(c.a); });
    canvas.place(shadow, box.w * 0.02, box.w * 0.05, 1, 0.3);
    canvas.place(icon, 0, 0);
}

// A name on a small board, as wide as the name needs.
void nameBoard(Canvas& canvas, const std::string& name, Box room)
{
    const double size = room.h * 0.74,
                 wide = std::clamp(canvas.textWidth(name, size) + 16, room.w * 0.66, room.w);
    const Box board = {room.middle().x - wide / 2, room.y, wide, room.h};
    plank(canvas, board, room.h * 0.36, deep(kTimber, 0.5));
    canvas.text(name, {board.x + 3, board.y, board.w - 6, board.h}, size, colour("cream+"), deep(kTimber, 1),
                1.1);
}

}  // namespace

// badge COLOUR [icon=…] [text=…]: the round buttons around the town, with a name over their lower edge.
RECIPE(badge)
{
    const bool named = !line.text("text").empty(), pressed = line.state == "P";
    const double w = line.width, h = line.height, size = std::min(w - 2, named ? h * 0.92 : h - 5);
    const Box disc = {(w - size) / 2, pressed ? 3.0 : 1.0, size, size}, face = disc.grown(-size * 0.095);
    const Colour c = colour(line.word(0, "cream"));
    rim(canvas, disc, size / 2);
    enamel(canvas, face, pressed ? deep(c, 0.25) : c);
    for (double side : {-1.0, 1.0})
        stud(canvas, {disc.middle().x + side * size * 0.458, disc.middle().y}, size * 0.022);
    Box icon = face.grown(-size * 0.08);
    if (named) icon.y -= size * 0.04;
    if (!line.text("icon").empty()) iconWithShadow(canvas, line, icon);
    if (named) nameBoard(canvas, line.text("text"), {1, h * 0.745 - 1, w - 2, h * 0.255});
    finishState(canvas, line);
}

// counter COLOUR [icon=…] [icons=…]: the dark pill behind an amount.
RECIPE(counter)
{
    const Box body = {1, 1, line.width - 2.0, line.height - 4.6};
    const double r = line.number("r", line.height * 0.42);
    rim(canvas, body, r);
    hollow(canvas, body.grown(-4.4), deep(colour(line.word(0, "bark")), 0.35), r - 4);
    icons(canvas, line);
    if (!line.text("icon").empty())
        iconWithShadow(canvas, line, {0, 0, line.height - 1.0, line.height - 1.0});
}

// tabkey COLOUR icon=…: a key that stands on the lower edge of the screen.
RECIPE(tabkey)
{
    const double down = line.state == "P" ? 3 : 0;
    plate(canvas, {1, 1 + down, line.width - 2.0, line.height + 24.0}, colour(line.word(0, "sky")), 20);
    iconWithShadow(canvas, line, {9, 9 + down, line.width - 18.0, line.height - 12.0});
}

// levelplate [wide] text=…: picture, experience, level and visitors of a player; `wide` has room for a name
// instead of the experience.
RECIPE(levelplate)
{
    const bool wide = line.has("wide");
    const double w = line.width;
    rim(canvas, {40, -20, (wide ? 276 : w - 1) - 40, 104}, 18);
    if (wide)
        plate(canvas, {60, -20, w - 100, 62}, colour("sand"), 14);
    else
        hollow(canvas, {98, 14, 78, 20}, colour("navy"), 10);
    const Box level = {wide ? 338.0 : 188.0, -20, wide ? 100.0 : w - 190, 66};
    plate(canvas, level, colour("blue"), 14);
    canvas.text("Lv", {level.x + 4, 14, 32, 24}, 20, colour("white"), colour("navy-"), 2);
    hollow(canvas, {110, 51, 159, 25}, colour("cream"), 9);
    canvas.text(line.text("text"), {116, 53, 68, 20}, 16, colour("bark"));
    rim(canvas, {4, -20, 92, 106}, 16);
}

// ecoplate: the groove that the clover bar fills.
RECIPE(ecoplate)
{
    rim(canvas, {-20, 1, line.width + 17.0, 38}, 19);
    hollow(canvas, {-20, 6, 150, 28}, colour("#f2f6e0"), 14);
}

// guide COLOUR … rows="ICON,Y;…": a bubble that explains something in steps. The game writes the steps.
RECIPE(guide)
{
    findRecipe("bubble")(canvas, line);
    std::istringstream rows(line.text("rows"));
    for (std::string row; std::getline(rows, row, ';');) {
        char icon[32];
        double y = 0;
        if (std::sscanf(row.c_str(), "%31[^,],%lf", icon, &y) != 2)
            throw std::runtime_error("rows are icon,y: " + row);
        const double side = line.number("side", 72);
        drawIcon(canvas, icon, {34, y, side, side}, line);
    }
}

}  // namespace art
