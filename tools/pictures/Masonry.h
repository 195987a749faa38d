#pragma once

#include <functional>
#include <string>

#include "Paint.h"

// What walls, roofs and yards are made of: tiles, slates, thatch, planks, boards, logs, bricks, stones,
// cobbles, slabs, glass, stripes, bands, timber.
namespace art {

constexpr double kTileLength = 26;  // a tile's side in the pixels that heights count in

// Something flat or round to be covered. Lengths are pixels before any zoom.
struct Surface {
    double height = 0;
    std::function<double(double up)> width;
    std::function<Point(double across, double up)> at;  // across: 0 to 1
    double zoom = 1;
    bool curved = false;
};

// `second` is the colour of every other stripe, of beams and of glazing bars. No material: nothing is drawn.
void cover(Canvas& canvas, const Surface& surface, const std::string& material, Colour colour, Colour second);

}  // namespace art
