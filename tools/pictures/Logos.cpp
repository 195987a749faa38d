#include <cmath>

#include "Book.h"
#include "Drawing.h"
#include "Materials.h"

// The game's name and the logos of its makers.
namespace art {

namespace {

void put(Canvas& canvas, const std::string& drawing, Point middle, double size, double edge)
{
    Style style;
    style.edge = edge;
    draw(canvas, drawing, sheetIn({middle.x - size / 2, middle.y - size / 2, size, size}, drawing), style);
}

// Thick golden letters with a dark edge.
void goldenLetters(Canvas& canvas, const std::string& text, Box box, double size)
{
    // Each layer reserves the same margin, so that a long text is reduced to the same size in all layers.
    auto layer = [&](Canvas& on, double down, Colour c, double edge) {
        on.text(text, {box.x - edge, box.y + down, box.w + 2 * edge, box.h}, size, c, c, edge);
    };
    for (double down : {0.08, 0.04, 0.0}) layer(canvas, size * down, colour("#59291a"), size * 0.085);
    layer(canvas, size * 0.028, colour("#d4601c"), 0);
    layer(canvas, -size * 0.008, colour("#fffbe2"), 0);
    Canvas face(canvas.width(), canvas.height());
    layer(face, size * 0.006, colour("white"), 0);
    cairo_set_operator(face.cr(), CAIRO_OPERATOR_ATOP);
    band(face, {0, box.middle().y - size * 0.5, double(face.width()), size * 1.2}, colour("#fff59a"),
         colour("#ff9412"));
    canvas.place(face, 0, 0);
}

// Copies a picture column by column and moves the middle columns up, so that the text is arched.
void placeArched(Canvas& canvas, const Canvas& flat, double sag)
{
    const double step = 1.0 / Canvas::density, half = flat.width() / 2.0;
    for (int column = 0; column < flat.width() * Canvas::density; ++column) {
        cairo_new_path(canvas.cr());
        cairo_rectangle(canvas.cr(), column * step, 0, step, flat.height() * 0.5);
        canvas.clipped([&] { canvas.place(flat, 0, sag * std::pow(column * step / half - 1, 2)); });
    }
}

void garland(Canvas& canvas, Box sign, double side)
{
    const Point root = {sign.middle().x + side * sign.w * 0.45, sign.middle().y};
    for (double lean : {-0.62, -0.1, 0.5})
        sprig(canvas, root,
              {root.x + side * sign.h * (0.85 - std::abs(lean) * 0.4), root.y + sign.h * lean * 1.2},
              colour(lean < -0.5 ? "lime" : "green"));
}

}  // namespace

// logo [small] text=…: the name on its board, on a picture as large as the title.
RECIPE(logo)
{
    const bool small = line.has("small");
    const double w = line.width, h = line.height, size = h * (small ? 0.085 : 0.17);
    const Box sign = {w * (small ? 0.27 : 0.25), h * (small ? 0.045 : 0.085), w * (small ? 0.46 : 0.5),
                      size * (small ? 1.6 : 1.2)};
    Canvas flat(line.width, line.height), arched(line.width, line.height);
    for (double side : {-1, 1}) garland(flat, sign, side);
    if (!small) put(flat, "logo-crest", {w / 2, sign.y + 4}, size * 1.1, 3);
    plank(flat, sign, sign.h * 0.24, kTimber);
    goldenLetters(flat, line.text("text"), sign.grown(-sign.h * 0.22), size);
    for (double side : {-1, 1})
        blossom(flat, {w / 2 + side * sign.w * 0.49, sign.y + sign.h * 0.9}, sign.h * 0.17, colour("white"));
    placeArched(arched, flat, h * 0.14);
    Canvas shadow(line.width, line.height);
    shadow.place(arched, 0, 9);
    shadow.tint([](Colour c) { return colour("navy--").faded(c.a * 0.45); });
    shadow.blur(7);
    canvas.place(shadow, 0, 0);
    canvas.place(arched, 0, 0);
}

// maker: the workshop's sign.
RECIPE(maker)
{
    const double w = line.width, h = line.height;
    band(canvas, canvas.box(), colour("cream+"), colour("paper"));
    put(canvas, "maker-seal", {w / 2, h * 0.41}, h * 0.44, 4);
    canvas.text("Tillhaven Workshop", {0, h * 0.66, w, h * 0.14}, h * 0.08, colour("bark-"));
    for (double side : {-1, 1})
        sprig(canvas, {w / 2 + side * 12, h * 0.85}, {w / 2 + side * h * 0.2, h * 0.83}, colour("green"));
}

}  // namespace art
