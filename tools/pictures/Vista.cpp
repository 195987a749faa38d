/*
 * Paints a landscape from back to front: sky, clouds, two mountain ranges, a city if wanted,
 * hills, and then the land of a plan. The hills and the land go on a canvas of their own, so that
 * the tint of the light colours them but not the sky. Lamps, the glow of the sun and falling snow
 * are laid over the result, and the board comes last. The layers share one source of chance, so
 * adding or moving a random call changes what is drawn after it.
 */
#include <cmath>
#include <stdexcept>

#include "Land.h"
#include "Materials.h"
#include "Widgets.h"

// Landscapes under a sky, for the title, the intro and the loading screens.
namespace art::land {

namespace {

// The texts are colours for colour(). The sun's x is a part of the width and its y a part of the
// height above the horizon, not of the whole picture.
struct Light {
    const char *zenith, *horizon, *cloud, *mountain;
    const char* tint;  // colour of the light on the whole landscape
    Point sun;         // position in the sky, as parts of its size
};
// An unknown name makes the lookup in the constructor throw. Vista keeps a reference to its entry.
const std::map<std::string, Light> kLights = {
    {"day", {"#3fa9f0", "#d9f4fb", "white", "#7fa9dc", "#fffdf4", {0.1, 0.25}}},
    {"dawn", {"#7f9fe8", "#ffdcae", "#fff0e6", "#9a8fd0", "#ffeedd", {0.62, 0.38}}},
    {"dusk", {"#5c55a8", "#ffb070", "#ffc7ae", "#7c5c9c", "#ffdcc8", {0.26, 0.42}}},
    {"night", {"#141c52", "#5267b8", "#7684c6", "#34438c", "#a3b1ec", {0.86, 0.3}}},
};

class Vista {
public:
    Vista(Canvas& canvas, const Line& line)
        : canvas_(canvas),
          line_(line),
          season_(seasonOf(line.text("season", "valley"))),
          light_(kLights.at(line.text("light", "day"))),
          night_(line.text("light") == "night"),
          w_(line.width),
          horizon_(line.height * line.number("horizon", 0.38))
    {}

    void draw()
    {
        // An overlay gets no tint, glow or snow.
        if (line_.has("overlay")) return land(canvas_);
        sky();
        // Each cloud has its own slot of w / 6.6 and moves by up to 0.6 of it. At a width of 1280
        // a slot is 194 wide, so the first cloud lies between 0 and 116.
        for (int i = 0; i < 7; ++i)
            cloud({w_ * (i + chance_.between(0, 0.6)) / 6.6, horizon_ * chance_.between(0.16, 0.6)});
        // The far range comes first: taller and paler, so that it shows above the near one.
        mountains(0.66, 0.45, 3);
        mountains(0.46, 0.15, 11);
        if (line_.has("city")) city();
        Canvas lit(line_.width, line_.height);
        hills(lit, horizon_ * 0.84, 0.42, 15);
        hills(lit, horizon_ * 0.93, 0.2, 26);
        land(lit);
        const Colour tint = colour(light_.tint);
        // Each channel is multiplied. At night, #a3b1ec keeps about 64% of the red but 93% of the
        // blue. Alpha stays, so the sky still shows around the hills.
        lit.tint([&](Colour c) { return Colour{c.r * tint.r, c.g * tint.g, c.b * tint.b, c.a}; });
        canvas_.place(lit, 0, 0);
        // land() has filled the lamps. They are lit after the tint, which would otherwise dim
        // them.
        for (Point lamp : lamps_)
            for (double radius : {70, 16})
                softSpot(canvas_, lamp, radius, radius, colour(radius > 20 ? "gold/36" : "yellow++"));
        softSpot(canvas_, sun(), w_ * 0.5, w_ * 0.36, colour(light_.horizon).faded(night_ ? 0.1 : 0.2));
        if (season_.snow) specks(line_.height, 3.4);
    }

private:
    Point sun() const { return {w_ * light_.sun.x, horizon_ * light_.sun.y}; }
    // The edge of a ridge, waving by a part of the horizon's height. The height also selects the
    // row of noise, so ridges differ. Outlines, trees and the choice of visible things must all
    // use this function to agree.
    double crest(double x, double height) const
    {
        return height + noise({x / 260, height}) * horizon_ * 0.07;
    }

