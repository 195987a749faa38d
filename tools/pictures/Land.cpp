/*
 * Lays out the land around the town from a plan and paints it. `follow` hands each shape of the
 * plan to the method for its word, while `taken_`, a small hidden canvas, records which tiles are
 * in use: `take` draws on it and `isFree` reads its pixels. Ground and things are painted through
 * `inView`, which applies the origin and zoom of the view. `things_` has to be filled before
 * `paintThings`, which thins it out and sorts it in place.
 */
#include "Land.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <utility>

namespace art::land {

namespace {

constexpr int kReach = 128;  // how many tiles a plan may extend from the town's top corner
// Two cells a tile over 256 tiles make 512 cells each way.
constexpr int kCellsATile = 2, kCells = 2 * kReach * kCellsATile;

}  // namespace

std::unique_ptr<Canvas> canvasOfDensity(int width, int height, int density)
{
    // The density is shared by all canvases, so it is changed only while this one is constructed.
    const int own = std::exchange(Canvas::density, density);
    auto canvas = std::make_unique<Canvas>(width, height);
    Canvas::density = own;
    return canvas;
}

Land::Land(Canvas& canvas, const Season& season, View view)
    : canvas_(canvas), season_(season), view_(view), taken_(canvasOfDensity(kCells, kCells, 1))
{
    // Lets shapes be drawn on `taken_` in tile coordinates. Tile 0, 0 lands on pixel 256, 256,
    // which matches the sum in `isFree`.
    cairo_scale(taken_->cr(), kCellsATile, kCellsATile);
    cairo_translate(taken_->cr(), kReach, kReach);
    if (!view.terraced) return;
    // Keeps the strips along the foot of both cliffs occupied from the start.
    takeBox({-0.6, -0.6}, {kReach, 2});
    takeBox({-0.6, -0.6}, {2, kReach});
}

void Land::follow(const std::string& name)
{
    static const std::map<std::string, void (Land::*)(const Shape&)> kWords = {
        {"river", &Land::river},   {"lake", &Land::lake},   {"path", &Land::path},
        {"field", &Land::field},   {"fall", &Land::fall},   {"hedge", &Land::hedge},
        {"fence", &Land::fence},   {"wood", &Land::wood},   {"flowers", &Land::flowers},
        {"plant", &Land::plant},   {"put", &Land::put},     {"draw", &Land::drawing},
        {"person", &Land::person}, {"light", &Land::light}, {"wilds", &Land::wilds}};
    const Drawing* plan = findDrawing(name);
    if (!plan) throw std::runtime_error("no such plan: " + name);
    for (const Shape& shape : plan->shapes) {
        // Another plan is followed in place, before the remaining shapes. Plans must not use each
        // other in a circle.
        if (shape.kind == "use")
            follow(shape.text);
        else if (const auto word = kWords.find(shape.kind); word != kWords.end())
            (this->*word->second)(shape);
        else
            throw std::runtime_error(shape.place + ": a plan has no " + shape.kind);
    }
}

void Land::inView(const Paint& paint)
{
    cairo_save(canvas_.cr());
    cairo_translate(canvas_.cr(), view_.origin.x, view_.origin.y);
    cairo_scale(canvas_.cr(), view_.zoom, view_.zoom);
    paint();
    cairo_restore(canvas_.cr());
}

bool Land::isSeen(Point at, double margin) const
{
    const Point p = view_.origin + at * view_.zoom;
    const Box all = canvas_.box().grown(margin * view_.zoom);
    return p.x > all.x && p.x < all.x + all.w && p.y > all.y && p.y < all.y + all.h;
}

void Land::take(const Outline& outline, double margin)
{
    taken_->polygon(outline);
    taken_->fill(kInk);
    // Half of the stroke falls outside the outline, so double the margin widens it by just
    // `margin` tiles.
    taken_->stroke(kInk, 2 * margin);
}

void Land::takeBox(Point from, Point size)
{
    take({from, from + Point{size.x, 0}, from + size, from + Point{0, size.y}}, 0.3);
}

bool Land::isFree(Point tile) const
{
    const int x = int((tile.x + kReach) * kCellsATile), y = int((tile.y + kReach) * kCellsATile);
    // Tiles beyond the reach count as occupied, which also keeps the read below inside the pixels.
    if (x < 0 || y < 0 || x >= kCells || y >= kCells) return false;
    const auto* cells = cairo_image_surface_get_data(cairo_get_target(taken_->cr()));
    // A cell that an outline covers only partly has a pixel other than 0 and counts as taken too.
    return reinterpret_cast<const uint32_t*>(cells)[y * kCells + x] == 0;
}

void Land::paintGround()
{
    inView([&] {
        if (!view_.terraced) return paintLevel();
        // The wedge of low land below the town's corner. It shows the level ground moved down by
        // the depth of the cliff, the rest shows it unmoved, and the cliffs come last to cover the
        // step between them.
        const std::vector<Point> low = {{0, 0}, seen({2 * kReach, 0}), seen({0, 2 * kReach})};
        canvas_.polygon(low);
        canvas_.clipped([&] {
            cairo_translate(canvas_.cr(), 0, kCliffDepth);
            paintLevel();
        });
        canvas_.polygon({low[0], low[1], {low[1].x, -low[1].y}, {low[2].x, -low[2].y}, low[2]});
        canvas_.clipped([&] { paintLevel(); });
        paintCliffs();
    });
}

void Land::paintThings(const std::function<bool(Point)>& shows)
{
    constexpr double kTallest = 220;
    // Things out of view are dropped for good, so a later call can't bring them back. The margin
    // keeps those whose foot is off the canvas but whose top may reach into it.
    std::erase_if(things_, [&](const Thing& thing) {
        return !isSeen(thing.foot, kTallest) || (shows && !shows(view_.origin + thing.foot * view_.zoom));
    });
    // Lower feet are nearer and must be painted later. Things at equal height keep the order in
    // which they were added.
    std::ranges::stable_sort(things_, {}, [](const Thing& thing) { return thing.foot.y; });
    inView([&] {
        // All shadows come before the first thing, so that none falls on top of a neighbour.
        for (const auto& [foot, radius, paint] : things_)
            if (radius > 0)
                softSpot(canvas_, foot + Point{0.4, 0.06} * radius, radius * 1.25, radius * 0.6,
                         season_.shadow);
        for (const Thing& thing : things_) thing.paint();
    });
}

}  // namespace art::land
