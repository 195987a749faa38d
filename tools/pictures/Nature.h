#pragma once

#include <cstdint>
#include <random>
#include <string>
#include <string_view>
#include <vector>

#include "Paint.h"

// Plants and rocks of the land, drawn in the town's perspective. The sun is at the upper left.
namespace art::land {

constexpr double kCliffDepth = 48;

inline Point operator+(Point a, Point b) { return {a.x + b.x, a.y + b.y}; }
inline Point operator-(Point a, Point b) { return {a.x - b.x, a.y - b.y}; }
inline Point operator*(Point a, double by) { return {a.x * by, a.y * by}; }
inline Point along(Point from, Point to, double part) { return from + (to - from) * part; }
// Converts column and row to layout units. Both count from the town's top corner.
inline Point seen(Point tile) { return {(tile.x - tile.y) * 22, (tile.x + tile.y) * 11}; }

// Random numbers that are the same on every machine.
class Chance {
public:
    explicit Chance(double seed) : numbers_(uint32_t(int64_t(seed * 64) * 2654435761u >> 7) % 2000000000 + 1)
    {}
    explicit Chance(Point at) : Chance(at.x * 131 + at.y * 7919) {}
    double between(double a, double b) { return a + (b - a) * double(numbers_() % 10007) / 10007; }
    bool happens(double share) { return between(0, 1) < share; }
    Point around(Point middle, double rx, double ry);  // a random point within an ellipse
    template <class T>
    const T& oneOf(const std::vector<T>& all)
    {
        return all[numbers_() % all.size()];
    }

private:
    std::minstd_rand numbers_;
};

// Smooth noise between −1 and 1, which varies over a distance of about 1.
double noise(Point at);

struct Season {
    Colour grass, sunny, shady;  // colour of the meadow, and of its lighter and darker parts
    Colour soil, rock, sand, water, pine, shadow;
    std::vector<Colour> leaves, flowers;
    bool snow = false, palms = false;
};
const Season& seasonOf(std::string_view name);  // valley, coast, snow or evening

// Draws a plant or a rock: tree, blossom, pine, poplar, palm, bush, rosebush, boulder, reeds or blooms. Its
// foot is at 0,0 and its height is `size`. It extends at most `size` to each side and a quarter of `size`
// below the foot.
void drawPlant(Canvas& canvas, const std::string& kind, double size, const Season& season, Chance& chance);
void drawPlantAt(Canvas& canvas, const std::string& kind, Point foot, double size, const Season& season,
                 Chance& chance);

// Draws a spot that is strongest in the middle and transparent at its edge.
void softSpot(Canvas& canvas, Point middle, double rx, double ry, Colour colour);
void addLine(Canvas& canvas, Point from, Point to);  // adds a line to the path
void addDisc(Canvas& canvas, Point middle, double radius);

// Draws the edge of high ground between two points: grass and soil, with the rock below them.
void drawTurf(Canvas& canvas, Point from, Point to, Colour grass, Colour soil);
void drawRockFace(Canvas& canvas, Point from, Point to, const Season& season, Chance& chance);

}  // namespace art::land
