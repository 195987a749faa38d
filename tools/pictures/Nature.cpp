/*
 * Draws plants, rocks and soft spots of colour for landscapes, in the colours of a named season.
 * drawPlant() looks up a kind, scales the canvas and runs one method of a short-lived Plant, which
 * draws upwards from its foot at the origin. Variation comes from the caller's Chance, so the
 * order and number of draws decide the picture: an extra draw changes whatever uses the same
 * Chance afterwards. Tree crowns, pine tiers and fronds are layered from dark shapes to lit ones,
 * mixed from the season's leaf or pine colour with kDeepShade and kSunlight. noise() uses no
 * Chance and depends only on the position.
 */
#include "Nature.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <stdexcept>

namespace art::land {

namespace {

const Colour kSnow = {0.98, 0.99, 1}, kDeepShade = {0.07, 0.25, 0.27}, kSunlight = {0.98, 1, 0.55};

std::vector<Colour> colours(std::initializer_list<const char*> names)
{
    std::vector<Colour> all;
    for (const char* name : names) all.push_back(colour(name));
    return all;
}

Season season(std::initializer_list<const char*> ground, std::initializer_list<const char*> leaves,
              std::initializer_list<const char*> flowers)
{
    // `ground` must hold nine names in the order of Season's first nine fields; a shorter list
    // would be read past its end.
    const auto c = colours(ground);
    return {c[0], c[1], c[2], c[3], c[4], c[5], c[6], c[7], c[8], colours(leaves), colours(flowers)};
}

// The keys are views of string literals, which live as long as the program, so the map can keep
// them.
std::map<std::string_view, Season> allSeasons()
{
    std::map<std::string_view, Season> all = {
        {"valley", season({"#7cc14f", "#a3d55b", "#5aaa4c", "#a06c45", "#c2ad96", "#ecd49c", "#45b4e3",
                           "#338a5c", "#1c5a48/42"},
                          {"#5db548", "#4aa54c", "#7cc244", "#3f9a55", "#8fc640"},
                          {"white", "yellow", "pink", "white", "#b79cf0"})},
        {"coast", season({"#93cb5c", "#c3dc74", "#6db858", "#c29462", "#dcc09a", "#f8e6b2", "#2cb0dc",
                          "#3b9668", "#1c5a58/36"},
                         {"#4fb45a", "#3fa866", "#7cc44c"}, {"white", "coral", "pink", "yellow"})},
        {"snow", season({"#e6f0f9", "#ffffff", "#c9dcf1", "#8b8197", "#a3adc2", "#d5dfee", "#8fd0ee",
                         "#357c72", "#4a6cb0/32"},
                        {"#9cc2d6", "#6fa6a0", "#b5c9e6"}, {"#ffffff", "#bcd6f2"})},
        {"evening", season({"#bdbd58", "#e6cb6a", "#97a956", "#96583f", "#c79a80", "#f0c68c", "#6f9fd6",
                            "#4b7556", "#5a2a58/42"},
                           {"#f0922e", "#dd5a38", "#f5bb38", "#c9703a", "#a5a83e"},
                           {"orange", "yellow", "coral", "cream"})},
    };
    // Copied once the valley is complete, so the lake has the same colours.
    all["lake"] = all["valley"];
    all["snow"].snow = all["coast"].palms = true;
    return all;
}

class Plant {
public:
    // Picks the plant's leaf colour, which takes a draw from `chance` for every kind, even a
    // boulder. The canvas, season and chance are kept by reference and must outlive the plant.
    Plant(Canvas& canvas, const Season& season, Chance& chance)
        : canvas_(canvas), season_(season), chance_(chance), leaf_(chance.oneOf(season.leaves))
    {}

