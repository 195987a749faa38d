#include <cstdio>
#include <sstream>

#include "Widgets.h"

// The plates at the top of the town, whose parts lie where the game puts its numbers.
namespace art {
namespace {

void plate(Canvas& canvas, Box box, Colour colour, double radius)
{
    canvas.roundBox({box.x, box.y + 3, box.w, box.h}, radius);
    canvas.fill(art::colour("bark-/45"));
    canvas.roundBox(box, radius);
    canvas.fillToy(colour);
    canvas.stroke(colour.darker(0.6), 2.2);
    canvas.roundBox(box.grown(-2.4), radius - 2);
    canvas.stroke(art::colour("white/60"), 1.8);
}

void hollow(Canvas& canvas, Box box, Colour colour, double radius)
{
    canvas.roundBox(box, radius);
    canvas.fillDown(colour.darker(0.25), colour.lighter(0.1));
    canvas.stroke(colour.darker(0.5), 1.6);
}

}  // namespace

// levelplate [wide]: picture, experience, level and visitors of a player; `wide` has room for a name instead
// of the experience.
RECIPE(levelplate)
{
    const bool wide = line.has("wide");
    const double w = line.width;
    plate(canvas, {40, -20, (wide ? 276 : w - 1) - 40, 102}, colour("cream"), 18);
    if (wide)
        plate(canvas, {60, -20, w - 100, 62}, colour("wood+"), 14);
    else
        hollow(canvas, {98, 14, 78, 20}, colour("navy"), 10);
    const Box level = {wide ? 338.0 : 188.0, -20, wide ? 100.0 : w - 190, 66};
    plate(canvas, level, colour("blue"), 14);
    canvas.text("Lv", {level.x + 4, 14, 32, 24}, 20, colour("white"), colour("navy-"), 2);
    hollow(canvas, {110, 51, 159, 25}, colour("sky++"), 7);
    canvas.text("Visitors", {116, 53, 68, 20}, 16, colour("navy"));
    plate(canvas, {6, -20, 88, 102}, colour("orange"), 16);
}

// ecoplate: the groove that the clover bar fills.
RECIPE(ecoplate)
{
    plate(canvas, {-20, 2, line.width + 18.0, 36}, colour("cream"), 18);
    hollow(canvas, {-20, 6, 150, 28}, colour("#f2f6e0"), 14);
}

// guide COLOUR … rows="ICON,Y,FIRST LINE|SECOND LINE;…": a bubble that explains something in steps.
RECIPE(guide)
{
    findRecipe("bubble")(canvas, line);
    std::istringstream rows(line.text("rows"));
    for (std::string row; std::getline(rows, row, ';');) {
        char icon[32], words[96];
        double y = 0;
        if (std::sscanf(row.c_str(), "%31[^,],%lf,%95[^\n]", icon, &y, words) != 3)
            throw std::runtime_error("rows are icon,y,text: " + row);
        const double side = line.number("side", 72);
        drawIcon(canvas, icon, {34, y, side, side}, line);
        Line text = line;
        text.options = {{"text", words}, {"size", line.text("size", "19")}};
        caption(canvas, text, {40 + side, y + side / 2 - 24, line.width - side - 84, 48}, colour("ink"),
                colour("cream/0"));
    }
}

}  // namespace art
