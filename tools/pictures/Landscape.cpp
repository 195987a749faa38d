#include <cmath>

#include "Land.h"

// The land around the town.
namespace art::land {

namespace {

constexpr double kEnlarged = 2.5;  // how much the game enlarges the picture
// Height at which the game places the town's top corner, as a part of the picture's height from its top.
constexpr double kTownTop = 0.31;

// Fades the edges, because the game shows this picture on top of a larger, less sharp one.
void fadeRim(Canvas& canvas)
{
    cairo_set_operator(canvas.cr(), CAIRO_OPERATOR_DEST_OUT);
    for (double width = 2; width <= 16; width += 2) {
        canvas.roundBox(canvas.box(), 0);
        canvas.stroke(kInk.faded(2 / width), width);
    }
    cairo_set_operator(canvas.cr(), CAIRO_OPERATOR_OVER);
}

// Reduces the number of colours. In such a detailed picture this is invisible, and it makes the file a third
// smaller.
void coarsenColours(Canvas& canvas)
{
    auto coarse = [](double v) { return std::round(v * 51) / 51; };
    canvas.tint([&](Colour c) { return Colour{coarse(c.r), coarse(c.g), coarse(c.b), c.a}; });
}

void paintScenery(Canvas& canvas, const std::string& name, Land::View view, const std::string& more = {})
{
    Land land(canvas, seasonOf(name), view);
    land.follow("land-" + name);
    if (!more.empty()) land.follow(more);
    land.paintGround();
    land.paintThings();
}

}  // namespace

// scenery valley|coast|snow|evening [inner]: the land as it is shown behind the town.
RECIPE(scenery)
{
    paintScenery(canvas, line.word(0), {{line.width / 2.0, line.height * kTownTop}, 1 / kEnlarged, true});
    coarsenColours(canvas);
    if (line.has("inner")) fadeRim(canvas);
}

// landscape valley|coast|snow|evening: the prettiest corner of a scenery.
RECIPE(landscape)
{
    const double zoom = line.width / 520.0;
    const Point middle = seen({-5, 11});
    canvas.roundBox(canvas.box(), line.number("r", 14));
    canvas.clipped([&] {
        paintScenery(canvas, line.word(0), {canvas.box().middle() - middle * zoom, zoom}, "land-preview");
    });
}

// townview PLAN [zoom=1]: a corner of a town from above, with tile 0,0 a little below its middle.
RECIPE(townview)
{
    const Box view = canvas.box().grown(-2);
    canvas.roundBox(view, 16);
    canvas.clipped([&] {
        Land land(canvas, seasonOf("valley"),
                  {{line.width / 2.0, line.height * 0.56}, line.number("zoom", 1)});
        land.follow(line.word(0));
        land.paintGround();
        land.paintThings();
    });
    canvas.roundBox(view, 16);
    canvas.stroke(colour("bark"), 2.4);
}

}  // namespace art::land
