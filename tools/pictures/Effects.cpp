#include <algorithm>
#include <cmath>
#include <cstdio>
#include <sstream>
#include <stdexcept>

#include "Drawing.h"
#include "Widgets.h"

// Frames of small animations: a moving drawing, with sparks or drops around it.
namespace art {

namespace {

struct Motion {
    double x = 0, y = 0, turn = 0, scale = 1, alpha = 1;
};

// The position at time `t`, 0 to 1. Motions end where they began, except those that fly away.
Motion motionAt(const std::string& kind, double t)
{
    const double wave = std::sin(2 * M_PI * t);
    Motion m;
    if (kind == "swing") m.turn = -0.15 + 0.42 * wave, m.x = 0.1 * wave;
    if (kind == "pour") m.turn = -0.5 * std::min(1.0, 3 * std::sin(M_PI * t)), m.y = -0.06;
    if (kind == "dig") m.y = 0.12 * wave, m.turn = 0.2 + 0.18 * wave;
    if (kind == "bob") m.y = -0.08 * std::abs(wave);
    if (kind == "spin") m.turn = M_PI / 4 * t;  // an eighth of a turn is enough for a wheel with eight teeth
    if (kind == "flip") m.turn = M_PI * std::clamp(t * 2.5 - 1, 0.0, 1.0);
    if (kind == "hammer") m.turn = -0.7 * std::pow(std::abs(wave), 0.6) + 0.2;
    if (kind == "pulse") m.scale = 1 + 0.1 * wave;
    if (kind == "burst") m.scale = 0.35 + 0.75 * std::pow(t, 0.4), m.alpha = std::min(1.0, 2.4 * (1 - t));
    if (kind == "rise")
        m.y = 0.26 - 0.5 * t, m.alpha = std::min(1.0, 3 * (1 - t)),
        m.scale = 0.6 + 0.4 * std::min(1.0, t * 3);
    return m;
}

}  // namespace

// moving DRAWING motion=… frame=N of=N [with=DRAWING] [around=fall|fly|float]
RECIPE(moving)
{
    const double frames = std::max(1.0, line.number("of", 12)), t = (line.number("frame", 1) - 1) / frames;
    const double w = line.width, h = line.height, size = std::min(w, h) * line.number("size", 0.7);
    const Motion m = motionAt(line.text("motion", "bob"), t);
    const std::string around = line.text("around");
    auto small = [&] {
        const std::string name = line.text("with", "star");
        for (int i = 0; i < 6; ++i) {
            const double phase = std::fmod(t * (around == "fall" ? 2 : 1) + i * 5 % 6 / 6.0 + i * 0.07, 1.0),
                         s = size * 0.24;
            double x = 0, y = 0, alpha = std::min(1.0, 3 * (1 - phase));
            if (around == "fall") x = -w * 0.3 + (i % 3) * w * 0.09, y = h * (0.02 + 0.36 * phase);
            if (around == "fly")
                x = w * 0.46 * t * std::cos(i * M_PI / 3 + 0.4),
                y = h * 0.46 * t * std::sin(i * M_PI / 3 + 0.4), alpha = 1 - t;
            if (around == "float") x = w * (i - 2.5) * 0.14, y = h * (0.3 - 0.66 * phase);
            Canvas one(int(s) + 2, int(s) + 2);
            Style style;
            style.edge = 1;
            draw(one, name, sheetIn(one.box().grown(-1), name), style);
            canvas.place(one, w / 2 + x - s / 2, h / 2 + y - s / 2, 1, std::clamp(alpha, 0.0, 1.0));
        }
    };
    if (around == "fly") small();
    Canvas thing(int(size) + 4, int(size) + 4);
    drawIcon(thing, line.word(0), thing.box().grown(-1), line, 1.8);
    cairo_t* cr = canvas.cr();
    cairo_save(cr);
    cairo_translate(cr, w / 2 + m.x * w, h / 2 + m.y * h);
    cairo_rotate(cr, m.turn);
    canvas.place(thing, -size / 2 * m.scale - 2, -size / 2 * m.scale - 2, m.scale, m.alpha);
    cairo_restore(cr);
    if (!around.empty() && around != "fly") small();
}

// twinkle DRAWING at="x,y x,y" [size=N] frame=N of=N [fall=N]: small things that come and go over a picture.
RECIPE(twinkle)
{
    const double t = (line.number("frame", 1) - 1) / std::max(1.0, line.number("of", 8)),
                 size = line.number("size", 10);
    std::istringstream points(line.text("at"));
    int number = 0;
    for (std::string point; points >> point; ++number) {
        double x = 0, y = 0;
        if (std::sscanf(point.c_str(), "%lf,%lf", &x, &y) != 2)
            throw std::runtime_error("no point: " + point);
        const double phase = std::fmod(t + number * 0.37, 1.0),
                     s = size * (0.6 + 0.4 * std::sin(M_PI * phase));
        Canvas one(int(size) + 4, int(size) + 4);
        drawIcon(one, line.word(0), one.box().grown(-1), line, 0.8);
        canvas.place(one, x - s / 2, y + line.number("fall", 0) * phase - s / 2, s / size,
                     std::sin(M_PI * phase));
    }
}

// smoke frame=N of=N: puffs that rise from a chimney, whose top is the middle of the lower edge.
RECIPE(smoke)
{
    const double t = (line.number("frame", 1) - 1) / std::max(1.0, line.number("of", 12)), w = line.width,
                 h = line.height;
    for (int i = 0; i < 4; ++i) {
        const double phase = std::fmod(t + i / 4.0, 1.0), r = w * (0.09 + 0.17 * phase);
        canvas.ellipse({w * (0.5 + 0.12 * std::sin(5 * phase) + 0.1 * phase), h * (0.92 - 0.78 * phase)}, r,
                       r);
        canvas.fill(colour("white").faded(0.75 * std::sin(M_PI * std::min(1.0, phase + 0.2))));
    }
}

}  // namespace art
