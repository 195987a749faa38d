#pragma once

#include <cstdint>
#include <random>
#include <string>
#include <vector>

#include "Paint.h"

// What grows and lies in the open land, in the town's view and light: the sun stands at the upper left.
namespace art::land {

constexpr double kCliffDepth = 48;

inline Point operator+(Point a, Point b) { return {a.x + b.x, a.y + b.y}; }
inline Point operator-(Point a, Point b) { return {a.x - b.x, a.y - b.y}; }
inline Point operator*(Point a, double by) { return {a.x * by, a.y * by}; }
inline Point along(Point from, Point to, double part) { return from + (to - from) * part; }
// From column and row to units, both counted from the town's top corner.
inline Point seen(Point tile) { return {(tile.x - tile.y) * 22, (tile.x + tile.y) * 11}; }

// The same numbers on every machine.
class Chance {
public:
    explicit Chance(double seed) : numbers_(uint32_t(int64_t(seed * 64) * 2654435761u >> 7) % 2000000000 + 1)
    {}
    explicit Chance(Point at) : Chance(at.x * 131 + at.y * 7919) {}
    double between(double a, double b) { return a + (b - a) * double(numbers_() % 10007) / 10007; }
    bool happens(double share) { return between(0, 1) < share; }
    Point around(Point middle, double rx, double ry);  // within the ellipse
    template <class T>
    const T& oneOf(const std::vector<T>& all)
    {
        return all[numbers_() % all.size()];
    }

private:
    std::minstd_rand numbers_;
};

// Rolls softly between -1 and 1, about once a unit.
double noise(Point at);

struct Season {
    Colour grass, sunny, shady;  // the meadow, and its lighter and darker stretches
    Colour soil, rock, sand, water, pine, shadow;
    std::vector<Colour> leaves, flowers;
    bool snow = false, palms = false;
};
const Season& seasonOf(const std::string& name);  // valley, coast, snow, evening

// tree, blossom, pine, poplar, palm, bush, rosebush, boulder, reeds, blooms: its foot at 0,0, and `size`
// high. It stays within `size` to each side and a quarter of it below.
void drawPlant(Canvas& canvas, const std::string& kind, double size, const Season& season, Chance& chance);
void drawPlantAt(Canvas& canvas, const std::string& kind, Point foot, double size, const Season& season,
                 Chance& chance);

// Thickest in its middle, and gone at its rim.
void softSpot(Canvas& canvas, Point middle, double rx, double ry, Colour colour);
void addLine(Canvas& canvas, Point from, Point to);  // to the path
void addDisc(Canvas& canvas, Point middle, double radius);

// The edge of high ground, from one point to another: turf and soil, and the rock below them.
void drawTurf(Canvas& canvas, Point from, Point to, Colour grass, Colour soil);
void drawRockFace(Canvas& canvas, Point from, Point to, const Season& season, Chance& chance);

}  // namespace art::land
