#pragma once

#include <span>
#include <string_view>
#include <vector>

// The roads, trees and decorations of the local server's towns are drawn as plans, with one character for
// each tile. The sign of a larger object stands at its front corner.
using TownPlan = std::span<const std::string_view>;

struct PlanTile {
    char sign;
    int column, row;
};
std::vector<PlanTile> tilesOf(TownPlan plan);

struct GardenObject {
    int id, column, row;
};
// One of the neighbours' gardens, chosen by any number, with the owner's favourite decoration along the road.
std::vector<GardenObject> neighbourGarden(int style, int favourite);
