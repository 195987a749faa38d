#include <cmath>

#include "Book.h"
#include "Nature.h"

// The ground of the town and the cliff below it.
namespace art::land {

namespace {

constexpr Point kCliffStep = {44, 22};  // distance between two pieces of the cliff, as the game places them

Point down(double by) { return {0, by}; }

// How much shade an edge gets. One that runs down to the left faces away from the sun.
double shadeOf(Point from, Point to) { return (to.x - from.x) * (to.y - from.y) < 0 ? 0.2 : 0; }

// Draws one block of rock between two points of its upper edge.
void drawBlock(Canvas& canvas, Point a, Point b, double height, Colour rock, Colour ledge, Chance& chance)
{
    if (a.x > b.x) std::swap(a, b);
    const Point crest = along(a, b, chance.between(0.3, 0.7)) + down(chance.between(-4, -1));
    const Point left = a + down(chance.between(0, 4)), right = b + down(chance.between(0, 4));
    canvas.polygon(
        {left, crest, right, b + down(height), along(a, b, 0.5) + down(height + 3), a + down(height)}, 3.5);
    canvas.stroke(rock.darker(0.55), 1.3);
    canvas.fillDown(rock.lighter(0.16), rock.darker(0.2));
    canvas.clipped([&] {
        const Point knee = along(a, b, chance.between(0.55, 0.8)) + down(5);
        canvas.polygon({knee, right, b + down(height + 4), knee + Point{chance.between(-3, 2), height}});
        canvas.fill(rock.darker(0.6).faded(0.26));
        canvas.polygon({left + Point{-2, 1}, crest + down(-3), right + Point{2, 0}, knee}, 1.5);
        canvas.fill(ledge);
        const Point crack = along(a, b, chance.between(0.1, 0.4)) + down(height * chance.between(0.4, 0.7));
        canvas.curve({crack, crack + (b - a) * 0.2 + down(1.2), crack + (b - a) * 0.36}, false);
        canvas.stroke(rock.darker(0.5).faded(0.35), 0.7);
    });
}

void drawCourse(Canvas& canvas, Point from, Point to, double top, const Season& season, Chance& chance)
{
    const double length = std::abs(to.x - from.x);
    for (double x = 0; x < length;) {
        double next = x + chance.between(11, 27);
        if (next > length - 9) next = length;
        const Colour rock = season.rock.mixed(season.soil, chance.between(0, 0.3)).darker(shadeOf(from, to));
        const Colour ledge = season.snow           ? season.sunny
                             : chance.happens(0.3) ? season.grass
                                                   : rock.lighter(0.45);
        const double y = top + chance.between(0, top * 0.32);
        drawBlock(canvas, along(from, to, x / length) + down(y), along(from, to, next / length) + down(y),
                  kCliffDepth - y, rock, ledge, chance);
        x = next;
    }
}

void drawIvy(Canvas& canvas, Point root, const Season& season, Chance& chance)
{
    for (double y = 0, length = chance.between(12, 26); y < length; y += 1.3) {
        const Point leaf = root + Point{chance.between(-5, 5) * (1.1 - y / length), y};
        canvas.ellipse(leaf, 2.3, 1.8);
        canvas.stroke(season.pine.darker(0.3), 0.7);
        canvas.fill(chance.oneOf(season.leaves));
    }
}

void drawTuft(Canvas& canvas, Point foot, Colour c)
{
    cairo_new_path(canvas.cr());
    for (double lean : {-1.0, 0.0, 1.0})
        addLine(canvas, foot + Point{lean * 0.7, 0}, foot + Point{lean * 1.9, -2.8 + std::abs(lean) * 0.8});
    canvas.stroke(c, 0.8);
}

// Draws a lawn tile. Kinds 0 to 3 are plain, 4 and 5 have tufts, 6 has clover and 7 has flowers.
void drawLawn(Canvas& canvas, int kind, Colour ground, const Line& line, Chance& chance)
{
    const Colour tuft = line.colour("tuft", "green");
    auto somewhere = [&] { return seen({chance.between(0.2, 0.88), chance.between(0.2, 0.88)}); };
    for (int i = 0; i < 12; ++i) {
        const Point blade = somewhere();
        canvas.curve({blade, blade + Point{chance.between(-0.7, 0.7), -1.6}}, false);
        canvas.stroke(i % 2 ? ground.lighter(0.22) : ground.mixed(tuft, 0.34), 0.8);
    }
    for (int i = 0; kind >= 4 && i < 2; ++i) drawTuft(canvas, somewhere(), tuft.faded(0.8));
    for (int i = 0; kind >= 6 && i < 3; ++i) {
        const Point middle = somewhere();
        cairo_new_path(canvas.cr());
        for (Point petal : {Point{-1, 0}, {1, 0}, {0, -0.8}, {0, 0.8}}) addDisc(canvas, middle + petal, 0.85);
        canvas.fill(kind == 6 ? tuft.faded(0.6) : line.colour("dot", "white"));
        canvas.ellipse(middle, 0.65, 0.55);
        canvas.fill(kind == 6 ? ground : colour("gold"));
    }
}

// The ends of a piece of the left or right edge. `start` counts from the piece's outer upper corner.
std::pair<Point, Point> edgeOf(const Line& line, Point start)
{
    constexpr double kOverlap = 0.04;  // the part that extends under the next piece, so that no gap shows
    const Point end = start + kCliffStep * (line.width / int(kCliffStep.x) + kOverlap);
    if (line.text("side") == "l") return {start, end};
    return {{line.width - start.x, start.y}, {line.width - end.x, end.y}};
}

}  // namespace

void drawTurf(Canvas& canvas, Point from, Point to, Colour grass, Colour soil)
{
    const double shade = shadeOf(from, to);
    canvas.polygon({from, to, to + down(18), from + down(18)});
    canvas.fill(soil.darker(shade + 0.1));
    const int scallops = int(std::lround(std::abs(to.x - from.x) / 5.5));
    auto fringe = [&](double depth, Colour c) {
        canvas.polygon({from + down(-0.8), to + down(-0.8), to + down(depth), from + down(depth)});
        canvas.fill(c);
        cairo_new_path(canvas.cr());
        for (int i = 0; i < scallops; ++i)
            addDisc(canvas, along(from, to, (i + 0.5) / scallops) + down(depth - 1 + i * 5 % 8 * 0.28), 2.75);
        canvas.fill(c);
    };
    fringe(6, soil.darker(shade + 0.45));
    fringe(3.8, grass.darker(0.18 + shade * 0.6));
    fringe(0.4, grass.lighter(0.1));
}

void drawRockFace(Canvas& canvas, Point from, Point to, const Season& season, Chance& chance)
{
    canvas.polygon({from + down(16), to + down(16), to + down(kCliffDepth), from + down(kCliffDepth)});
    canvas.fill(season.rock.darker(0.6));
    for (double more : {4, 8, 13}) {
        canvas.polygon({from + down(kCliffDepth), to + down(kCliffDepth), to + down(kCliffDepth + more),
                        from + down(kCliffDepth + more)});
        canvas.fill(season.shadow.faded(0.28));
    }
    for (double top : {11, 26}) drawCourse(canvas, from, to, top, season, chance);
    const double length = std::abs(to.x - from.x);
    for (double x = chance.between(8, 60); x < length - 8 && !season.snow; x += chance.between(30, 90))
        drawIvy(canvas, along(from, to, x / length) + down(8), season, chance);
    // Tufts keep away from both ends, because the picture of a piece ends there.
    for (double x = 10; x < length - 9; x += chance.between(7, 19)) {
        const bool stone = chance.happens(season.palms || season.snow ? 0.8 : 0.25);
        const double room = std::min(x, length - x) * 1.25, size = std::min(room, chance.between(9, 18));
        drawPlantAt(canvas,
                    stone                 ? "boulder"
                    : chance.happens(0.3) ? "rosebush"
                                          : "bush",
                    along(from, to, x / length) + down(kCliffDepth + chance.between(3, 7)),
                    stone ? size * 0.7 : size, season, chance);
    }
}

// tiles COLOUR tuft=COLOUR dot=COLOUR: the tiles of a map side by side, each kind in two shades, like a mown
// lawn.
RECIPE(tiles)
{
    cairo_t* cr = canvas.cr();
    Chance chance(11);
    for (int i = 0; i < line.width / 44; ++i) {
        const Colour ground = colour(line.word(0)).lighter(i % 2 ? 0 : 0.07);
        cairo_save(cr);
        cairo_translate(cr, i * 44 + 22, 0);
        cairo_rectangle(cr, -22, 0, 44, 22);
        cairo_clip(cr);
        canvas.polygon(
            // Slightly larger than the tile, so that no gap shows.
            {{0, -0.6}, {23, 11}, {0, 22.6}, {-23, 11}});
        cairo_set_antialias(cr, CAIRO_ANTIALIAS_NONE);
        canvas.fill(ground);
        cairo_set_antialias(cr, CAIRO_ANTIALIAS_GOOD);
        drawLawn(canvas, i / 2, ground, line, chance);
        cairo_new_path(cr);
        cairo_restore(cr);
    }
}

// lip COLOUR wall=COLOUR side=l|r|c: the thickness of the town's ground, right below its edge.
RECIPE(lip)
{
    const Colour grass = colour(line.word(0)), soil = line.colour("wall", "soil");
    if (line.text("side") == "c") {
        for (double x : {0, 22}) drawTurf(canvas, {x, -3.5}, {11, 2}, grass, soil);
        return;
    }
    const auto [from, to] = edgeOf(line, {13, 2});
    drawTurf(canvas, from, to, grass, soil);
}

// rockwall SEASON side=l|r|c [kind=N]: a piece of the rock under the town.
RECIPE(rockwall)
{
    const Season season = seasonOf(line.word(0));
    Chance chance(line.width + line.number("kind", 1) * 7 + line.text("side")[0]);
    if (line.text("side") == "c") {
        const Point corner = {line.width / 2.0, 20};
        for (double x : {-kCliffStep.x, kCliffStep.x})
            drawRockFace(canvas, corner + Point{x, -kCliffStep.y}, corner, season, chance);
        return drawPlantAt(canvas, "boulder", corner + down(kCliffDepth + 6), 15, season, chance);
    }
    const auto [from, to] = edgeOf(line, {0, -4});
    drawRockFace(canvas, from, to, season, chance);
}

// nook SEASON side=l|r: the plants and stones where the town's cliff meets that of the land.
RECIPE(nook)
{
    const Season season = seasonOf(line.word(0));
    Chance chance(3);
    auto at = [&](double in, double y) { return Point{line.text("side") == "l" ? line.width - in : in, y}; };
    if (!season.snow) drawIvy(canvas, at(8, 14), season, chance);
    drawPlantAt(canvas, "boulder", at(17, kCliffDepth + 16), 19, season, chance);
    drawPlantAt(canvas, "bush", at(34, kCliffDepth + 26), 16, season, chance);
}

// groundview COLOUR c=COLOUR [tuft= dot=] [paved]: a small piece of ground with its edge, for the shop. A
// paved one takes the options of `floor`.
RECIPE(groundview)
{
    constexpr int kSide = 3;
    cairo_t* cr = canvas.cr();
    const Colour top = colour(line.word(0));
    const double zoom = line.width / (kSide * 44 + 16.0);
    cairo_translate(cr, line.width / 2.0, (line.height - (kSide * 22 + 18) * zoom) / 2);
    cairo_scale(cr, zoom, zoom);
    softSpot(canvas, seen({kSide, kSide}) + down(-6), kSide * 24, kSide * 10, colour("ink/30"));
    Chance chance(5);
    for (int i = 0; i < kSide * kSide; ++i) {
        const Point corner = seen({double(i % kSide), double(i / kSide)});
        cairo_save(cr);
        cairo_translate(cr, corner.x, corner.y);
        canvas.polygon({{0, -0.3}, {22.6, 11}, {0, 22.3}, {-22.6, 11}});
        canvas.fill(top.lighter(i % 2 * 0.12));
        if (!line.text("tuft").empty()) drawLawn(canvas, 7 - i % 4, top, line, chance);
        cairo_restore(cr);
    }
    for (Point side : {Point{0, kSide}, {kSide, 0}})
        drawTurf(canvas, seen(side), seen({kSide, kSide}), top, line.colour("c", "soil"));
    if (!line.has("paved")) return;
    Line floor = line;
    floor.columns = floor.rows = kSide;
    floor.width = kSide * 44 + 2 * kTileMargin, floor.height = kSide * 22 + 2 * kTileMargin;
    cairo_translate(cr, -floor.width / 2.0, -kTileMargin);
    findRecipe("floor")(canvas, floor);
}

}  // namespace art::land
