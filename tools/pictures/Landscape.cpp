#include <algorithm>
#include <cmath>
#include <random>

#include "Drawing.h"
#include "Widgets.h"

// The wide land around the town. The game lays the town's top corner at 69 % of the picture's height, counted
// from below, so the horizon is high, the middle stays calm, and everything else lies about it.
namespace art {

namespace {

class Landscape {
public:
    Landscape(Canvas& canvas, const Line& line)
        : canvas_(canvas),
          w_(line.width),
          h_(line.height),
          horizon_(h_ * 0.2),
          coast_(line.has("coast")),
          snow_(line.has("snow")),
          evening_(line.has("evening")),
          near_(colour(snow_      ? "#e9f3f6"
                       : evening_ ? "#9dbb62"
                                  : "#86c957")),
          chance_(uint32_t(w_) + coast_ * 3 + snow_ * 5 + evening_ * 7)
    {}

    void draw()
    {
        sky();
        if (coast_) {
            sea();
            stand(scattered(50), {"rock", "rock", "rock", "boat"});
        } else {
            land();
            fields();
            river();
            stand(clusters(), {"tree-round", "tree-round", "tree-pine", "tree-round", "tree-pine"});
            stand(scattered(26), {"house", "haystack", "tree-pine", "windmill"});
        }
    }

private:
    double between(double a, double b) { return a + (b - a) * double(chance_() % 1000) / 1000; }
    double nearness(double y) const { return (y - horizon_) / h_; }  // things grow towards the viewer
    bool isTown(Point p) const
    {
        return std::abs(p.x - w_ / 2) / (w_ * 0.31) + std::abs(p.y - h_ * 0.52) / (h_ * 0.25) < 1;
    }
    void ground()
    {
        cairo_new_path(canvas_.cr());
        cairo_rectangle(canvas_.cr(), 0, horizon_ + (coast_ ? 0 : 16), w_, h_);
    }

    void sky()
    {
        canvas_.roundBox(canvas_.box(), 0);
        canvas_.fillDown(colour(evening_ ? "#f6a27b"
                                : snow_  ? "#b9dcf2"
                                         : "#8fd2f3"),
                         colour(evening_ ? "#ffe0a8" : "#eefaf2"));
        Style plain;
        plain.edge = 0;
        for (int i = 0; i < 7; ++i) {
            const double s = between(40, 90);
            art::draw(canvas_, "cloud", sheetIn({between(0, w_), between(0, horizon_ * 0.6), s, s}, "cloud"),
                      plain);
        }
        const Colour far = colour(snow_ ? "#c9e2ee" : evening_ ? "#c09a7d" : "#a8d98a");
        hills(horizon_ + 6, h_ * 0.1, far.mixed(colour("blue+"), 0.45));
        hills(horizon_ + 22, h_ * 0.07, far.mixed(colour("blue+"), 0.18));
    }
    void hills(double base, double height, Colour c)
    {
        std::vector<Point> p = {{-40, h_ + 40}};
        for (double x = -40; x <= w_ + 60; x += w_ / 9) p.push_back({x, base - height * between(0.3, 1)});
        p.push_back({w_ + 60, h_ + 40});
        canvas_.curve(p, true);
        canvas_.fillDown(c.lighter(0.2), c.darker(0.06));
    }

    void sea()
    {
        ground();
        canvas_.fillDown(colour("#7ed3ee"), colour("#3fa9d8"));
        for (int i = 0; i < 260; ++i) {
            const double y = between(horizon_ + 6, h_), s = 6 + 22 * nearness(y), x = between(0, w_);
            canvas_.curve(
                {{x - s, y}, {x - s / 2, y - s * 0.16}, {x, y}, {x + s / 2, y - s * 0.16}, {x + s, y}},
                false);
            canvas_.stroke(colour("white/45"), 1.4);
        }
    }

    void land()
    {
        ground();
        canvas_.fillDown(near_.lighter(0.2), near_.darker(0.08));
        for (int i = 0; i < 70; ++i) {
            const double y = between(horizon_ + 24, h_), s = 18 + 90 * nearness(y), x = between(0, w_);
            canvas_.ellipse({x, y}, s, s * 0.34);
            canvas_.fill(i % 3 ? near_.darker(0.07).faded(0.5) : near_.lighter(0.25).faded(0.4));
        }
    }

