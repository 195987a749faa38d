/*
 * Covers a wall, roof or yard with a pattern of pieces. cover() chooses by the material's name:
 * timber goes to frame(), and a name in kCourses goes to lay(), which divides the surface into
 * rows and pieces, has outlineOf() turn each piece into a polygon and paintPiece() colour it.
 * Positions pass through Surface::at, so the same code serves flat and round surfaces. Rows are
 * painted from the lowest up, because a row's rounded ends hang over the row below it.
 */
#include "Masonry.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <random>
#include <stdexcept>

#include "Pen.h"

namespace art {

namespace {

enum class Joint { kDark, kMortar, kBars, kAlternate };

// Tiles or stones that are laid in rows, from the lowest up.
struct Courses {
    // Target sizes before zooming. lay() rounds to a whole number of pieces and stretches them to
    // fit.
    double width, height;
    // Without a lap, a rounding above 1 also shades the piece from light to dark, as on logs.
    // `variety` is the largest change in tone.
    double rounding, variety;
    double lap;  // how far a piece's rounded end covers the row below
    Joint joint;
};

// Stands for a whole side: a side shorter than 1500 rounds to at most one piece, which then fills
// it.
constexpr double kWhole = 1000;
const std::map<std::string, Courses> kCourses = {
    {"tiles", {5.4, 4.4, 0, 0.13, 1.7, Joint::kDark}},
    {"slates", {5.6, 3.8, 0, 0.14, 0.4, Joint::kDark}},
    {"thatch", {1.9, 7, 0, 0.16, 2.2, Joint::kDark}},
    {"planks", {4, kWhole, 0, 0.1, 0, Joint::kDark}},
    {"boards", {kWhole, 3.6, 0, 0.05, 0, Joint::kDark}},
    {"logs", {kWhole, 4.4, 2, 0.14, 0, Joint::kDark}},
    {"bricks", {6, 2.9, 0.4, 0.15, 0, Joint::kMortar}},
    {"stones", {7.5, 4.4, 1.6, 0.15, 0, Joint::kDark}},
    {"cobbles", {6.5, 6.5, 2, 0.16, 0, Joint::kDark}},
    {"slabs", {13, 13, 1, 0.09, 0, Joint::kDark}},
    {"glass", {7.5, 9, 0, 0.22, 0, Joint::kBars}},
    {"stripes", {6, kWhole, 0, 0, 2.6, Joint::kAlternate}},
    {"bands", {kWhole, 13, 0, 0, 0, Joint::kAlternate}},
};

struct Piece {
    double left, right, low, high;
};

std::vector<Point> outlineOf(const Surface& surface, Piece p, double lap)
{
    const double wide = (p.right - p.left) * surface.width(p.low);
    // Extra points are needed only where the surface bends or the lower end is rounded. A curved
    // piece 20 wide without a lap gets 1 + 2 * 4 = 9 steps, a flat one gets 1.
    const int across = lap > 0 ? 6 : surface.curved ? 1 + int(wide / 9) * 4 : 1;
    const int up = surface.curved ? 1 + int((p.high - p.low) / 8) * 4 : 1;
    std::vector<Point> points;
    // Each side leaves out its last point, because the next side begins with it.
    for (int i = 0; i < across; ++i) {
        points.push_back(surface.at(std::lerp(p.left, p.right, double(i) / across), p.low));
        // The sine is 0 at the corner and 1 in the middle, so tiles with a lap of 1.7 keep their
        // corners on the row's line and hang 1.7 below it in the middle.
        points.back().y += lap * surface.zoom * std::sqrt(std::sin(M_PI * i / across));
    }
    for (int i = 0; i < up; ++i)
        points.push_back(surface.at(p.right, std::lerp(p.low, p.high, double(i) / up)));
    for (int i = 0; i < across; ++i)
        points.push_back(surface.at(std::lerp(p.right, p.left, double(i) / across), p.high));
    for (int i = 0; i < up; ++i)
        points.push_back(surface.at(p.left, std::lerp(p.high, p.low, double(i) / up)));
    return points;
}

// `tone` is −1 to 1, from darker to lighter.
void paintPiece(Canvas& canvas, const Courses& courses, Colour colour, Colour second, double tone,
                double zoom)
{
    const double by = tone * courses.variety;
    // Shading gets a larger factor than lightening: for tiles, tone 1 lightens by 0.13 and tone −1
    // shades by 0.325.
    const Colour own = by > 0 ? colour.lighter(by) : inShade(colour, -by * 2.5);
    if (courses.joint == Joint::kAlternate) return canvas.fill(own);
    if (courses.lap > 0)
        canvas.fillDown(inShade(own, 0.4), own.lighter(0.2));
    else if (courses.rounding > 1)
        canvas.fillDown(own.lighter(0.16), inShade(own, 0.25));
    else
        canvas.fill(own);
    if (courses.joint == Joint::kBars) return canvas.stroke(second, 0.8 * zoom);
    if (courses.joint == Joint::kMortar) return canvas.stroke(colour.lighter(0.45).faded(0.7), 0.4 * zoom);
    // Lines lie close together on narrow pieces such as thatch, so they are fainter there.
    canvas.stroke(inShade(colour, 2.2).faded(courses.width < 3 ? 0.22 : 0.45), 0.4 * zoom);
}

void lay(Canvas& canvas, const Surface& surface, const Courses& courses, Colour colour, Colour second)
{
    // Seeded from the surface's size, so that the same surface gets the same tones whenever it is
    // drawn.
    std::minstd_rand chance(uint32_t(surface.height * 7 + surface.width(0)) + 1);
    const bool alternate = courses.joint == Joint::kAlternate;
    // A height of 30 in tiles of 4.4 gives 6.8, so 7 rows of about 4.3 each.
    const int rows = std::max(1, int(std::lround(surface.height / courses.height)));
    for (int row = 0; row < rows; ++row) {
        const double low = surface.height * row / rows, high = surface.height * (row + 1) / rows;
        const double wide = std::max(surface.width(low), surface.width((low + high) / 2)) /
                            (alternate && surface.curved ? 1.6 : 1);
        const int count = std::max(1, int(std::lround(wide / courses.width)));
        // Odd rows move by half a piece so that joints do not line up. Glass keeps its bars in
        // line, and a single piece has nothing to be offset from.
        const double shift = row % 2 && count > 1 && courses.joint != Joint::kBars ? 0.5 : 0;
        for (int i = 0; i < count + (shift > 0); ++i) {
            // Cuts the outer pieces of a shifted row at the surface's sides. With a count of 4,
            // the first runs from 0 to 0.125 and the fifth from 0.875 to 1.
            const Piece piece = {std::max(0.0, (i - shift) / count), std::min(1.0, (i + 1 - shift) / count),
                                 low, high};
            canvas.polygon(outlineOf(surface, piece, courses.lap), courses.rounding * surface.zoom);
            paintPiece(canvas, courses, alternate && (i + row) % 2 ? second : colour, second,
                       double(chance() % 201) / 100 - 1, surface.zoom);
        }
    }
}

// Posts and rails, with a diagonal brace at each end.
void frame(Canvas& canvas, const Surface& surface, Colour beams)
{
    constexpr double kBay = 13, kStorey = 22;
    auto beam = [&](double fromAcross, double fromUp, double toAcross, double toUp) {
        canvas.curve({surface.at(fromAcross, fromUp), surface.at(toAcross, toUp)}, false);
        canvas.stroke(beams, 1.5 * surface.zoom);
    };
    // At least two bays, so that the left and right braces do not cross in the same one.
    const int bays = std::max(2, int(std::lround(surface.width(0) / kBay)));
    for (int i = 0; i <= bays; ++i) beam(double(i) / bays, 0, double(i) / bays, surface.height);
    for (double up = 0.5; up < surface.height; up += kStorey) {
        beam(0, up, 1, up);
        // Braces fall from the outer posts, one storey up, to the foot of the next post inwards.
        beam(0, up + kStorey, 1.0 / bays, up);
        beam(1, up + kStorey, 1 - 1.0 / bays, up);
    }
}

}  // namespace

void cover(Canvas& canvas, const Surface& surface, const std::string& material, Colour colour, Colour second)
{
    if (material.empty() || material == "plaster") return;
    if (material == "timber") return frame(canvas, surface, second);
    const auto found = kCourses.find(material);
    // A misspelt name stops the drawing instead of leaving a bare surface.
    if (found == kCourses.end()) throw std::runtime_error("no such material: " + material);
    lay(canvas, surface, found->second, colour, second);
}

}  // namespace art
