#include <algorithm>
#include <cmath>

#include "Materials.h"
#include "Widgets.h"

// Windows that look like a place: the inside of the player's house, and market stalls.
namespace art {
namespace {

void beam(Canvas& canvas, Box box) { plank(canvas, box, 3, kTimber); }

void shadowBelow(Canvas& canvas, Box box) { band(canvas, box, colour("bark/35"), colour("bark/0")); }

// Draws boards in rows, with staggered joints.
void boards(Canvas& canvas, Box box, Colour c, double height)
{
    constexpr double kLength = 240;
    for (int row = 0; row * height < box.h; ++row) {
        const double y = box.y + row * height;
        for (int i = -1; i * kLength < box.w; ++i) {
            const Colour shade = c.darker(0.025 * ((row * 2 + i + 3) % 3));
            const Box board = {box.x + (i + row % 2 * 0.5) * kLength, y, kLength, height};
            canvas.roundBox(board, 0);
            canvas.fillDown(shade.lighter(0.12), shade);
            canvas.stroke(c.darker(0.3).faded(0.4), 1.2);
            grain(canvas, board, shade.faded(0.55));
        }
    }
}

// Draws rows of rounded tiles. The lowest row is drawn first, so each row covers the upper edge of the one
// below.
void roof(Canvas& canvas, Box box, Colour c)
{
    constexpr double kWide = 60, kRow = 30;
    band(canvas, {box.x, box.y, box.w, box.h - kRow / 2}, c.darker(0.3), c.darker(0.3));
    for (int row = 0; (row - 1) * kRow < box.h; ++row) {
        for (int i = -1; i * kWide < box.w; ++i) {
            const Colour shade = c.darker(0.04 * ((row + i * 2 + 2) % 3));
            const double bottom = box.y + box.h - row * kRow;
            canvas.roundBox({box.x + (i + row % 2 * 0.5) * kWide, bottom - 2 * kRow, kWide, 2 * kRow}, 20);
            canvas.fillDown(shade.darker(0.25), shade.lighter(0.15));
            canvas.stroke(c.darker(0.45), 1.6);
        }
    }
}

// Draws striped cloth with a scalloped edge.
void awning(Canvas& canvas, Box box, Colour c)
{
    const int stripes = int(std::round(box.w / 96)) * 2 + 1;
    const double wide = box.w / stripes, hem = std::min(wide / 2, box.h * 0.36);
    shadowBelow(canvas, {box.x + 6, box.y + box.h - hem, box.w - 12, hem + 12});
    for (int i = 0; i < stripes; ++i) {
        const Colour cloth = i % 2 ? colour("white") : c;
        const Box stripe = {box.x + i * wide, box.y, wide, box.h};
        canvas.roundBox(stripe, hem);
        canvas.fillDown(cloth.lighter(0.2), cloth.darker(0.12));
        canvas.stroke(c.darker(0.5), 1.6);
        band(canvas, {stripe.x, box.y, wide, box.h * 0.55}, cloth.darker(0.08), cloth.lighter(0.2));
    }
    beam(canvas, {box.x, box.y, box.w, 8});
}

}  // namespace

// room ROOF top=HEIGHT: a tiled roof over a papered wall, with a wooden floor.
RECIPE(room)
{
    constexpr double kFloor = 56, kStripe = 24;
    const double w = line.width, h = line.height, top = line.number("top", 0);
    band(canvas, canvas.box(), colour("cream+"), colour("cream"));
    for (double x = kStripe / 2; x < w; x += 2 * kStripe)
        band(canvas, {x, top, kStripe, h - top}, colour("sand/22"), colour("sand/35"));
    for (int column = 0; column * 2 * kStripe < w; ++column)
        for (double y = top + 36 + column % 2 * 40; y < h; y += 80)
            sprig(canvas, {column * 2 * kStripe, y + 20}, {column * 2 * kStripe, y}, colour("leaf/16"));
    boards(canvas, {0, h - kFloor, w, kFloor}, colour("wood+"), kFloor / 3);
    beam(canvas, {-4, h - kFloor - 10, w + 8, 10});
    beam(canvas, {-4, top - 30, w + 8, 30});
    roof(canvas, {0, 0, w, top - 12}, colour(line.word(0, "coral")));
    shadowBelow(canvas, {0, top, w, 14});
}

// cupboard: the inside of a wardrobe between its two walls, the same from top to bottom.
RECIPE(cupboard)
{
    constexpr double kWall = 12;
    const double w = line.width, h = line.height;
    band(canvas, canvas.box(), colour("paper"), colour("paper"));
    for (double x = 88; x < w; x += 88)
        band(canvas, {x, 0, 1.5, h}, kTimber.faded(0.25), kTimber.faded(0.25));
    for (double x : {0.0, w - kWall}) {
        band(canvas, {x, 0, kWall, h}, colour("bark"), colour("bark"));
        band(canvas, {x + 2, 0, kWall - 4, h}, kTimber, kTimber);
    }
}

// garden: two framed views of a lawn under the sky, with an arrow from the left one to the right one.
RECIPE(garden)
{
    const double half = line.width / 2.0;
    for (double x : {8.0, half + 2}) {
        const Box view =
            paper(canvas, {x, 48, half - 10, line.height - 54.0}, colour("wood"), colour("sky+"), 22, 8);
        canvas.roundBox(view, 16);
        canvas.clipped([&] {
            canvas.ellipse({view.middle().x, view.y + view.h}, view.w * 0.9, view.h * 0.6);
            canvas.fillDown(colour("lime+"), colour("lime"));
        });
    }
    drawIcon(canvas, "arrow-right", {half - 36, line.height * 0.4, 72, 72}, line);
}

// stall CLOTH top=HEIGHT [wells=…]: an awning over a wall of boards, with a counter along its foot.
RECIPE(stall)
{
    constexpr double kCounter = 30;
    const double w = line.width, h = line.height;
    boards(canvas, {0, 8, w, h}, colour("paper"), 44);
    beam(canvas, {-4, h - kCounter, w + 8, kCounter + 4});
    beam(canvas, {-4, h - kCounter - 4, w + 8, 10});
    awning(canvas, {0, 1, w, line.number("top", 0)}, colour(line.word(0, "coral")));
    wells(canvas, line);
}

// booth CLOTH top=HEIGHT [wells=…]: a panel in a wooden frame under an awning, with a board for its title.
RECIPE(booth)
{
    const double w = line.width, top = line.number("top", 0);
    paper(canvas, {4, 4, w - 8, line.height - 4.0}, colour("wood"), colour("cream"), 22, 10);
    wells(canvas, line);
    awning(canvas, {1, 1, w - 2, top}, colour(line.word(0, "coral")));
    canvas.roundBox({w * 0.1, top * 0.16, w * 0.8, top * 0.66}, 12);
    canvas.fillToy(colour("cream"));
    canvas.stroke(colour("bark"), 2.4);
}

}  // namespace art