    // Fields of the neighbours, in stripes.
    void fields()
    {
        static const char* const kCrops[] = {"gold", "lime", "leaf", "orange+", "soil+"};
        for (int i = 0; i < 34; ++i) {
            const Point m = {between(0, w_), between(horizon_ + 34, h_)};
            const double s = 14 + 62 * nearness(m.y), lean = (m.x / w_ - 0.5) * s;
            if (isTown(m) || isTown({m.x + s * 1.6, m.y}) || isTown({m.x - s * 1.6, m.y})) continue;
            const Colour crop = colour(kCrops[i % 5]).mixed(near_, snow_ ? 0.8 : 0.45);
            canvas_.polygon({{m.x - s + lean, m.y - s * 0.36},
                             {m.x + s + lean, m.y - s * 0.36},
                             {m.x + s - lean, m.y + s * 0.36},
                             {m.x - s - lean, m.y + s * 0.36}},
                            s * 0.14);
            canvas_.fill(crop);
            canvas_.clipped([&] {
                for (double row = -0.9; row < 1; row += 0.24) {
                    cairo_new_path(canvas_.cr());
                    cairo_move_to(canvas_.cr(), m.x + row * s + lean, m.y - s * 0.4);
                    cairo_line_to(canvas_.cr(), m.x + row * s - lean, m.y + s * 0.4);
                    canvas_.stroke(crop.darker(0.16), s * 0.07);
                }
            });
        }
    }

    void river()
    {
        ground();
        canvas_.clipped([&] {
            canvas_.curve({{-20, h_ * 0.42},
                           {w_ * 0.14, h_ * 0.385},
                           {w_ * 0.24, h_ * 0.31},
                           {w_ * 0.4, h_ * 0.265},
                           {w_ * 0.45, horizon_ - 20}},
                          false);
            canvas_.stroke(near_.darker(0.2).faded(0.5), 17);
            canvas_.stroke(colour(snow_ ? "#a9d3ea" : "#7cc9ea"), 13);
            canvas_.stroke(colour("white/35"), 4);
        });
    }

    std::vector<Point> scattered(int count)
    {
        std::vector<Point> places;
        for (int i = 0; i < count; ++i) {
            const Point p = {between(0, w_), between(horizon_ + 26, h_)};
            if (coast_ || !isTown(p)) places.push_back(p);
        }
        return places;
    }
    std::vector<Point> clusters()
    {
        std::vector<Point> places;
        for (Point wood : scattered(110))
            for (int i = 2 + int(chance_() % 7); i > 0; --i) {
                const double far = 16 + 80 * nearness(wood.y);
                const Point p = {wood.x + between(-far, far), wood.y + between(-far, far) * 0.4};
                if (p.y > horizon_ + 24 && !isTown(p)) places.push_back(p);
            }
        return places;
    }

    void stand(std::vector<Point> places, const std::vector<const char*>& things)
    {
        std::sort(places.begin(), places.end(), [](Point a, Point b) { return a.y < b.y; });
        for (size_t i = 0; i < places.size(); ++i) {
            const Point p = places[i];
            const std::string what = things[i % things.size()];
            const bool isTree = what.starts_with("tree");
            const double s = (isTree || coast_ ? 12 : 16) + 34 * nearness(p.y);
            Style fine;
            fine.edge = 0.7;
            if (snow_ && isTree) fine.colours["c"] = i % 3 ? "#d6ebe9" : "#8fbcae";
            if (evening_ && isTree) fine.colours["c"] = i % 2 ? "orange-" : "#b7a04a";
            canvas_.ellipse({p.x, p.y}, s * 0.36, s * 0.1);
            canvas_.fill(colour("black/14"));
            art::draw(canvas_, what, sheetIn({p.x - s / 2, p.y - s, s, s}, what), fine);
        }
    }

    Canvas& canvas_;
    double w_, h_, horizon_;
    bool coast_, snow_, evening_;
    Colour near_;
    std::mt19937 chance_;
};

}  // namespace

// landscape valley|coast|snow|evening
RECIPE(landscape) { Landscape(canvas, line).draw(); }

}  // namespace art