    void traceBelow(Canvas& canvas, const std::function<double(double)>& top) const
    {
        std::vector<Point> rim = {{w_, double(line_.height)}, {0, double(line_.height)}};
        // Runs past w so that the last point reaches the right edge even when the width is not a
        // multiple of 4.
        for (double x = 0; x < w_ + 4; x += 4) rim.push_back({x, top(x)});
        canvas.polygon(rim);
    }

    // Serves for both the stars and the snow; the number stays the same however large the area is.
    void specks(double down, double largest)
    {
        for (int i = 0; i < 220; ++i) {
            const double radius = largest * chance_.between(0.3, 1);
            canvas_.ellipse({chance_.between(0, w_), chance_.between(0, down)}, radius, radius);
            canvas_.fill(colour("white").faded(chance_.between(0.4, 0.95)));
        }
    }

    void sky()
    {
        band(canvas_, {0, 0, w_, horizon_}, colour(light_.zenith), colour(light_.horizon));
        // Before the sun, so that its glow and disc cover the stars.
        if (night_) specks(horizon_, 1.5);
        softSpot(canvas_, sun(), 170, 170, colour(night_ ? "sky/30" : "#fffbe8/70"));
        canvas_.ellipse(sun(), 38, 38);
        canvas_.fill(colour("#fffbe0"));
    }

    void cloud(Point foot)
    {
        const double size = chance_.between(18, 38);
        const Colour c = colour(light_.cloud);
        // All discs are in one path and filled once, so their overlaps do not show through the
        // translucent colour.
        cairo_new_path(canvas_.cr());
        for (int puff = -3; puff <= 3; ++puff) {
            // Puffs shrink by 23% per step from the middle, to 0.31 of the size at the ends.
            // Raising each by 0.85 of its radius gives the cloud a nearly flat base.
            const double radius = size * (1 - std::abs(puff) * 0.23) * chance_.between(0.75, 1.1);
            addDisc(canvas_, foot + Point{puff * size * 0.66, -radius * 0.85}, radius);
        }
        canvas_.fillDown(c.faded(0.95), c.mixed(colour(light_.zenith), 0.2).faded(0.75));
    }

    void mountains(double height, double haze, double seed)
    {
        const Colour rock = colour(light_.mountain).mixed(colour(light_.horizon), haze);
        // The seed shifts the first peak, to -33 for 3 and 39 for 11, so that the ranges do not
        // line up.
        for (double x = -60 + seed * 9; x < w_ + 100; x += chance_.between(130, 250)) {
            const double tall = horizon_ * height * chance_.between(0.7, 1.1);
            const Point peak = {x, horizon_ - tall};
            // Offsets from the peak in units of the mountain's height. The feet, at 1.1, lie just
            // below the horizon, where the hills cover them.
            auto at = [&](double across, double down) { return peak + Point{across, down} * tall; };
            canvas_.polygon({at(-1.9, 1.1), at(-0.75, 0.42), at(-0.5, 0.36), peak, at(0.6, 0.44),
                             at(0.85, 0.48), at(1.8, 1.1)},
                            14);
            canvas_.fillDown(rock, rock.mixed(colour(light_.horizon), 0.6));
            // The snow cap and the shaded right side reach beyond the mountain, and the clip trims
            // them to its outline.
            canvas_.clipped([&] {
                canvas_.polygon({at(-0.6, 0.3), at(-0.24, 0.24), at(-0.12, 0.33), at(0.04, 0.23),
                                 at(0.2, 0.32), at(0.5, 0.22), at(0, -0.3)},
                                4);
                canvas_.fill(colour(light_.cloud).faded(0.85));
                canvas_.polygon({peak, at(0.12, 0.3), at(-0.02, 0.52), at(0.35, 1.1), at(2, 1.1), at(1, 0)});
                canvas_.fillDown(colour(light_.zenith).darker(0.2).faded(0.26),
                                 colour(light_.zenith).faded(0));
            });
        }
    }