    // All plants are drawn with a height of 100.
    void tree()
    {
        trunk();
        crown({0, -60}, 38, 33, 17);
    }
    void blossom()
    {
        // Set before tree() because crown() mixes all its shades from leaf_. In snow the season's
        // own colour stays.
        if (!season_.snow) leaf_ = colour("#f8a9c4");
        tree();
    }
    void poplar()
    {
        trunk();
        // The lower mass comes first, so that the upper one overlaps it.
        crown({0, -44}, 20, 27, 12);
        crown({0, -72}, 15, 26, 10);
    }
    void bush() { crown({0, -44}, 62, 44, 30); }
    void rosebush()
    {
        bush();
        // Chosen once, so that all flowers on a bush match.
        const Colour petal = season_.snow ? colour("red") : chance_.oneOf(season_.flowers);
        for (int i = 0; i < 9; ++i) flower(chance_.around({0, -48}, 52, 36), 6.5, petal);
    }

    void pine()
    {
        trunk();
        const Colour needles = season_.pine.mixed(leaf_, chance_.between(0, season_.snow ? 0.1 : 0.3));
        for (int tier = 0; tier < 4; ++tier) {
            // Tiers go upwards, get narrower and overlap: the lowest spans −14 to −50 and the
            // highest −69.5 to −99.5, which gives the full height of 100.
            const double half = 30 - tier * 6.0, foot = -14 - tier * 18.5, top = foot - 36 + tier * 2;
            bough(half, foot, top);
            canvas_.stroke(needles.mixed(kDeepShade, 0.7), 2.4);
            canvas_.fillDown(needles.mixed(kDeepShade, 0.3), needles.mixed(kSunlight, 0.1 + tier * 0.04));
            canvas_.clipped([&] {
                // The snow is narrower and ends 7 higher than the bough, so a fringe of needles
                // stays visible below it.
                if (season_.snow) bough(half * 0.92, foot - 7, top - 3), canvas_.fill(kSnow);
                // Shades the right half. The shape is larger than the bough and relies on the
                // clip.
                canvas_.polygon({{0, top}, {half * 0.22, foot + 9}, {half + 4, foot + 9}, {half + 4, top}});
                canvas_.fill(season_.snow ? season_.shadow : kDeepShade.faded(0.28));
            });
        }
    }

    void palm()
    {
        const Point top = {chance_.between(-20, 20), -70};
        canvas_.curve({{0, 0}, {top.x * 0.25, -36}, top}, false);
        canvas_.stroke(colour("bark-"), 8.5);
        canvas_.stroke(colour("wood+"), 6);
        for (int i = 0; i < 8; ++i) {
            // Even fronds go left and odd ones right. The integer division gives both of a pair
            // the same distance from upright: 0.45 * 0.68, about 0.31 radians, for the first pair
            // and 3.45 * 0.68, about 2.35, for the last, which hangs down.
            const double angle = -M_PI / 2 + (i / 2 + 0.45) * (i % 2 ? 0.68 : -0.68);
            frond(top, {std::cos(angle) * 42, std::sin(angle) * 26 + 5}, 0.04 * i);
        }
        for (double x : {-3.5, 3.5}) {
            canvas_.ellipse(top + Point{x, 4}, 3.8, 3.8);
            canvas_.fillToy(colour("bark"));
        }
    }

    void boulder()
    {
        const Colour rock = season_.rock.mixed(colour("slate+"), 0.35);
        // `knee` is where the top, the front and the shaded side of the rock meet.
        const Point peak = {chance_.between(-25, 10), -92}, knee = {chance_.between(5, 25), -48};
        const Point left = {-62, chance_.between(-66, -44)}, right = {55, chance_.between(-76, -50)};
        canvas_.polygon({{-80, -2}, left, peak, right, {80, -2}, {16, 18}}, 18);
        // Stroked before the fill, which hides the inner half and leaves an edge 4 wide.
        canvas_.stroke(rock.darker(0.6), 8);
        canvas_.fillToy(rock);
        canvas_.clipped([&] {
            // Both faces extend past the outline, so that the clip gives them exactly the rock's
            // edge.
            canvas_.polygon({knee, right, {90, -40}, {90, 30}, {14, 30}});
            canvas_.fill(rock.darker(0.28));
            canvas_.polygon({left + Point{-20, 0}, peak + Point{0, -20}, right + Point{10, -6}, knee}, 8);
            canvas_.fill(season_.snow ? kSnow : rock.lighter(0.42));
        });
    }

