#pragma once

#include <span>
#include <string_view>
#include <vector>

// The plans of the roads, trees and decorations in the local server's towns, with one character for each
// tile. The character of a larger object stands at its front corner.
using TownPlan = std::span<const std::string_view>;

struct PlanTile {
    char sign;
    int column, row;
};
std::vector<PlanTile> tilesOf(TownPlan plan);

struct GardenObject {
    int id, column, row;
};
// The garden of this style, with the neighbour's favourite decoration along the road. Any number is a valid
// style.
std::vector<GardenObject> neighbourGarden(int style, int favourite);
