#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "Drawing.h"
#include "Widgets.h"

// Villagers and talking portraits. A person is a drawing without shapes in drawings/people.txt: its "colours"
// tell the look,
//
//     700002 hair=ponytail h=orange s=skin c=leaf l=navy hat=straw
//
// h hair, s skin, c clothes, l legs and dress hem, d second colour of the clothes and of hats.
// hair: short, bob, long, ponytail, buns, curly, bald; extras: hat=straw|cap|chef|bow, beard=white,
// glasses=ink, apron=white, dress=yes, kind=cat|dog|bear. All are drawn on a sheet 100 wide and 132 high,
// feet at 128.
namespace art {

namespace {

struct Pose {
    std::string view = "front";  // front, side (towards the lower left), back (towards the upper left)
    double step = 0;             // −1 … 1: which leg is ahead
    double bob = 0;              // the whole body up
    bool held = false;
    std::string eyes = "open", mouth = "smile";  // eyes: open, half, closed; mouth: smile, open, wide
};

class Person {
public:
    Person(Canvas& canvas, const std::string& look, Point corner, double unit, double edge)
        : canvas_(canvas), corner_(corner), unit_(unit), edge_(edge)
    {
        const Drawing* found = findDrawing(look);
        if (!found) throw std::runtime_error("no such person: " + look);
        look_ = found->colours;
    }

    void draw(const Pose& pose)
    {
        pose_ = pose;
        for (bool ink : {true, false}) {  // as in drawings: first the outline around the whole
            ink_ = ink;
            if (pose_.view != "back") hairBehind();
            body();
            if (pose_.view == "back") hairBehind();
            head();
        }
        face();
    }
    void face()
    {
        ink_ = false;
        if (pose_.view == "back") return;
        const double turn = pose_.view == "side" ? -8 : 0;
        eyes(turn);
        mouth(turn);
    }
    void eyes(double turn)
    {
        for (double side : {-1.0, 1.0}) {
            const double x = 50 + turn + side * 12.5;
            disc({x + side * 6, 57}, 5, 3.2, colour("coral/55"), false);
            if (pose_.eyes == "open") {
                disc({x, 48}, 4.2, 6, colour("black"), false);
                disc({x + 1.4, 45.6}, 1.6, 2, colour("white"), false);
                disc({x - 1.2, 50.6}, 0.9, 1.1, colour("white/80"), false);
                curve({{x - 4.5, 38.5}, {x, 37 + side * 0.2}, {x + 4.5, 38.5}}, 1.6, hair().darker(0.3));
            } else if (pose_.eyes == "half") {
                disc({x, 49.5}, 4.2, 3, colour("black"), false);
                curve({{x - 5, 48}, {x, 46.4}, {x + 5, 48}}, 1.8, colour("ink"));
            } else {
                curve({{x - 5, 48.5}, {x, 51}, {x + 5, 48.5}}, 2, colour("ink"));
            }
        }
        if (has("glasses"))
            for (double side : {-1.0, 1.0}) {
                canvas_.ellipse(at({50 + turn + side * 12.5, 48}), 9 * unit_, 9 * unit_);
                canvas_.stroke(colour(look_["glasses"]), 1.8 * unit_);
            }
    }
    void mouth(double turn)
    {
        const double x = 50 + turn;
        if (isAnimal()) {
            disc({x, 54}, 3.4, 2.4, colour("ink"), false);
            curve({{x - 6, 58}, {x - 3, 60}, {x, 57.5}, {x + 3, 60}, {x + 6, 58}}, 1.6, colour("ink"));
            if (pose_.mouth != "smile")
                disc({x, 61}, 3, pose_.mouth == "wide" ? 3.6 : 2.2, colour("red-"), false);
            return;
        }
        if (pose_.mouth == "smile") {
            curve({{x - 5, 59}, {x, 62}, {x + 5, 59}}, 1.9, colour("ink"));
        } else {
            const double open = pose_.mouth == "wide" ? 5 : 3;
            disc({x, 60.5}, 5, open, colour("red--"), false);
            disc({x, 60.5 + open * 0.45}, 3, open * 0.45, colour("coral"), false);
        }
        if (has("beard"))
            for (double side : {-1.0, 1.0})
                disc({x + side * 5, 57}, 6, 2.8, colour(look_["beard"]).darker(0.04), false);
    }

private:
    bool has(const char* what) const { return look_.count(what) > 0; }
    std::string text(const char* what) const
    {
        auto found = look_.find(what);
        return found == look_.end() ? "" : found->second;
    }
    Colour part(const char* what, const char* otherwise) const
    {
        return colour(has(what) ? text(what) : otherwise);
    }
    Colour hair() const { return part("h", "bark"); }
    Colour skin() const { return part("s", "skin"); }
    bool isAnimal() const { return has("kind"); }