    void reeds()
    {
        for (int i = 0; i < 9; ++i) {
            const double x = chance_.between(-26, 26);
            const Point tip = {x * 2, chance_.between(-92, -52)};
            canvas_.curve({{x, 0}, {x * 1.25, tip.y / 2}, tip}, false);
            canvas_.stroke(season_.snow ? colour("sand-") : leaf_.mixed(kDeepShade, 0.12 * (i % 3)), 6);
            // Only stalks 0, 3 and 6 carry a brown head.
            if (i % 3) continue;
            canvas_.ellipse(tip, 6, 14);
            canvas_.fill(colour("bark"));
        }
    }

    void blooms()
    {
        if (season_.snow) return;
        const Colour petal = chance_.oneOf(season_.flowers);
        for (int i = 0; i < 5; ++i) {
            // Every second head stands 42 higher, so that the wide flowers do not form one row.
            const Point head = {-64.0 + i * 32, chance_.between(-40, -22) - i % 2 * 42};
            canvas_.curve({{head.x * 0.5, 4}, head}, false);
            canvas_.stroke(season_.shady.mixed(kDeepShade, 0.2), 8);
            flower(head, 19, petal);
        }
    }

private:
    void trunk()
    {
        canvas_.polygon({{-8, 1}, {-4, -9}, {-4, -45}, {4, -45}, {4, -9}, {8, 1}, {0, 3}}, 2);
        canvas_.stroke(colour("bark--"), 2.2);
        // Dark at the top, where the crown casts its shade.
        canvas_.fillDown(colour("bark--"), colour("wood"));
    }

    void flower(Point middle, double radius, Colour petal)
    {
        canvas_.ellipse(middle, radius, radius);
        canvas_.fill(petal);
        canvas_.ellipse(middle, radius * 0.38, radius * 0.38);
        canvas_.fill(colour("gold"));
    }

    // Makes the path of a round mass of leaves with a scalloped edge.
    void clump(Point middle, double radius)
    {
        // Adds to the current path without clearing it, so that crown() can join many clumps into
        // one shape. Callers must start with cairo_new_path().
        addDisc(canvas_, middle, radius * 0.8);
        for (int i = 0; i < 9; ++i) {
            // Adding middle.x turns the scallops by a different amount in each clump, so
            // neighbours do not look alike.
            const double angle = i * 2 * M_PI / 9 + middle.x;
            addDisc(canvas_, middle + Point{std::cos(angle), std::sin(angle) * 0.9} * (radius * 0.7),
                    radius * 0.33);
        }
    }

    // Paints a dark silhouette of all clumps first and then lights them one by one. `rx` and `ry`
    // are the crown's half width and half height, and `radius` is the size of a clump; 0.85 of it
    // must be less than both, or the ring of clumps turns inside out.
    void crown(Point middle, double rx, double ry, double radius)
    {
        std::vector<Point> clumps = {middle};
        for (int i = 0; i < 9; ++i) {
            const double angle = i * 2 * M_PI / 9 + chance_.between(-0.2, 0.2),
                         out = chance_.between(0.88, 1.1);
            clumps.push_back(
                middle +
                Point{std::cos(angle) * (rx - radius * 0.85), std::sin(angle) * (ry - radius * 0.85)} * out);
        }
        // An extra clump up and to the left of the middle, towards the light.
        clumps.push_back(middle + Point{-rx * 0.16, -ry * 0.22});
        cairo_new_path(canvas_.cr());
        for (Point one : clumps) clump(one, radius);
        // All clumps are one path here. The fill after the stroke hides the lines inside the
        // crown, so only the outer edge remains.
        canvas_.stroke(leaf_.mixed(kDeepShade, 0.68), radius * 0.15);
        canvas_.fill(leaf_.mixed(kDeepShade, 0.4));
        // Lower clumps are painted first and higher ones overlap them. The last clump is left out
        // of the sorting so that it stays on top. A stable sort keeps equal heights in the same
        // order on every platform.
        std::stable_sort(clumps.begin(), clumps.end() - 1, [](Point a, Point b) { return a.y > b.y; });
        for (Point one : clumps)
            lightClump(one, radius, 0.5 - (one.x - middle.x) / rx * 0.35 - (one.y - middle.y) / ry * 0.6);
    }