    void city()
    {
        for (double x = w_ * 0.1; x < w_ * 0.27; x += chance_.between(11, 17)) {
            // The upper limit is 0.5 at the centre of the city and falls to 0.33 at its ends, so
            // it stays above the lower limit of 0.26.
            const double tall = horizon_ * chance_.between(0.26, 0.5 - std::abs(x / w_ - 0.185) * 2);
            band(canvas_, {x, horizon_ - tall, 16, tall},
                 colour(light_.mountain).darker(chance_.between(0.1, 0.3)), colour(light_.mountain));
            for (int pane = 0; pane < 12; ++pane) {
                canvas_.roundBox({x + 3 + pane % 2 * 6, horizon_ - tall + 5 + pane / 2 * 8, 3, 4}, 0);
                if (chance_.happens(0.6)) canvas_.fill(colour("yellow+"));
            }
        }
    }

    void hills(Canvas& canvas, double height, double haze, double trees)
    {
        // The haze is painted only where something is already painted. On a separate canvas that
        // means this hill and its trees; on the shared one it would also cover the ridge behind.
        Canvas far(line_.width, line_.height);
        traceBelow(far, [&](double x) { return crest(x, height); });
        far.fill(season_.grass.mixed(season_.shady, 0.5));
        // `trees` sets both size and spacing: 15 gives steps of 3 to 7.5. Where the noise is low,
        // gaps remain between the groves.
        for (double x = 0; x < w_; x += trees * chance_.between(0.2, 0.5))
            if (noise({x / 70, height}) > -0.15)
                drawPlantAt(far, season_.snow || chance_.happens(0.4) ? "pine" : "tree",
                            {x, crest(x, height) + trees * chance_.between(0.2, 0.7)},
                            trees * chance_.between(0.8, 1.3), season_, chance_);
        cairo_set_operator(far.cr(), CAIRO_OPERATOR_ATOP);
        const Colour air = colour(light_.horizon).mixed(colour(light_.mountain), 0.4).faded(haze);
        band(far, far.box(), air, air);
        canvas.place(far, 0, 0);
    }

    void land(Canvas& canvas)
    {
        // The zoom is relative to a width of 1280, so a picture 640 wide shows the same view at
        // half the scale.
        Land land(
            canvas, season_,
            {{w_ / 2, line_.height * line_.number("middle", 0.62)}, line_.number("zoom", 1.55) * w_ / 1280});
        land.follow(line_.word(0));
        if (!line_.has("overlay")) {
            traceBelow(canvas, [&](double x) { return crest(x, horizon_); });
            canvas.clipped([&] {
                land.paintGround();
                const Colour air = season_.sunny.lighter(0.3);
                band(canvas, {0, horizon_ * 0.9, w_, horizon_ * 0.4}, air.faded(0.6), air.faded(0));
            });
        }
        // Outside the clip, so that tall things can rise above the crest. Those whose foot is not
        // at least 8 below it are left out, in an overlay too, so that it matches the vista
        // underneath.
        land.paintThings([&](Point foot) { return foot.y > crest(foot.x, horizon_) + 8; });
        lamps_ = land.lights();
    }

    Canvas& canvas_;
    const Line& line_;
    const Season& season_;
    const Light& light_;
    bool night_;
    double w_, horizon_;
    // Must stay below horizon_, since members are initialised in the order of declaration and this
    // one reads it.
    Chance chance_{horizon_};
    std::vector<Point> lamps_;
};

// The game writes a sentence on the board (addBoardText).
void drawBoard(Canvas& canvas, const Line& line)
{
    const double w = canvas.width(), h = canvas.height();
    const Box board = {w * 0.13, h * 0.85, w * 0.74, h * 0.115};
    canvas.roundBox(board, 18);
    canvas.shadow(8, 4, colour("black/50"));
    plank(canvas, board, 18, kTimber);
    sheetOfPaper(canvas, board.grown(-7), 12, colour("cream"));
    // The arrow starts 30 inside the board's right edge and sticks out by 34.
    if (line.has("next"))
        drawIcon(canvas, "arrow-right", {board.x + board.w - 30, board.y + 8, 64, 58}, line, 3);
}

}  // namespace

// vista PLAN [season=…] [light=day|dawn|dusk|night] [zoom=…] [horizon=PART] [middle=PART] [city] [board]:
// `middle` is the height of tile 0,0. next: an arrow beside the board, for a slide that waits for a tap.
// overlay: only what stands in the plan, to be laid over another vista.
RECIPE(vista)
{
    Vista(canvas, line).draw();
    if (line.has("board")) drawBoard(canvas, line);
}

}  // namespace art::land
