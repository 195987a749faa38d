/*
 * Draws the tile lines of a diamond-shaped map, from a cell size given at the start and a map size
 * that can change later.
 */
#include "town/layers/TownFieldGrid.h"

#include "engine/graphics/Renderer.h"

bool TownFieldGrid::init(Size cell)
{
    cell_ = cell;
    return Node::init();
}

void TownFieldGrid::update(Size cells) { count_ = static_cast<int>(cells.width); }

void TownFieldGrid::setVisible(bool shown, bool everyTile)
{
    drawn_ = shown;
    everyTile_ = everyTile;
    setVisible(shown);
}

void TownFieldGrid::line(Point from, Point to)
{
    constexpr ColorAlpha kHalfBlack{0, 0, 0, 127 / 255.0f};
    Renderer::shared().polygon({from, to, to + Point{0, 1}, from + Point{0, 1}}, kHalfBlack);
}

void TownFieldGrid::draw()
{
    if (!drawn_) return;
    auto at = [&](int column, int row) {
        return Point{static_cast<float>(column) * cell_.width, static_cast<float>(row) * cell_.height};
    };
    // With n 4 and step 2 only i = 2 is drawn: (2, 2) to (6, 6) and (2, 6) to (6, 2), in cells.
    // The map's outline, at i = 0 and i = n, is left out.
    int n = count_, step = everyTile_ ? 1 : 2;
    for (int i = step; i < n; i += step) {
        line(at(i, n - i), at(n + i, 2 * n - i));
        line(at(i, n + i), at(n + i, i));
    }
}