    // `light` is 0 at the crown's lower right and 1 at its upper left.
    void lightClump(Point middle, double radius, double light)
    {
        const Colour base = leaf_.mixed(kDeepShade, std::max(0.0, 0.3 - light * 0.45));
        // Yellow light would spoil the pink of blossom(), whose blue is about 0.77, so such leaves
        // are lit with white instead.
        const Colour lit = season_.snow ? base.mixed(kSnow, std::min(1.0, 0.5 + light))
                                        : base.mixed(leaf_.b > 0.6 ? kSnow : kSunlight, 0.08 + 0.3 * light);
        cairo_new_path(canvas_.cr());
        // Smaller than the silhouette and moved to the upper left, so the dark layer shows through
        // as shade at the lower right.
        clump(middle + Point{-0.06, -0.1} * radius, radius * 0.88);
        canvas_.fillDown(lit, base.mixed(kDeepShade, 0.08));
        for (int i = 0; i < 4; ++i) {
            const Point leaf =
                chance_.around(middle + Point{-0.2, -0.35} * radius, radius * 0.5, radius * 0.4);
            canvas_.ellipse(leaf, radius * 0.14, radius * 0.09);
            canvas_.fill(lit.lighter(0.28).faded(0.8));
        }
    }

    // Makes only the path of one tier; pine() paints it, and calls it again for the snow.
    void bough(double half, double foot, double top)
    {
        // The side points lie 4 below a straight line from tip to foot, so the sides curve
        // inwards.
        std::vector<Point> rim = {
            {-half * 0.5, (foot + top) / 2 + 4}, {0, top}, {half * 0.5, (foot + top) / 2 + 4}};
        for (int i = 0; i <= 8; ++i) {
            const double across = 1 - i / 4.0;
            // Goes from right to left, to continue the outline without crossing it. The foot sags
            // by 7 in the middle, and every odd point is raised by 4.5 to make the jagged edge.
            rim.push_back({half * across, foot + 7 * (1 - across * across) - (i % 2) * 4.5});
        }
        canvas_.polygon(rim, 1.6);
    }

    void frond(Point root, Point way, double light)
    {
        // The middle is raised and the tip lowered, so the frond arches and droops.
        const Point middle = root + way * 0.52, tip = root + way + Point{0, 7};
        canvas_.curve({root, middle + Point{0, -11}, tip, tip, middle + Point{0, 1}}, true);
        canvas_.stroke(leaf_.mixed(kDeepShade, 0.6), 2.2);
        canvas_.fillDown(leaf_.mixed(kSunlight, light), leaf_.mixed(kDeepShade, 0.3));
        canvas_.curve({root, middle + Point{0, -6}, tip}, false);
        canvas_.stroke(leaf_.mixed(kSunlight, 0.5), 0.9);
    }

