#include <algorithm>
#include <cctype>
#include <cmath>
#include <cstdio>

#include "Figure.h"
#include "Materials.h"
#include "Widgets.h"

// Villagers, their cards, and the large figures in dialogues.
namespace art {

namespace {

constexpr int kWalkFrames = 6;

Pose poseOf(const Line& line)
{
    Pose pose;
    const std::string key = line.text("pose", "greet");
    const int frame = std::max(1, int(line.number("frame", 1)));
    if (key == "W" || key == "N") {
        const double phase = 2 * M_PI * (frame - 1) / kWalkFrames;
        pose.view = key == "W" ? Pose::View::Towards : Pose::View::Away;
        pose.step = std::cos(phase), pose.lift = -std::sin(phase), pose.bob = 2 * std::abs(pose.lift);
    } else if (key == "H") {
        pose.arms = Pose::Arms::Up, pose.step = frame % 2 ? 0.8 : -0.8, pose.mouth = "wide";
    } else if (key == "F") {
        pose.bob = frame == 2 ? 1 : 0, pose.eyes = frame == 4 ? "closed" : "open";
    } else {
        pose.arms = Pose::Arms::Greet;
    }
    pose.eyes = line.text("eyes", pose.eyes), pose.mouth = line.text("mouth", pose.mouth);
    return pose;
}

// Scale and outline of the large figures. The game places the moving eyes and mouths over them, so faces must
// keep their position.
constexpr double kPortraitUnit = 4.2, kPortraitEdge = 4.4;
const Point kPortraitCorner = {11, 46};

// Draws a caught troublemaker who jumps up, becomes thin and disappears in a cloud of dust.
void vanish(Canvas& canvas, const Line& line)
{
    const double t = (line.number("frame", 1) - 1) / 35, w = line.width, h = line.height;
    Line still = line;
    still.options["pose"] = t < 0.4 ? "F" : "H";
    Canvas person(line.width, line.height);
    findRecipe("person")(person, still);
    const double jump = h * 0.03 * std::abs(std::sin(t * 12)),
                 thin = t < 0.6 ? std::cos(t * 20) : 1 - (t - 0.6) / 0.4;
    cairo_save(canvas.cr());
    cairo_translate(canvas.cr(), w / 2, -jump);
    cairo_scale(canvas.cr(), std::max(0.1, std::abs(thin)), 1);
    canvas.place(person, -w / 2, 0, 1, std::clamp(2.6 * (1 - t), 0.0, 1.0));
    cairo_restore(canvas.cr());
    if (t < 0.55) return;
    const double puff = (t - 0.55) / 0.45;
    for (int i = 0; i < 7; ++i) {
        const double angle = i * 2 * M_PI / 7, far = w * (0.12 + 0.26 * puff),
                     r = w * 0.16 * std::sin(M_PI * std::min(1.0, puff + 0.15));
        canvas.ellipse({w / 2 + far * std::cos(angle), h * 0.62 + far * std::sin(angle)}, r, r);
        canvas.fill(colour("cream").faded(0.9 * (1 - puff)));
    }
}

}  // namespace

// person ID [pose=F|W|N|H|K frame=N] [tall=HEIGHT]: a villager. F stands, W walks to the lower left, N walks
// to the upper left, H is held in the air, and K is a caught troublemaker, who disappears within 36 frames.
// Without a pose the villager greets.
RECIPE(person)
{
    if (line.text("pose") == "K") return vanish(canvas, line);
    const double unit = line.number("tall", line.height) / 140;
    const Point corner = {line.width / 2.0 - 50 * unit, line.height - 131 * unit};
    Figure(canvas, line.word(0), corner, unit, std::clamp(unit * 1.2, 0.62, 3.0)).draw(poseOf(line));
}

// villagercard ID [back=COLOUR]: a villager in front of a medallion.
RECIPE(villagercard)
{
    const double w = line.width, h = line.height, unit = h / 150;
    const auto medallion = [&] { canvas.ellipse({w / 2, h * 0.56}, w * 0.47, h * 0.42); };
    medallion();
    meadow(canvas, canvas.box(), line.colour("back", "sky"), 0.74);
    medallion();
    canvas.stroke(colour("wood"), 4.5);
    canvas.stroke(colour("cream"), 2.5);
    canvas.ellipse({w / 2, 138 * unit}, 24 * unit, 4.5 * unit);
    canvas.fill(colour("pine/45"));
    Figure(canvas, line.word(0), {w / 2 - 50 * unit, 11 * unit}, unit, 1.7).draw(poseOf(line));
}

// meeting ID|DRAWING… [back=COLOUR]: villagers and things side by side on a meadow.
RECIPE(meeting)
{
    const double h = line.height, step = line.width / (double(line.words.size()) + 0.4);
    const auto frame = [&] { canvas.roundBox(canvas.box().grown(-3), 22); };
    frame();
    canvas.clipped([&] {
        frame();
        meadow(canvas, canvas.box(), line.colour("back", "sky"), 0.6);
        for (size_t i = 0; i < line.words.size(); ++i) {
            const std::string& word = line.words[i];
            const double x = step * (double(i) + 0.7), unit = h * 0.86 / 140;
            const bool person = std::isdigit(static_cast<unsigned char>(word[0]));
            canvas.ellipse({x, h * 0.92}, h * (person ? 0.16 : 0.2), h * 0.035);
            canvas.fill(colour("pine/40"));
            if (person)
                Figure(canvas, word, {x - 50 * unit, h * 0.93 - 129 * unit}, unit, 1.9).draw(poseOf(line));
            else
                drawIcon(canvas, word, {x - h * 0.25, h * 0.43, h * 0.5, h * 0.5}, Line(), 2);
        }
    });
    frame();
    canvas.stroke(colour("wood"), 6);
    frame();
    canvas.stroke(colour("cream"), 3);
}

// npc ID [grey]: the large figure of a character in dialogues.
RECIPE(npc)
{
    Figure(canvas, line.word(0), kPortraitCorner, kPortraitUnit, kPortraitEdge).draw(poseOf(line));
    if (line.has("grey")) canvas.tint([](Colour c) { return colour("ink").faded(0.55 * c.a); });
}

// npcpart ID eyes=half|closed or mouth=open|wide at=x,y: a part of that figure's face, which the game shows
// over it while the figure blinks or talks. `at` is the part's upper left corner on the figure.
RECIPE(npcpart)
{
    double x = 118, y = 78;
    std::sscanf(line.text("at").c_str(), "%lf,%lf", &x, &y);
    const double scale = line.number("scale", 1), unit = kPortraitUnit * scale;
    const Point corner = {kPortraitCorner.x * scale - x, kPortraitCorner.y * scale - y};
    Canvas whole(line.width, line.height);
    Figure figure(whole, line.word(0), corner, unit, kPortraitEdge * scale);
    figure.draw(poseOf(line));
    const auto show = [&](Point middle, double rx, double ry) {
        canvas.ellipse(figure.onFace(middle), rx * unit, ry * unit);
        canvas.clipped([&] { canvas.place(whole, 0, 0); });
    };
    if (!line.options.contains("eyes")) return show({50, 62.5}, 8, 5.6);
    for (double eye : {37.0, 63.0}) show({eye, 49}, 10.6, 9);
}

// bust ID [back=COLOUR] [round]: head and shoulders in a frame.
RECIPE(bust)
{
    const Colour c = line.colour("back", "sky");
    const Box body = canvas.box().grown(-2);
    const double r = line.has("round") ? line.width / 2.0 : line.number("r", line.width * 0.18);
    const double unit = line.width / 100.0;
    canvas.roundBox(body, r);
    meadow(canvas, body, c, 0.85);
    Figure figure(canvas, line.word(0), {line.width / 2.0 - 50 * unit, line.height * 0.08}, unit,
                  std::clamp(unit * 1.2, 0.9, 3.0));
    canvas.roundBox(body, r);
    canvas.clipped([&] { figure.draw({}); });
    canvas.roundBox(body, r);
    canvas.stroke(c.darker(0.55), 2.4);
}

// portrait COLOUR: the picture for players without a photo, a chick in a straw hat.
RECIPE(portrait)
{
    Line stranger = line;
    stranger.words = {"stranger"};
    stranger.options["back"] = line.word(0);
    findRecipe("bust")(canvas, stranger);
}

}  // namespace art