    Point at(Point p) const { return {corner_.x + p.x * unit_, corner_.y + (p.y - pose_.bob) * unit_}; }
    std::vector<Point> all(std::vector<Point> points) const
    {
        for (Point& p : points) p = at(p);
        return points;
    }
    void finish(Colour c, bool outline = true)
    {
        if (ink_) {
            if (outline) canvas_.stroke(kInk, 2 * edge_);
            return;
        }
        canvas_.fillToy(c);
        if (outline) canvas_.stroke(c.darker(0.45).faded(0.8), edge_ * 0.45);
    }
    void disc(Point m, double rx, double ry, Colour c, bool outline = true)
    {
        canvas_.ellipse(at(m), rx * unit_, ry * unit_);
        if (outline)
            finish(c);
        else if (!ink_)
            canvas_.fill(c);
    }
    void blob(const std::vector<Point>& points, Colour c, bool outline = true)
    {
        canvas_.curve(all(points), true);
        finish(c, outline);
    }
    void poly(const std::vector<Point>& points, double rounding, Colour c, bool outline = true)
    {
        canvas_.polygon(all(points), rounding * unit_);
        finish(c, outline);
    }
    void curve(const std::vector<Point>& points, double width, Colour c, bool outline = false)
    {
        canvas_.curve(all(points), false);
        if (!ink_)
            canvas_.stroke(c, width * unit_);
        else if (outline)
            canvas_.stroke(kInk, width * unit_ + 2 * edge_);
    }

    void hairBehind()
    {
        const std::string style = text("hair");
        const Colour h = hair();
        if (style == "long")
            blob({{20, 30}, {50, 6}, {80, 30}, {84, 62}, {80, 88}, {50, 92}, {20, 88}, {16, 62}},
                 h.darker(0.12));
        if (style == "bob")
            blob({{20, 28}, {50, 6}, {80, 28}, {86, 54}, {78, 72}, {50, 74}, {22, 72}, {14, 54}},
                 h.darker(0.12));
        if (style == "ponytail")
            blob({{70, 18}, {90, 16}, {100, 38}, {92, 66}, {80, 60}, {82, 40}}, h.darker(0.08));
        if (style == "buns")
            for (double side : {-1.0, 1.0}) disc({50 + side * 27, 15}, 11, 11, h);
        if (style == "curly")
            for (auto [x, y] : {std::pair{16, 44},
                                {20, 26},
                                {34, 12},
                                {52, 8},
                                {68, 13},
                                {81, 27},
                                {84, 45},
                                {20, 60},
                                {80, 60}})
                disc({double(x), double(y)}, 12, 12, h);
    }