    Canvas& canvas_;
    const Season& season_;
    Chance& chance_;
    Colour leaf_;
};

}  // namespace

Point Chance::around(Point middle, double rx, double ry)
{
    // The square root spreads points evenly over the area. Half of them fall within 0.71 of the
    // way out, which encloses half the ellipse; without the root they would crowd in the middle.
    const double angle = between(0, 2 * M_PI), out = std::sqrt(between(0, 1));
    return middle + Point{std::cos(angle) * rx, std::sin(angle) * ry} * out;
}

// Smooth noise from −1 to 1: hashes the four whole-numbered corners around the point and blends
// their values, so neighbouring cells agree along their shared edge.
double noise(Point at)
{
    // floor() also works left of and above 0: −0.3 belongs to cell −1 with an offset of 0.7,
    // whereas a plain cast would give cell 0.
    const double left = std::floor(at.x), top = std::floor(at.y);
    auto corner = [&](int right, int down) {
        // Unsigned arithmetic may wrap around, so large products and negative cells are well
        // defined.
        uint32_t v = uint32_t(int(left) + right) * 374761393u + uint32_t(int(top) + down) * 668265263u;
        v = (v ^ v >> 13) * 1274126177u;
        // Keeps ten bits and maps 0 to −1 and 1023 to 1.
        return ((v ^ v >> 16) & 1023) / 511.5 - 1;
    };
    // Flat at 0 and 1, so that no creases show at the cell borders; 0.25 becomes about 0.16.
    auto ease = [](double t) { return t * t * (3 - 2 * t); };
    const double x = ease(at.x - left), y = ease(at.y - top);
    return std::lerp(std::lerp(corner(0, 0), corner(1, 0), x), std::lerp(corner(0, 1), corner(1, 1), x), y);
}

const Season& seasonOf(std::string_view name)
{
    // Built on the first call and kept until the program ends, so callers may hold on to the
    // returned reference.
    static const auto kSeasons = allSeasons();
    const auto found = kSeasons.find(name);
    if (found == kSeasons.end()) throw std::runtime_error("no such season: " + std::string(name));
    return found->second;
}

void drawPlant(Canvas& canvas, const std::string& kind, double size, const Season& season, Chance& chance)
{
    static const std::map<std::string, void (Plant::*)()> kKinds = {
        {"tree", &Plant::tree},         {"blossom", &Plant::blossom}, {"poplar", &Plant::poplar},
        {"pine", &Plant::pine},         {"palm", &Plant::palm},       {"bush", &Plant::bush},
        {"rosebush", &Plant::rosebush}, {"boulder", &Plant::boulder}, {"reeds", &Plant::reeds},
        {"blooms", &Plant::blooms}};
    const auto found = kKinds.find(kind);
    // Checked before cairo_save(), so an unknown kind leaves this function's canvas state
    // untouched.
    if (found == kKinds.end()) throw std::runtime_error("no such plant: " + kind);
    cairo_save(canvas.cr());
    // Plants are designed 100 high, so a size of 50 halves them, line widths included. The size
    // must not be 0, which cairo rejects as a scale.
    cairo_scale(canvas.cr(), size / 100, size / 100);
    Plant plant(canvas, season, chance);
    (plant.*found->second)();
    cairo_restore(canvas.cr());
}

void drawPlantAt(Canvas& canvas, const std::string& kind, Point foot, double size, const Season& season,
                 Chance& chance)
{
    cairo_save(canvas.cr());
    cairo_translate(canvas.cr(), foot.x, foot.y);
    drawPlant(canvas, kind, size, season, chance);
    cairo_restore(canvas.cr());
}

void softSpot(Canvas& canvas, Point middle, double rx, double ry, Colour c)
{
    cairo_t* cr = canvas.cr();
    canvas.ellipse(middle, rx, ry);
    cairo_save(cr);
    cairo_translate(cr, middle.x, middle.y);
    // Stretches the unit circle of the gradient to the ellipse. The path was made before and keeps
    // its shape. Neither radius may be 0.
    cairo_scale(cr, rx, ry);
    cairo_pattern_t* spot = cairo_pattern_create_radial(0, 0, 0, 0, 0, 1);
    // Most of the fading happens between 0.45 and 0.78 of the way out: a colour with an alpha of
    // 0.5 has 0.4 and 0.11 there.
    for (auto [at, alpha] : {std::pair{0.0, 1.0}, {0.45, 0.8}, {0.78, 0.22}, {1.0, 0.0}})
        cairo_pattern_add_color_stop_rgba(spot, at, c.r, c.g, c.b, c.a * alpha);
    cairo_set_source(cr, spot);
    cairo_fill(cr);
    // The context holds its own reference to the pattern, so this one can be released.
    cairo_pattern_destroy(spot);
    cairo_restore(cr);
}

// Adds to the current path, so that many lines can be painted with a single stroke.
void addLine(Canvas& canvas, Point from, Point to)
{
    cairo_move_to(canvas.cr(), from.x, from.y);
    cairo_line_to(canvas.cr(), to.x, to.y);
}

void addDisc(Canvas& canvas, Point middle, double radius)
{
    // Without a new sub-path, cairo would draw a line from the previous point to the start of the
    // arc.
    cairo_new_sub_path(canvas.cr());
    cairo_arc(canvas.cr(), middle.x, middle.y, radius, 0, 2 * M_PI);
}

}  // namespace art::land
