#include "town/layers/DepthList.h"

#include <algorithm>

#include "data/records/MapObj.h"
#include "town/objects/TillhavenObject.h"

namespace {

// The footprint of a record. A full town takes millions of comparisons, so they use these copies and don't
// read the masked fields of the records.
struct Cells {
    explicit Cells(const MapObj* record, size_t index = 0)
        : col(near(record->getCol())),
          row(near(record->getRow())),
          endCol(near(record->endCol())),
          endRow(near(record->endRow())),
          sum(static_cast<int16_t>(col + row)),
          endSum(static_cast<int16_t>(endCol + endRow)),
          index(static_cast<uint32_t>(index))
    {}
    // The column and row of a damaged record can be any number. Outside the largest town the depth doesn't
    // matter.
    static int16_t near(int cell) { return static_cast<int16_t>(std::clamp(cell, -10000, 10000)); }
    bool covers(const Cells& other) const { return col >= other.endCol && row >= other.endRow; }

    int16_t col, row, endCol, endRow, sum, endSum;
    uint32_t index;  // the position in the list before the sort
};
using CellsList = std::vector<Cells>;

bool followsOnGround(const Cells& left, const Cells& right)
{
    if (left.sum > right.sum || left.endSum > right.endSum) return true;
    return left.sum == right.sum && left.endSum == right.endSum && left.row != right.row &&
           left.endRow > right.endRow;
}

bool followsInSky(const Cells& left, const Cells& right)
{
    if (left.sum == right.sum) return left.endCol > right.endCol;
    return left.sum < right.sum || left.endCol < right.endCol;
}

// An insertion sort. Its result is stored in reverse: nearly every element moves to the front, which is then
// the end of the vector, where inserting is cheap.
template <class Follows>
CellsList sortedBackwards(const CellsList& all, Follows follows)
{
    CellsList sorted;
    sorted.reserve(all.size());
    for (const Cells& next : all) {
        auto stop = std::ranges::find_if(sorted, [&](const Cells& left) { return !follows(left, next); });
        sorted.insert(stop, next);
    }
    return sorted;
}

// Inserts each element before the first one that it covers. Both lists are stored in reverse.
CellsList layeredBackwards(const CellsList& sorted)
{
    CellsList layered;
    layered.reserve(sorted.size());
    for (auto next = sorted.rbegin(); next != sorted.rend(); ++next) {
        auto covered = std::find_if(layered.rbegin(), layered.rend(),
                                    [&](const Cells& other) { return next->covers(other); });
        layered.insert(covered.base(), *next);
    }
    return layered;
}

}  // namespace

DepthList::DepthList(Level level) : level_(level) {}
DepthList::~DepthList() = default;

TillhavenObject* DepthList::find(int64_t uid) const
{
    auto found = std::ranges::find(objects_, uid, [](auto& object) { return object->getMapObj()->getUid(); });
    return found == objects_.end() ? nullptr : found->get();
}

void DepthList::insert(TillhavenObject* object)
{
    Cells cells(object->getMapObj());
    auto covered =
        std::ranges::find_if(objects_, [&](auto& other) { return cells.covers(Cells(other->getMapObj())); });
    objects_.insert(covered, object);
    ++revision_;
}

void DepthList::sort(TillhavenObject* added)
{
    if (std::find(objects_.begin(), objects_.end(), added) == objects_.end()) objects_.push_back(added);
    CellsList all;
    for (auto& object : objects_) all.emplace_back(object->getMapObj(), all.size());
    CellsList layered = layeredBackwards(
        level_ == Level::Sky ? sortedBackwards(all, [](auto& a, auto& b) { return followsInSky(a, b); })
                             : sortedBackwards(all, [](auto& a, auto& b) { return followsOnGround(a, b); }));

    ++revision_;
    int index = frontIndex();
    PlacedObjects before = std::exchange(objects_, {});
    for (auto next = layered.rbegin(); next != layered.rend(); ++next, index -= kIndexStep) {
        objects_.push_back(std::move(before[next->index]));
        setDepth(objects_.back(), index);
    }
}

void DepthList::remove(int64_t uid)
{
    // Keeps the object alive until the list is complete again, because its destructor closes its panels.
    if (Ref<TillhavenObject> leaving = find(uid)) std::erase(objects_, leaving);
    ++revision_;
}

void DepthList::clear()
{
    PlacedObjects leaving = std::exchange(objects_, {});
    ++revision_;
}

void DepthList::setDepth(TillhavenObject* object, int index)
{
    object->setMapOrderIndex(index);
    object->setZOrder(object->getMapOrderIndex());
}