    void body()
    {
        const Colour clothes = part("c", "blue"), legs = part("l", "navy"), second = part("d", "white");
        const double s = pose_.step, swing = pose_.held ? 0 : s;
        const bool back = pose_.view == "back";
        for (double side : {-1.0, 1.0}) {  // legs and shoes
            const double lift = pose_.held ? -3 : std::max(0.0, side * s) * 5,
                         ahead = pose_.view == "front" ? 0 : side * s * 5;
            const double x = 50 + side * 7 - ahead, foot = 122 - lift + (pose_.held ? 3 * side : 0);
            curve({{50 + side * 7, 102}, {x, foot - 4}}, 9, has("dress") || isAnimal() ? skin() : legs, true);
            disc({x - (back ? 0 : 1.5), foot}, 7, 4.6, isAnimal() ? skin() : part("b", "bark"));
        }
        if (isAnimal()) curve({{62, 100}, {78, 94}, {82, 80}}, 7, skin(), true);
        for (double side : {-1.0, 1.0}) {  // arms
            const Point hand = pose_.held ? Point{50 + side * 31, 74}
                                          : Point{50 + side * (26 - std::abs(swing)), 97 - side * swing * 5};
            curve({{50 + side * 14, 79}, {50 + side * 22, 87}, hand}, 9, clothes, true);
            disc(hand, 5, 5, skin());
        }
        if (has("dress"))
            poly({{38, 70}, {62, 70}, {74, 113}, {26, 113}}, 7, clothes);
        else
            poly({{37, 70}, {63, 70}, {67, 106}, {33, 106}}, 8, clothes);
        if (has("dress")) poly({{28, 106}, {72, 106}, {74, 113}, {26, 113}}, 2, second, false);
        if (has("apron") && !back) {
            poly({{41, 82}, {59, 82}, {63, 108}, {37, 108}}, 4, part("apron", "white"), false);
            curve({{41, 82}, {44, 72}}, 2, part("apron", "white"));
            curve({{59, 82}, {56, 72}}, 2, part("apron", "white"));
        } else if (!back && !has("dress")) {
            disc({50, 84}, 1.6, 1.6, second, false);
            disc({50, 93}, 1.6, 1.6, second, false);
        }
        if (has("scarf")) poly({{35, 69}, {65, 69}, {66, 78}, {34, 78}}, 4, part("scarf", "red"));
    }

    void head()
    {
        const bool back = pose_.view == "back";
        const double turn = pose_.view == "side" ? -3 : pose_.view == "back" ? -2 : 0;
        const std::string style = text("hair");
        const Colour h = hair();
        if (isAnimal()) return animalHead(turn, back);
        // Face, ears
        for (double side : {-1.0, 1.0}) disc({50 + turn + side * 30, 50}, 5, 6, skin());
        blob({{50 + turn, 14},
              {74 + turn, 22},
              {82 + turn, 44},
              {74 + turn, 64},
              {50 + turn, 72},
              {26 + turn, 64},
              {18 + turn, 44},
              {26 + turn, 22}},
             skin());
        if (has("beard") && !back)
            blob({{20, 50},
                  {30, 60},
                  {50, 55},
                  {70, 60},
                  {80, 50},
                  {78, 70},
                  {64, 82},
                  {50, 86},
                  {36, 82},
                  {22, 70}},
                 colour(text("beard")));
        // In front
        if (back) {
            if (style != "bald")
                blob({{50, 8}, {76, 16}, {86, 42}, {80, 64}, {50, 72}, {20, 64}, {14, 42}, {24, 16}}, h);
            if (style == "bald") curve({{20, 52}, {30, 66}, {50, 70}, {70, 66}, {80, 52}}, 8, h);
        } else if (style == "short" || style == "ponytail") {
            blob({{16, 46},
                  {14, 28},
                  {28, 10},
                  {52, 5},
                  {76, 12},
                  {87, 30},
                  {84, 46},
                  {78, 34},
                  {64, 26},
                  {50, 31},
                  {36, 25},
                  {24, 34}},
                 h);
        } else if (style == "bob" || style == "long") {
            blob({{15, 54},
                  {13, 30},
                  {28, 10},
                  {52, 5},
                  {76, 11},
                  {88, 32},
                  {85, 54},
                  {78, 40},
                  {70, 30},
                  {40, 26},
                  {26, 38}},
                 h);
        } else if (style == "buns" || style == "curly") {
            blob({{17, 42},
                  {18, 24},
                  {34, 10},
                  {50, 7},
                  {66, 10},
                  {82, 24},
                  {83, 42},
                  {70, 28},
                  {58, 31},
                  {50, 25},
                  {42, 31},
                  {30, 28}},
                 h);
        } else if (style == "bald") {
            for (double side : {-1.0, 1.0}) disc({50 + side * 31, 40}, 5, 8, h);
        }
        if (!ink_ && style != "bald" && !has("hat")) {
            canvas_.curve(all({{30, 18}, {42, 11}, {54, 11}}), false);
            canvas_.stroke(h.lighter(0.55).faded(0.7), 3.4 * unit_);
        }
        hat();
    }

