#include "Materials.h"
#include "Widgets.h"

// Parts that make a window look like a shop.
namespace art {

namespace {

// Draws upright boards, each in a slightly different colour.
void boards(Canvas& canvas, Box box, Colour c)
{
    constexpr double kWidth = 80, kShades[] = {0.02, 0.07, 0, 0.05, 0.09};
    for (int i = 0; i * kWidth < box.w; ++i) {
        const Colour own = c.darker(kShades[i % 5]);
        band(canvas, {i * kWidth, box.y, kWidth, box.h}, own.lighter(0.1), own.darker(0.04));
        grain(canvas, {i * kWidth, box.y, kWidth, box.h}, own);
        band(canvas, {i * kWidth, box.y, 2, box.h}, c.darker(0.25), c.darker(0.25));
    }
}

void beam(Canvas& canvas, double y, double height)
{
    const double w = canvas.width();
    band(canvas, {0, y + height, w, 12}, colour("bark/35"), colour("bark/0"));
    plank(canvas, {-4, y, w + 8, height}, 0, kTimber);
}

void awning(Canvas& canvas, double height, Colour c)
{
    constexpr double kStripe = 60, kHem = 22;
    band(canvas, {0, height - kHem, double(canvas.width()), 46}, colour("black/55"), colour("black/0"));
    for (int i = 0; i * kStripe < canvas.width(); ++i) {
        const Colour cloth = i % 2 ? colour("cream") : c;
        canvas.roundBox({i * kStripe, -kHem * 2, kStripe, height + kHem * 2}, kHem);
        canvas.fillDown(cloth.darker(0.14), cloth.lighter(0.15));
        canvas.stroke(c.darker(0.5), 2);
    }
    band(canvas, {0, height - kHem - 6, double(canvas.width()), 3}, colour("bark/22"), colour("bark/22"));
}

}  // namespace

// shopfront COLOUR: the background of a shop. It has an awning for the title and the balances, dark boards
// behind the tabs, and below a beam a light wall and a counter for the cards.
RECIPE(shopfront)
{
    constexpr double kAwning = 88, kBeam = 176, kCounter = 604;
    const double w = line.width, h = line.height;
    boards(canvas, {0, 0, w, kBeam}, colour("bark"));
    boards(canvas, {0, kBeam, w, h - kBeam}, colour("sand+"));
    for (double x : {-4.0, w - 12}) {
        canvas.roundBox({x, kBeam, 16, h - kBeam}, 0);
        canvas.fillDown(colour("wood"), colour("wood-"));
        canvas.stroke(colour("bark-"), 2);
    }
    beam(canvas, kBeam, 8);
    band(canvas, {0, kCounter, w, h - kCounter}, colour("bark"), colour("bark-"));
    beam(canvas, kCounter, 16);
    awning(canvas, kAwning, colour(line.word(0, "coral")));
}

// kitchenwall COLOUR: the upper part of a full window, tiled below an awning.
RECIPE(kitchenwall)
{
    constexpr double kAwning = 88, kBeam = 176, kTile = 40;
    const double w = line.width, h = line.height;
    band(canvas, {0, kBeam, w, h - kBeam}, colour("sand"), colour("sand"));
    for (int row = 0; row * kTile < h - kBeam; ++row) {
        for (int column = 0; column * kTile < w; ++column) {
            canvas.roundBox({column * kTile + 1, kBeam + row * kTile + 1, kTile - 2, kTile - 2}, 4);
            const Colour glaze = (row + column) % 2 ? colour("cream") : colour("mint").lighter(0.55);
            canvas.fillDown(glaze.lighter(0.3), glaze);
        }
    }
    boards(canvas, {0, 0, w, kBeam}, colour("bark"));
    beam(canvas, kBeam, 8);
    awning(canvas, kAwning, colour(line.word(0, "leaf")));
}

// shopcounter: the counter that is placed below a shopfront or a kitchenwall.
RECIPE(shopcounter)
{
    constexpr double kFront = 36;
    const double w = line.width, top = line.height - kFront;
    boards(canvas, {0, 0, w, top}, colour("wood+"));
    beam(canvas, 0, 10);
    band(canvas, {0, top, w, kFront}, colour("bark"), colour("bark-"));
    beam(canvas, top, 16);
}

// parcel DRAWING r=COLOUR: a wrapped present with its contents in front of it.
RECIPE(parcel)
{
    const double w = line.width, h = line.height;
    drawIcon(canvas, "gift", {0, 0, w * 0.82, h * 0.86}, line);
    canvas.ellipse({w * 0.72, h * 0.72}, w * 0.26, w * 0.26);
    canvas.fillDown(colour("white"), colour("cream"));
    canvas.stroke(colour("bark"), 2.4);
    drawIcon(canvas, line.word(0), {w * 0.52, h * 0.72 - w * 0.2, w * 0.4, w * 0.4}, Line());
}

// pricetag: a plate with a dark half for a caption and a light half for an amount.
RECIPE(pricetag)
{
    const Box tag = canvas.box().grown(-1);
    canvas.roundBox(tag, 12);
    canvas.fill(colour("white"));
    canvas.clipped([&] { band(canvas, {0, 0, tag.w * 0.44, tag.h + 2}, colour("wood-"), colour("bark")); });
    canvas.roundBox(tag, 12);
    canvas.stroke(colour("bark"), 2);
}

// tradeboard: the board of a trade. The goods that the player gets and their two prices are on the left, the
// two things to give on the right.
RECIPE(tradeboard)
{
    paper(canvas, canvas.box(), colour("wood"), colour("cream"), 22, 10);
    auto field = [&](Box box, const char* fill) {
        canvas.roundBox(box, 16);
        canvas.fill(colour(fill));
    };
    field({18, 28, 268, 256}, "sky/55");
    for (double x : {308.0, 540.0}) field({x, 28, 216, 336}, "sand/60");
    field({24, 326, 262, 62}, "wood-");
    field({24, 394, 262, 58}, "yellow+");
    drawIcon(canvas, "arrow-left", {272, 136, 52, 52}, line);
}

// dotline COLOUR: an upright dotted line along the left edge.
RECIPE(dotline)
{
    for (double y = 4; y < line.height; y += 10) {
        canvas.ellipse({3, y}, 2.2, 2.2);
        canvas.fill(colour(line.word(0, "wood")));
    }
}

}  // namespace art
