#pragma once

#include <functional>
#include <string>

#include "Paint.h"

// The materials of walls, roofs and yards: tiles, slates, thatch, planks, boards, logs, bricks, stones,
// cobbles, slabs, glass, stripes, bands, timber.
namespace art {

constexpr double kTileLength = 26;  // length of a tile's side in the pixels that heights are given in

// A flat or round surface that is covered with a material. Lengths are in pixels before zooming.
struct Surface {
    double height = 0;
    std::function<double(double up)> width;
    std::function<Point(double across, double up)> at;  // returns a point of the surface; `across` is 0 to 1
    double zoom = 1;
    bool curved = false;
};

// `second` is the colour of every other stripe, of beams and of glazing bars. An empty material draws
// nothing.
void cover(Canvas& canvas, const Surface& surface, const std::string& material, Colour colour, Colour second);

}  // namespace art