    void hat()
    {
        const std::string kind = text("hat");
        const Colour c = part("d", "red");
        if (kind == "straw") {
            disc({50, 21}, 47, 11, c);
            blob({{24, 20}, {28, 2}, {50, -5}, {72, 2}, {76, 20}, {50, 25}}, c);
            curve({{25, 17}, {50, 22.5}, {75, 17}}, 5, colour("coral"));
        } else if (kind == "cap") {
            blob({{17, 26}, {24, 6}, {50, -2}, {76, 6}, {83, 26}, {50, 21}}, c);
            if (pose_.view != "back")
                blob({{12, 28}, {34, 20}, {60, 21}, {66, 29}, {36, 31}}, c.darker(0.15));
        } else if (kind == "chef") {
            for (double x : {34.0, 66.0, 50.0}) disc({x, x == 50 ? -4.0 : 2.0}, 16, 13, colour("white"));
            poly({{28, 6}, {72, 6}, {74, 24}, {26, 24}}, 3, colour("white"));
        } else if (kind == "bow") {
            poly({{50, 8}, {30, -4}, {30, 18}}, 5, c);
            poly({{50, 8}, {70, -4}, {70, 18}}, 5, c);
            disc({50, 8}, 5, 5, c.darker(0.1));
        }
    }

    void animalHead(double turn, bool back)
    {
        const std::string kind = text("kind");
        const Colour fur = skin(), second = part("h", "white");
        for (double side : {-1.0, 1.0}) {
            const double x = 50 + turn;
            if (kind == "cat") poly({{x + side * 14, 18}, {x + side * 30, -2}, {x + side * 33, 32}}, 5, fur);
            if (kind == "cat")
                poly({{x + side * 20, 18}, {x + side * 28, 6}, {x + side * 29, 24}}, 3, colour("pink"),
                     false);
            if (kind == "bear") disc({x + side * 24, 14}, 11, 11, fur);
        }
        blob({{50 + turn, 12},
              {76 + turn, 20},
              {86 + turn, 44},
              {76 + turn, 66},
              {50 + turn, 72},
              {24 + turn, 66},
              {14 + turn, 44},
              {24 + turn, 20}},
             fur);
        if (!back && has("mask"))
            for (double side : {-1.0, 1.0})
                disc({50 + turn * 2.6 + side * 13, 48}, 12, 10, colour(text("mask")), false);
        if (!back) disc({50 + turn * 2, 58}, 15, 11, second.lighter(0.1), false);
        for (double side : {-1.0, 1.0})
            if (kind == "dog")
                blob({{50 + turn + side * 24, 16},
                      {50 + turn + side * 38, 20},
                      {50 + turn + side * 42, 46},
                      {50 + turn + side * 34, 58},
                      {50 + turn + side * 27, 40}},
                     second.darker(0.2));
        hat();
    }

