/*
 * Paints wood, paper, brass and leaves on a canvas, mostly as a gradient, then details clipped to
 * the shape, then a dark edge. plank() and woodenFrame() take their texture from grain(),
 * sheetOfPaper() ends with innerShadow(), and the leaves and flowers build on leaf() and stud().
 * Edge colours come from deep(). The helpers share the canvas's one current path: a later step
 * that needs the shape again has to rebuild it after details have been drawn.
 */
#include "Materials.h"

#include <algorithm>
#include <cmath>
#include <random>

namespace art {

const Colour kTimber = {0.80, 0.53, 0.28};

namespace {

const Colour kBrass = {1, 0.80, 0.30};

// Random numbers that depend only on the box, so a picture is the same on every run.
class Scatter {
public:
    // The absolute value keeps boxes at negative positions valid, since a negative number cannot
    // be converted to unsigned reliably. Moving or resizing a box changes its pattern.
    explicit Scatter(Box box) : source_(unsigned(std::abs(box.x * 7 + box.y * 131 + box.w * 17 + box.h)) + 1)
    {}
    // Returns one of 1000 even steps; `to` itself is never reached. Each call advances the
    // sequence, so an added call changes all the strokes after it.
    double operator()(double from, double to) { return from + (to - from) * double(source_() % 1000) / 1000; }

private:
    std::minstd_rand source_;
};

// Calls `draw` once for each corner of the box, mirrored so that the corner is the origin and x and y point
// inwards.
void inEachCorner(Canvas& canvas, Box box, const std::function<void()>& draw)
{
    for (int corner = 0; corner < 4; ++corner) {
        const bool right = corner % 2, low = corner / 2;
        cairo_save(canvas.cr());
        cairo_translate(canvas.cr(), box.x + right * box.w, box.y + low * box.h);
        // The negative scale makes the mirror image, so `draw` needs to know only the upper left
        // corner.
        cairo_scale(canvas.cr(), right ? -1 : 1, low ? -1 : 1);
        draw();
        cairo_restore(canvas.cr());
    }
}

void leaf(Canvas& canvas, Point stalk, double angle, double length, Colour c)
{
    // Turns leaf coordinates into canvas points: `along` runs from 0 at the stalk to 1 at the tip,
    // `across` is sideways, both as parts of the length.
    const auto at = [&](double along, double across) {
        return Point{stalk.x + length * (along * std::cos(angle) - across * std::sin(angle)),
                     stalk.y + length * (along * std::sin(angle) + across * std::cos(angle))};
    };
    canvas.curve({stalk, at(0.4, 0.27), at(1, 0), at(1, 0), at(0.4, -0.27)}, true);
    // A transparent leaf stays one flat shape, because an edge and a vein laid over it would show
    // as darker lines.
    if (c.a < 1) return canvas.fill(c);
    canvas.fillDown(c.lighter(0.25), deep(c, 0.15));
    canvas.stroke(deep(c, 0.7), 1.1);
    canvas.curve({at(0.1, 0), at(0.7, 0)}, false);
    canvas.stroke(deep(c, 0.4), 0.7);
}

}  // namespace

Colour deep(Colour c, double by)
{
    // The lower limit avoids dividing by zero for black.
    const double most = std::max({c.r, c.g, c.b, 0.01});
    // The power pushes the weaker channels down further than the strongest, which raises the
    // saturation. With `by` at 1, kTimber (0.80, 0.53, 0.28) becomes about (0.37, 0.12, 0.06).
    const auto rich = [&](double part) { return 0.4 * most * std::pow(part / most, 2.2); };
    return c.mixed({rich(c.r) + 0.05, rich(c.g) * 0.8 + 0.02, rich(c.b) * 0.8 + 0.03, c.a}, by);
}

void band(Canvas& canvas, Box box, Colour above, Colour below)
{
    canvas.roundBox(box, 0);
    canvas.fillDown(above, below);
}

// Replaces the current path, so plank() and woodenFrame() build theirs again before drawing the
// edge.
void grain(Canvas& canvas, Box box, Colour wood)
{
    const bool lying = box.w >= box.h;
    const double length = lying ? box.w : box.h, width = lying ? box.h : box.w;
    const auto at = [&](double along, double across) {
        return lying ? Point{box.x + along, box.y + across} : Point{box.x + across, box.y + along};
    };
    Scatter any(box);
    canvas.roundBox(box, 0);
    cairo_save(canvas.cr());
    cairo_clip(canvas.cr());
    // The gap grows with the board, which limits the number of strokes: 3 to 4 pixels on a board
    // 20 wide, 7 to 8 on one 100 wide.
    for (double across = any(1.5, 3); across < width - 1; across += any(2, 3) + width * 0.05) {
        // Lines may begin before the board's end, where the clip cuts them, so that they do not
        // all start at the same place.
        for (double along = any(-60, 10); along < length;) {
            const double run = any(40, 150), sway = any(-1.1, 1.1);
            canvas.curve({at(along, across), at(along + run * 0.35, across + sway),
                          at(along + run * 0.7, across - sway), at(along + run, across)},
                         false);
            const bool dark = any(0, 1) < 0.7;
            canvas.stroke(dark ? deep(wood, 0.6).faded(any(0.16, 0.34)) : wood.lighter(0.6).faded(0.35),
                          any(0.6, 1.2));
            along += run + any(8, 50);
        }
    }
    cairo_restore(canvas.cr());
}

void plank(Canvas& canvas, Box box, double radius, Colour wood)
{
    canvas.roundBox(box, radius);
    canvas.fillDown(wood.lighter(0.2), deep(wood, 0.14));
    canvas.clipped([&] {
        grain(canvas, box, wood);
        // The box is moved down and made taller, so its lower edge falls outside the clip and the
        // light line shows only at the top and sides.
        canvas.roundBox({box.x + 1.4, box.y + 1.8, box.w - 2.8, box.h + 6}, radius - 1);
        canvas.stroke(wood.lighter(0.65).faded(0.6), 1.4);
    });
    canvas.roundBox(box, radius);
    // Drawn outside the clip, which would cut away the outer half of the line.
    canvas.stroke(deep(wood, 0.85), 1.8);
}

void woodenFrame(Canvas& canvas, Box box, double radius, double border, Colour wood)
{
    canvas.roundBox(box, radius);
    canvas.fillDown(wood.lighter(0.14), deep(wood, 0.14));
    canvas.clipped([&] {
        for (double y : {box.y, box.y + box.h - border}) grain(canvas, {box.x, y, box.w, border}, wood);
        // The upright boards fit between the lying ones, so the two directions of grain do not
        // cross in the corners.
        for (double x : {box.x, box.x + box.w - border})
            grain(canvas, {x, box.y + border, border, box.h - 2 * border}, wood);
    });
    canvas.roundBox(box.grown(-1.9), radius - 2);
    canvas.stroke(wood.lighter(0.65).faded(0.6), 1.3);
    canvas.roundBox(box, radius);
    canvas.stroke(deep(wood, 0.9), 2.2);
}

void sheetOfPaper(Canvas& canvas, Box box, double radius, Colour sheet)
{
    constexpr double kAreaOfAFibre = 2600;
    const Colour aged = deep(sheet, 0.5).mixed(kTimber, 0.6);
    canvas.roundBox(box, radius);
    canvas.fillDown(sheet.lighter(0.3), sheet);
    canvas.clipped([&] {
        Scatter any(box);
        // One fibre for each 2600 square pixels: a sheet of 260 by 100 gets 10.
        for (int i = 0; i < box.w * box.h / kAreaOfAFibre; ++i) {
            const Point from = {box.x + any(0, box.w), box.y + any(0, box.h)};
            canvas.curve({from, {from.x + any(2, 9), from.y + any(-2, 2)}}, false);
            canvas.stroke(aged.faded(0.13), 0.8);
        }
    });
    // The shadow is 16% of the shorter side, so 16 for a side of 100, and stops growing at 26.
    innerShadow(canvas, box, radius, std::min(26.0, std::min(box.w, box.h) * 0.16), aged.faded(0.2));
}

void innerShadow(Canvas& canvas, Box box, double radius, double depth, Colour shadow)
{
    constexpr int kSteps = 7;
    canvas.roundBox(box, radius);
    canvas.clipped([&] {
        // The stroked box reaches lower than the clip, which makes the shadow thinner at the
        // bottom: with a depth of 10 it is 6 there.
        canvas.roundBox({box.x, box.y, box.w, box.h + depth * 0.4}, radius);
        // Strokes of growing width lie on top of each other, each with a seventh of the colour.
        // All of them cover the edge and only the widest reaches the full depth, which gives the
        // soft fall. Half of each width lies outside the clip, hence the factor 2.
        for (int i = 1; i <= kSteps; ++i)
            canvas.stroke(shadow.faded(1.0 / kSteps), 2 * depth * std::pow(double(i) / kSteps, 1.5));
    });
    // Leaves the box as the current path, so that the caller can go on to stroke it.
    canvas.roundBox(box, radius);
}

void stitches(Canvas& canvas, Box box, double radius, Colour thread)
{
    const double dashes[] = {5, 4.5};
    cairo_set_dash(canvas.cr(), dashes, 2, 0);
    canvas.roundBox(box, radius);
    canvas.stroke(thread, 1.2);
    // Dashes stay set on the cairo context, so later strokes would be broken too without this
    // reset.
    cairo_set_dash(canvas.cr(), nullptr, 0, 0);
}

void stud(Canvas& canvas, Point at, double radius)
{
    canvas.ellipse(at, radius, radius);
    canvas.fillDown(kBrass.lighter(0.7), deep(kBrass, 0.25));
    canvas.stroke(deep(kTimber, 0.8), std::min(1.0, radius * 0.4));
}

void cornerFittings(Canvas& canvas, Box frame, double radius, double border)
{
    // `bend` is at least the border, so the arc's radius, `bend - half`, stays positive even on a
    // square frame. With a radius of 6 and a border of 10, `bend` is 10 and the arms end at 23.
    const double half = border / 2, bend = std::max(radius, border), reach = bend + border * 1.3;
    cairo_t* cr = canvas.cr();
    inEachCorner(canvas, frame, [&] {
        cairo_new_path(cr);
        cairo_move_to(cr, half, reach);
        cairo_arc(cr, bend, bend, bend - half, M_PI, 1.5 * M_PI);
        cairo_line_to(cr, reach, half);
        // Four strokes on one path, each narrower than the last, build the dark edge, the shaded
        // brass, the brass and its shine.
        canvas.stroke(deep(kTimber, 0.9), border + 3.4);
        canvas.stroke(deep(kBrass, 0.22), border + 0.4);
        canvas.stroke(kBrass, border * 0.72);
        canvas.stroke(kBrass.lighter(0.5), border * 0.26);
        // The point halfway round the arc, where the middle stud sits.
        const double diagonal = bend - (bend - half) * M_SQRT1_2;
        for (Point at : {Point{half, reach - 1}, {reach - 1, half}, {diagonal, diagonal}})
            stud(canvas, at, std::min(2.8, border * 0.25));
    });
}

void meadow(Canvas& canvas, Box box, Colour sky, double horizon)
{
    constexpr int kBeams = 12;
    const auto at = [&](double x, double y) { return Point{box.x + x * box.w, box.y + y * box.h}; };
    // The rim lies a whole box width and height from the middle, far enough for the beams to pass
    // the corners. Each beam fills half of its twelfth of the circle.
    const auto rim = [&](double beam) {
        const double angle = 2 * M_PI * beam / kBeams;
        return at(0.5 + std::cos(angle), 0.5 + std::sin(angle));
    };
    canvas.fill(sky.lighter(0.3));
    canvas.clipped([&] {
        for (int i = 0; i < kBeams; ++i) {
            canvas.polygon({at(0.5, 0.5), rim(i), rim(i + 0.5)});
            canvas.fill(colour("white/24"));
        }
        // The far hill's top is 0.06 of the box above the horizon and the near hill's top is on
        // it: with a horizon of 0.6, they lie at 0.54 and 0.6 from the top.
        canvas.ellipse(at(0.1, horizon + 0.19), box.w * 0.6, box.h * 0.25);
        canvas.fill(colour("green+"));
        canvas.ellipse(at(0.7, horizon + 0.5), box.w * 1.1, box.h * 0.5);
        canvas.fillDown(colour("lime+"), colour("green"));
    });
}

void sprig(Canvas& canvas, Point from, Point to, Colour leaves)
{
    const double angle = std::atan2(to.y - from.y, to.x - from.x),
                 length = std::hypot(to.x - from.x, to.y - from.y);
    const auto along = [&](double part) {
        return Point{from.x + (to.x - from.x) * part, from.y + (to.y - from.y) * part};
    };
    // The twig stops at 0.62, and the end leaf, 0.38 long, covers the rest of the way to `to`.
    canvas.curve({from, along(0.62)}, false);
    canvas.stroke(leaves.a < 1 ? leaves : deep(leaves, 0.6), length * 0.035);
    leaf(canvas, along(0.62), angle, length * 0.38, leaves);
    for (double part : {0.5, 0.28, 0.06})
        for (double side : {-0.75, 0.75}) leaf(canvas, along(part), angle + side, length * 0.35, leaves);
}

void blossom(Canvas& canvas, Point at, double radius, Colour petals)
{
    constexpr int kPetals = 5;
    for (int i = 0; i < kPetals; ++i) {
        const double angle = 2 * M_PI * i / kPetals, far = radius * 0.58;
        // The sine and the negative cosine put the first petal straight up.
        canvas.ellipse({at.x + far * std::sin(angle), at.y - far * std::cos(angle)}, radius * 0.44,
                       radius * 0.44);
        canvas.fill(petals);
        canvas.stroke(deep(kTimber, 0.6), 0.8);
    }
    // Covers the gap in the middle, where the petals stop 0.14 of the radius short of the centre.
    stud(canvas, at, radius * 0.33);
}

}  // namespace art
