// Things that stand on the land: plants, fences, buildings and people.
#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "Land.h"

namespace art::land {

namespace {

constexpr int kVariants = 7;  // number of variants of each plant

// Calls back for each section of about `gap` tiles between two points.
void inSteps(Point from, Point to, double gap, const std::function<void(Point, Point)>& step)
{
    // Rounded up, so sections are at most `gap` long: 2 tiles with a gap of 0.9 give 3 sections.
    // Two equal points give none.
    const double count = std::ceil(std::hypot(to.x - from.x, to.y - from.y) / gap);
    for (int i = 0; i < count; ++i) step(along(from, to, i / count), along(from, to, (i + 1) / count));
}

void drawFence(Canvas& canvas, Point a, Point b, Colour wood, bool snow)
{
    auto bar = [&](Point from, Point to, double width, Colour c) {
        canvas.curve({from, to}, false);
        canvas.stroke(wood.darker(0.62), width + 1.2);
        canvas.stroke(c, width);
    };
    for (double up : {4.5, 9.5}) bar(a - Point{0, up}, b - Point{0, up}, 1.7, wood.lighter(0.2));
    for (Point post : {a, b}) {
        bar(post, post - Point{0, 12.5}, 2.5, wood);
        canvas.ellipse(post - Point{0, 12.8}, snow ? 2.2 : 1.2, snow ? 1.5 : 0.8);
        canvas.fill(wood.lighter(snow ? 1 : 0.55));
    }
}

}  // namespace

// Copies a thing that was drawn before. Woods have thousands of trees of a few kinds, so each kind is drawn
// only once.
void Land::stamp(const std::string& name, Point at, Box box, const std::function<void(Canvas&)>& draw)
{
    const double pixels = view_.zoom * Canvas::density;
    // `name` must tell apart everything that changes the picture, because `draw` and `box` matter
    // only the first time; later calls copy what is stored.
    Stamp& stamp = stamps_[name];
    if (!stamp.picture) {
        stamp.picture = canvasOfDensity(int(box.w * pixels) + 2, int(box.h * pixels) + 2, 1);
        stamp.foot = Point{-box.x, -box.y} * pixels;
        cairo_translate(stamp.picture->cr(), stamp.foot.x, stamp.foot.y);
        cairo_scale(stamp.picture->cr(), pixels, pixels);
        draw(*stamp.picture);
    }
    const Point corner = view_.origin * Canvas::density + at * pixels - stamp.foot;
    cairo_save(canvas_.cr());
    cairo_identity_matrix(canvas_.cr());
    // Rounded in pixels before the division by the density, so that a copy lands on whole pixels
    // and is not blurred.
    canvas_.place(*stamp.picture, std::round(corner.x) / Canvas::density,
                  std::round(corner.y) / Canvas::density, 1.0 / Canvas::density);
    cairo_restore(canvas_.cr());
}

void Land::addPlant(const std::string& kind, Point tile, double roughSize)
{
    const int variant = int(Chance(tile).between(0, kVariants));
    // Few sizes mean few stamps: 45 becomes round(5.625) * 8 = 48, and 11 becomes round(5.5) * 2 =
    // 12. The result is at least one step.
    const double step = roughSize > 30 ? 8 : 2, size = std::max(1.0, std::round(roughSize / step)) * step;
    const Point foot = groundAt(tile);
    const double shadow = kind == "blooms" || kind == "reeds" ? 0 : size * (size > 30 ? 0.42 : 0.8);
    things_.push_back({foot, shadow, [=, this] {
                           // Variant and size stay apart in the name as long as the size is below
                           // 1000: variant 3 of a tree of size 48 is tree3048.
                           const std::string name = kind + std::to_string(variant * 1000 + int(size));
                           stamp(name, foot, {-size, -size * 1.1, size * 2, size * 1.35},
                                 [&](Canvas& canvas) {
                                     // Seeded by variant and size, not by tile, so the stamp looks
                                     // the same whichever plant is drawn first.
                                     Chance chance(variant * 17 + size);
                                     drawPlant(canvas, kind, size, season_, chance);
                                 });
                       }});
}

void Land::plant(const Shape& shape)
{
    for (const auto& at : shape.points) {
        addPlant(shape.colour, tileOf(at), shape.number(0, 56) * Chance(tileOf(at)).between(0.88, 1.12));
        takeBox(tileOf(at), {0.1, 0.1});
    }
}

void Land::addHedge(Point from, Point to)
{
    Chance chance(from);
    // Only the start of each section gets a bush. The point `to` stays empty, and the next stretch
    // of a longer hedge starts there.
    inSteps(from, to, 0.55, [&](Point tile, Point) {
        addPlant(chance.happens(0.25) ? "rosebush" : "bush", chance.around(tile, 0.1, 0.1),
                 chance.between(15, 21));
    });
}

void Land::hedge(const Shape& shape)
{
    for (size_t i = 1; i < shape.points.size(); ++i)
        addHedge(tileOf(shape.points[i - 1]), tileOf(shape.points[i]));
}

void Land::fence(const Shape& shape)
{
    const Colour wood = colour(shape.colour.empty() ? "#d09a5e" : shape.colour);
    for (size_t i = 1; i < shape.points.size(); ++i)
        inSteps(tileOf(shape.points[i - 1]), tileOf(shape.points[i]), 0.9, [&](Point from, Point to) {
            const Point a = groundAt(from), b = groundAt(to);
            things_.push_back(
                {along(a, b, 0.5), 6, [=, this] { drawFence(canvas_, a, b, wood, season_.snow); }});
            takeBox(from, {0.1, 0.1});
        });
}

void Land::addWood(Point middle, double radius, double pines)
{
    constexpr double kGap = 1.45;
    Chance chance(middle);
    for (double column = -radius; column <= radius; column += kGap)
        for (double row = -radius; row <= radius; row += kGap) {
            const Point tile = chance.around(middle + Point{column, row}, 0.6, 0.6);
            // About 0 in the middle and 1 at the radius; the noise makes the rim ragged. Trees get
            // smaller with it, by 10 units at the rim.
            const double out = std::hypot(column, row) / radius + noise(tile * 0.35) * 0.25;
            const bool needles = chance.happens(season_.snow ? 0.85 : pines), rare = chance.happens(0.07);
            const double size = chance.between(50, 76) - out * 10;
            // All random numbers are drawn before this test, so taken ground removes a tree
            // without changing the numbers of those after it.
            if (out > 1.05 || !isFree(tile)) continue;
            takeBox(tile, {0.1, 0.1});
            if (out > 0.88)
                addPlant(rare ? "boulder" : "bush", tile, size * 0.3);
            else if (needles)
                addPlant(season_.palms ? "palm" : "pine", tile, size * 1.15);
            else
                addPlant(rare ? "poplar" : "tree", tile, size);
        }
}

void Land::wood(const Shape& shape)
{
    addWood(tileOf(shape.points[0]), shape.number(0, 4), shape.number(1, 0.3));
}

void Land::flowers(const Shape& shape)
{
    const double radius = shape.number(0, 1);
    for (const auto& at : shape.points) {
        Chance chance(tileOf(at));
        // The number of tries grows with the area: 7 for radius 1 and 28 for radius 2. A try on
        // taken ground is dropped, not repeated.
        for (int i = 0; i < 7 * radius * radius; ++i)
            if (const Point tile = chance.around(tileOf(at), radius, radius); isFree(tile))
                addPlant("blooms", tile, 8);
    }
}

// `foot` is the point of the picture that is placed on the tile.
void Land::addPicture(const Line& line, Point tile, Point foot, double scale, double shadow)
{
    const Box box = {-foot.x * scale, -foot.y * scale, line.width * scale, line.height * scale};
    auto draw = [=, this](Canvas& canvas) {
        const int own = Canvas::density;
        // The recipe paints at the resolution the picture will have on the canvas: density 2, zoom
        // 1.5 and scale 0.5 give ceil(1.5) = 2.
        Canvas::density = int(std::ceil(own * view_.zoom * scale));
        Canvas picture(line.width, line.height);
        findRecipe(line.recipe)(picture, line);
        // Put back before the picture is placed, because stamp computes the position with
        // Canvas::density afterwards.
        Canvas::density = own;
        canvas.place(picture, box.x, box.y, scale);
    };
    const Point at = groundAt(tile);
    // `draw` holds a copy of `line`, since person passes a local one. The scale is part of the
    // name so that two sizes do not share a stamp.
    things_.push_back({at, shadow, [=, this] { stamp(line.name + std::to_string(scale), at, box, draw); }});
}

void Land::put(const Shape& shape)
{
    const Line* line = findTownPicture(shape.colour);
    if (!line) throw std::runtime_error(shape.place + ": no such picture of the town: " + shape.colour);
    const double scale = shape.number(0, 1);
    const Point tiles = {double(line->columns), double(line->rows)};
    // The middle of the footprint: up from the bottom edge by the margin and half the height of
    // the footprint.
    const Point foot = {line->width / 2.0, line->height - kTileMargin - seen(tiles).y / 2};
    for (const auto& at : shape.points) {
        addPicture(*line, tileOf(at), foot, scale, 0);
        // A picture of 2 by 2 tiles at 10,10 and scale 1 takes 2.6 by 2.6 tiles from 9,9; the
        // extra 0.6 is on the two far sides.
        takeBox(tileOf(at) - tiles * (scale / 2), tiles * scale + Point{0.6, 0.6});
    }
}

void Land::person(const Shape& shape)
{
    Line line;
    line.recipe = "person", line.name = shape.options.at("id"), line.words = {line.name};
    line.width = 126, line.height = 140;
    const double size = shape.number(0, 40);
    // Size 40 gives a scale of 40 / 140 = 0.286 and a shadow of 8.8.
    addPicture(line, tileOf(shape.points[0]), {63, 137}, size / line.height, size * 0.22);
}

void Land::drawing(const Shape& shape)
{
    const double size = shape.number(0, 30);
    Style style;
    style.edge = kFineEdge, style.tinted = true, style.colours = shape.options;
    for (const auto& at : shape.points) {
        // Flat drawings use seen() like the rest of flat_; standing ones add the depth of the
        // cliff on low ground.
        const Point foot = shape.has("flat") ? seen(tileOf(at)) : groundAt(tileOf(at));
        Sheet sheet = sheetIn({foot.x - size / 2, foot.y - size * 0.95, size, size}, shape.colour);
        sheet.ground = foot;
        auto paint = [=, this] { draw(canvas_, shape.colour, sheet, style); };
        if (shape.has("flat"))
            flat_.emplace(Layer::Over, paint);
        else
            things_.push_back({foot, size * 0.32, paint});
        takeBox(tileOf(at) - Point{0.5, 0.5}, {1, 1});
    }
}

void Land::light(const Shape& shape)
{
    // Lamps are turned into canvas positions here, with origin and zoom, while the feet of things
    // stay in layout units. `z` is subtracted before the zoom, so it shrinks with the picture.
    for (const auto& at : shape.points)
        lights_.push_back(view_.origin + (groundAt(tileOf(at)) - Point{0, at.z}) * view_.zoom);
}

void Land::wilds(const Shape& shape)
{
    constexpr double kSide = 9;
    const Point middle = tileOf(shape.points[0]);
    for (double column = -9 * kSide; column < 13 * kSide; column += kSide)
        for (double row = -9 * kSide; row < 13 * kSide; row += kSide) {
            // Measured from the middle of a parcel by the larger of the two distances, so the
            // space left free is a square. The loops go over 22 by 22 parcels.
            const Point way = Point{column + kSide / 2, row + kSide / 2} - middle;
            if (std::max(std::abs(way.x), std::abs(way.y)) > shape.number(0, 0))
                addParcel({column, row}, kSide);
        }
}

void Land::addParcel(Point corner, double side)
{
    // Wheat stands twice to double its odds, 2 in 6. addField looks names up without the check in
    // field(), so each one must be in the crop table of LandGround.cpp.
    static const std::vector<std::string> kCrops = {"wheat",    "wheat",    "greens",
                                                    "lavender", "ploughed", "pumpkins"};
    Chance chance(corner);
    const Point middle = corner + Point{side, side} * 0.5;
    const double wooded = noise(middle * 0.06 + Point{3, 5}) + chance.between(-0.4, 0.4);
    const Point size = {chance.between(4.5, side - 1.5), chance.between(4, side - 2)},
                from = middle - size * 0.5;
    bool room = true;
    // Tests 7 by 7 points from edge to edge: i = 48 gives 6 / 6 of the size in both directions.
    for (int i = 0; i < 49; ++i)
        room = room && isFree(from + Point{size.x * (i % 7), size.y * (i / 7)} * (1 / 6.0));
    if (wooded > 0.22)
        return addWood(middle, side * chance.between(0.5, 0.72), 0.4 + noise(middle * 0.1) * 0.6);
    if (room && chance.happens(0.8)) {
        addField(from, size, chance.oneOf(kCrops));
        addHedge(from - Point{0.5, 0.5},
                 from + (chance.happens(0.5) ? Point{size.x, -0.5} : Point{-0.5, size.y}));
    }
    // This runs after a field has taken its ground, so the plants fall beside it. The tries give
    // at most 3 tall plants, 2 bushes, 1 boulder and 6 blooms.
    for (int i = 0; i < 12; ++i) {
        const Point tile = chance.around(middle, side * 0.6, side * 0.6);
        const char* tall = season_.snow ? "pine" : season_.palms ? "palm" : "tree";
        if (!isFree(tile)) continue;
        takeBox(tile, {0.1, 0.1});
        addPlant(i < 3   ? tall
                 : i < 5 ? "bush"
                 : i < 6 ? "boulder"
                         : "blooms",
                 tile,
                 i < 3   ? 56
                 : i < 6 ? 14
                         : 8);
    }
}

}  // namespace art::land
