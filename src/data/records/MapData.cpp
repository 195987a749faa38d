/*
 * Records what occupies each cell of a town, with objects and floor tiles tracked independently in
 * the same cells. Positions and sizes are first turned into an Area, which isFree tests and change
 * modifies. The two treat the border differently: an area reaching outside is not free, while
 * marking is clipped to the grid. Inserting doesn't check for room, so callers ask the matching
 * isEmpty method first. Roads are marked apart from other objects because walking depends on them.
 */
#include "data/records/MapData.h"

#include "data/codes/TownCodes.h"
#include "data/records/MapObj.h"
#include "data/records/TownData.h"

namespace {
enum { kFree, kTaken, kRoad };  // what stands on a cell
}  // namespace

// Only a reference to the town is kept, so the town must outlive this grid.
MapData::MapData(const TownData& town) : town_(town) { DoInitial(); }

void MapData::DoInitial()
{
    int size = town_.getTownSize();
    // An impossible size gives an empty grid, on which every lookup and placement fails.
    size_ = size > 0 && size <= kLargestTownSize ? size : 0;
    // All marks are lost here, so objects and tiles must be inserted again after a resize.
    cells_.assign(size_t(size_) * size_t(size_), {});
}

MapData::Area MapData::area(int64_t col, int64_t row, int64_t width, int64_t height)
{
    // The given cell is the corner with the largest column and row: column 5 with width 2 covers
    // columns 4 to 5. 64-bit values keep extreme positions from overflowing.
    return {col - width + 1, col, row - height + 1, row};
}

MapData::Area MapData::areaOf(const MapObj* object)
{
    return area(object->getCol(), object->getRow(), object->footprintWidth(), object->footprintHeight());
}

MapData::Area MapData::areaOfTile(const MapObj* tile)
{
    return area(tile->getCol(), tile->getRow(), tile->getObjWidth(), tile->getObjHeight());
}

// Testing the anchor corner is enough. Comparing with 0 rather than 1 also handles negative odd
// numbers, whose remainder is -1.
bool MapData::onTileRaster(const Area& area) { return area.right % 2 != 0 && area.top % 2 != 0; }

const MapData::Cell* MapData::cellAt(int64_t col, int64_t row) const
{
    bool inside = col >= 0 && row >= 0 && col < size_ && row < size_;
    // With a size of 40, column 2 and row 3 give index 2 * 40 + 3 = 83.
    return inside ? &cells_[size_t(col * size_ + row)] : nullptr;
}

template <class Test>
bool MapData::isFree(const Area& area, Test isFreeCell) const
{
    // This check also guarantees that cellAt below doesn't return null.
    if (area.left < 0 || area.bottom < 0 || area.right >= size_ || area.top >= size_) return false;
    for (int64_t col = area.left; col <= area.right; ++col) {
        for (int64_t row = area.bottom; row <= area.top; ++row) {
            if (!isFreeCell(*cellAt(col, row))) return false;
        }
    }
    return true;
}

template <class Change>
void MapData::change(const Area& area, Change changeCell)
{
    for (int64_t col = std::max<int64_t>(area.left, 0); col <= std::min<int64_t>(area.right, size_ - 1);
         ++col) {
        for (int64_t row = std::max<int64_t>(area.bottom, 0); row <= std::min<int64_t>(area.top, size_ - 1);
             ++row) {
            changeCell(cells_[size_t(col * size_ + row)]);
        }
    }
}

// --- Objects

bool MapData::isEmpty(const MapObj* object) const
{
    return isFree(areaOf(object), [](const Cell& cell) { return cell.object == kFree; });
}

void MapData::setMark(int mark, const MapObj* object)
{
    change(areaOf(object), [mark](Cell& cell) { cell.object = mark; });
}

void MapData::insertMapObj(const MapObj* object)
{
    setMark(object->getObjType() == otRoad ? kRoad : kTaken, object);
}
// Frees the whole footprint without checking who marked it, so the object must still have the
// position and size it was inserted with.
void MapData::removeMapObj(const MapObj* object) { setMark(kFree, object); }

bool MapData::isEmptyWithRect(const Rect& rect, bool objectMode) const
{
    Area wanted = area(cutToInt(rect.origin.x), cutToInt(rect.origin.y), cutToInt(rect.size.width),
                       cutToInt(rect.size.height));
    if (objectMode) return isFree(wanted, [](const Cell& cell) { return cell.object == kFree; });
    return onTileRaster(wanted) && isFree(wanted, [](const Cell& cell) { return !cell.tiled; });
}

// --- Floor tiles

bool MapData::isEmptyTile(const MapObj* tile) const
{
    Area wanted = areaOfTile(tile);
    return onTileRaster(wanted) && isFree(wanted, [](const Cell& cell) { return !cell.tiled; });
}

void MapData::setMarkTile(bool tiled, const MapObj* tile)
{
    // Removal writes the art too; it has no effect, because getTileType tests tiled first.
    change(areaOfTile(tile), [tiled, art = tile->getRes_id()](Cell& cell) {
        cell.tiled = tiled;
        cell.art = art;
    });
}

void MapData::insertTile(const MapObj* tile) { setMarkTile(true, tile); }
void MapData::removeTile(const MapObj* tile) { setMarkTile(false, tile); }

// --- Roads

bool MapData::isRoad(int64_t col, int64_t row) const
{
    const Cell* cell = cellAt(col, row);
    return cell && cell->object == kRoad;
}

bool MapData::canPlaceVillager(Point cell) const
{
    // The bounds are tested before the conversion, since -0.5 would be cut to 0 and pass as a
    // valid cell.
    return cell.x >= 0 && cell.y >= 0 && cell.x < float(size_) && cell.y < float(size_) &&
           isRoad(int64_t(cell.x), int64_t(cell.y));
}

Ref<Array> MapData::getWalkList() const
{
    auto list = make<Array>();
    for (int col = 0; col < size_; ++col) {
        for (int row = 0; row < size_; ++row) {
            if (!isRoad(col, row)) continue;
            auto cell = make<Dictionary>();
            // Coordinates are written as decimals, so column 3 becomes "3.000000".
            cell->set("x", formatText("%f", double(col)));
            cell->set("y", formatText("%f", double(row)));
            list->add(cell);
        }
    }
    return list;
}

Ref<Array> MapData::getDirectionInfo(Point cell) const
{
    auto directions = make<Array>();
    // The cell itself needn't be a road. Neighbours outside the town don't count as roads, so
    // cells at the border need no special case.
    int64_t col = cutToInt(cell.x), row = cutToInt(cell.y);
    if (isRoad(col, row - 1)) directions->add("2");
    if (isRoad(col, row + 1)) directions->add("1");
    if (isRoad(col + 1, row)) directions->add("4");
    if (isRoad(col - 1, row)) directions->add("3");
    return directions;
}