    Canvas& canvas_;
    std::map<std::string, std::string> look_;
    Point corner_;
    double unit_, edge_;
    Pose pose_;
    bool ink_ = false;
};

Pose poseOf(const Line& line)
{
    Pose pose;
    const std::string key = line.text("pose", "F");
    const int frame = std::max(1, int(line.number("frame", 1)));
    static const double kSteps[] = {1, 0, -1, 0};
    if (key == "W" || key == "N") {
        pose.view = key == "W" ? "side" : "back";
        pose.step = kSteps[(frame - 1) % 4], pose.bob = frame % 2 ? 0 : 2;
    } else if (key == "H") {
        pose.held = true, pose.step = frame % 2 ? 0.6 : -0.6, pose.mouth = "open";
    } else {
        pose.bob = frame == 2 ? 1 : 0, pose.eyes = frame == 4 ? "closed" : "open";
    }
    pose.eyes = line.text("eyes", pose.eyes), pose.mouth = line.text("mouth", pose.mouth);
    return pose;
}

// Portraits are cut at the knees; their faces lie where the talking parts are laid over them.
constexpr double kPortraitUnit = 4.2;
const Point kPortraitCorner = {11, 46};

// Jumps up, turns thin and goes off in a cloud of dust.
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

// person ID pose=F|W|N|H|K frame=N: standing, walking to the lower left and the upper left, held in the air;
// caught, when a troublemaker is gone after 36 frames.
RECIPE(person)
{
    if (line.text("pose") == "K") return vanish(canvas, line);
    const double unit = line.height / 140.0;
    Person(canvas, line.word(0), {line.width / 2.0 - 50 * unit, 9 * unit}, unit,
           std::clamp(unit * 1.4, 0.9, 3.0))
        .draw(poseOf(line));
}

// card picture of a villager
RECIPE(villagercard)
{
    const Colour c = line.colour("back", "lime");
    canvas.ellipse({line.width / 2.0, line.height * 0.5}, line.width * 0.46, line.height * 0.44);
    canvas.fillDown(c.lighter(0.4).faded(0.9), c.faded(0.25));
    const double unit = line.height / 152.0;
    Person(canvas, line.word(0), {line.width / 2.0 - 50 * unit, 19 * unit}, unit, 2).draw(poseOf(line));
}

// npc ID [grey]: the large figure that talks to the player.
RECIPE(npc)
{
    Person(canvas, line.word(0), kPortraitCorner, kPortraitUnit, 4).draw(poseOf(line));
    if (line.has("grey")) canvas.tint([](Colour c) { return colour("ink").faded(0.55 * c.a); });
}

// npcpart ID eyes=half|closed or mouth=open|wide at=x,y: a piece of that figure's face, laid over it while it
// blinks or talks. `at` is the piece's corner on the figure.
RECIPE(npcpart)
{
    double x = 118, y = 78;
    std::sscanf(line.text("at").c_str(), "%lf,%lf", &x, &y);
    const double scale = line.number("scale", 1), unit = kPortraitUnit * scale;
    const Point corner = {kPortraitCorner.x * scale - x, kPortraitCorner.y * scale - y};
    auto ellipse = [&](double mx, double my, double rx, double ry) {
        canvas.ellipse({corner.x + mx * unit, corner.y + my * unit}, rx * unit, ry * unit);
    };
    const bool eyes = line.options.contains("eyes");
    Canvas whole(line.width, line.height);
    Person(whole, line.word(0), corner, unit, 4 * scale).draw(poseOf(line));
    for (double side : {-1.0, 1.0}) {
        if (eyes)
            ellipse(50 + side * 12.5, 48, 8.4, 9.4);
        else
            ellipse(50, 60.5, 9, 7.4);
        canvas.clipped([&] { canvas.place(whole, 0, 0); });
        if (!eyes) break;
    }
}

// bust ID [back=COLOUR] [round]: head and shoulders in a frame.
RECIPE(bust)
{
    const Colour c = line.colour("back", "sky");
    const Box body = canvas.box().grown(-2);
    const double r = line.has("round") ? line.width / 2.0 : line.number("r", line.width * 0.18);
    canvas.roundBox(body, r);
    if (!line.has("bare")) canvas.fillToy(c.lighter(0.3));
    canvas.clipped([&] {
        const double unit = line.width / 104.0;
        Person(canvas, line.word(0), {line.width / 2.0 - 50 * unit, line.height * 0.13}, unit,
               std::clamp(unit * 1.5, 1.0, 3.0))
            .draw({});
    });
    if (line.has("bare")) return;
    canvas.roundBox(body, r);
    canvas.stroke(c.darker(0.55), 2.4);
}

}  // namespace art
