/*
 * Builds list cells from records over several frames. initWithScrollLayers copies the records, and
 * MakeInitItem measures one probe cell to get the scroll width and an estimated length. MakeItem
 * then schedules the builders: ItemArrage works down a vertical list, while ItemArrageUp and
 * ItemArrageDown work outward from the opening column of a horizontal one. Each call makes at most
 * one cell, and a builder that runs out of records unschedules itself and calls
 * DoInitScrollPosition.
 */
#include "ui/lists/kdsAsyncScrollController.h"

#include <cmath>

#include "data/records/social/FriendItem.h"
#include "data/store/DataManager.h"
#include "ui/kit/TouchPriority.h"
#include "ui/lists/kdsAsyncScrollView.h"

namespace {

constexpr int kAtOnce = 6;  // cells made in each direction when the list opens

// In the friends' list, the player's partner comes first and has a cell of their own.
bool isPartner(Object* record)
{
    auto* player = as<FriendItem>(record);
    return player && player->isCouple() && dataManager()->getCoupleData();
}

}  // namespace

kdsAsyncScrollController* kdsAsyncScrollController::layerWithLayers(Ref<Array> records, Node* host, int kind)
{
    bool done = initWithScrollLayers(std::move(records), host, kind, E_SCROLL_DIR::Horizontal, true,
                                     TouchPriority::kWindow, {});
    return done ? this : nullptr;
}

bool kdsAsyncScrollController::initWithScrollLayers(Ref<Array> records, Node* host, int kind,
                                                    E_SCROLL_DIR direction, bool bar, int priority,
                                                    Point start)
{
    // Builders from an earlier call are stopped before the records and indices they work on are
    // replaced.
    unschedule(&kdsAsyncScrollController::ItemArrage);
    unschedule(&kdsAsyncScrollController::ItemArrageUp);
    unschedule(&kdsAsyncScrollController::ItemArrageDown);
    begin(host, direction, bar, priority);
    kind_ = kind;
    upDone_ = downDone_ = false;
    records_ = records ? records->snapshot() : std::vector<Ref<Object>>();
    setTotalScreens(count());
    MakeInitItem(start);
    return true;
}

// Null past the end, so the last record of an odd number can be offered to takesTwo() without a
// second one.
Object* kdsAsyncScrollController::record(int index) const
{
    return index < count() ? records_[size_t(index)].get() : nullptr;
}

void kdsAsyncScrollController::countCells()
{
    setTotalScreens(int(cells().size()));
    setContentLength(getScrollWidth() * float(cells().size()));
}

void kdsAsyncScrollController::DoInitScrollPosition()
{
    ScrollingList::DoInitScrollPosition();
    if (!isVertical() && !isHeld()) boundCheck(position());
}

// With position -100 and a view length of 300, the view covers 100 to 400. A cell 80 wide at 450
// is outside, but within one width of the edge, so its enabled state stays as it was; at 500 it is
// disabled. Cells that have left on the other side stay enabled, and only their buttons are
// switched off.
void kdsAsyncScrollController::updateInView(ScrollItem* cell)
{
    if (isVertical()) return ScrollingList::updateInView(cell);
    auto width = float(cell->getBGContentSize(direction()));
    float left = cell->getPosition().x, start = -position(), end = start + viewLength();
    bool isIn = left + width >= start && left <= end;
    if (isIn || end < left - width) cell->SetItemenable(isIn);
    cell->SetItemButtonenable(isIn);
}

// ---------------------------------------------------------------- Building

// Measures the list with a cell that is never shown.
bool kdsAsyncScrollController::MakeInitItem(Point start)
{
    auto probe = CreateItem(kind_);
    if (!probe || records_.empty()) return false;
    bool isPair = !takesAlone(probe.get(), record(0)) && takesTwo(probe.get(), record(0), record(1));
    const auto extent = float(probe->getBGContentSize(direction()));
    if (extent <= 0) return false;
    setScrollWidth(extent);
    // Rounds up for pairs: five records need three cells.
    setContentLength(extent * float(isPair ? (count() + 1) / 2 : count()));
    start = opening(start);

    if (isVertical()) {
        float top = spare();
        // A short list has top > 0 and must be handled first, because std::clamp requires its
        // lower bound not to exceed the upper one.
        setPosition(0, start == kListStart || top > 0 ? top : std::clamp(start.y, top, 0.0f));
        nextIndex_ = 0;
        nextPosition_ = getContentLength() - extent;
    } else {
        // A start close to the end is moved to the very end. kAfterLast is subtracted here because
        // MakeItem adds it to the length only later.
        if (getContentLength() <= viewLength() - start.x - 10) start.x = spare() - kAfterLast;
        start.x = std::min(start.x, 0.0f);
        setPosition(start);
        openAt(start.x, isPair ? 2 : 1);
    }
    // The position must be set by now, since put() uses it to decide which cells are in view.
    MakeItem();
    return true;
}

// Starts slightly after the first visible column, so that the cells in both directions soon fill the visible
// area.
void kdsAsyncScrollController::openAt(float x, int recordsInCell)
{
    upIndex_ = 0;
    if (x != 0) {
        // Example with 20 records in pairs, width 100 and x = -250: first is 3 * 2 = 6, last is
        // 18, and upIndex_ becomes min(6 + 8, 18) = 14. It stays a multiple of recordsInCell, so
        // no pair is split between the two directions. Upward building then starts at 700,
        // downward building with record 13 at 600.
        int first = int(std::abs(std::floor(x / getScrollWidth()))) * recordsInCell;
        int last = (count() - 1) / recordsInCell * recordsInCell;
        upIndex_ = std::min(first + 3 * recordsInCell + 2, last);
    }
    downIndex_ = upIndex_ - 1;
    upPosition_ = float(upIndex_ / recordsInCell) * getScrollWidth();
    downPosition_ = upPosition_ - getScrollWidth();
}

void kdsAsyncScrollController::MakeItem()
{
    if (isVertical()) {
        schedule(&kdsAsyncScrollController::ItemArrage);
        for (int i = 0; i < kAtOnce; ++i) ItemArrage();
        return;
    }
    setContentLength(getContentLength() + kAfterLast);
    schedule(&kdsAsyncScrollController::ItemArrageDown);
    schedule(&kdsAsyncScrollController::ItemArrageUp);
    for (int i = 0; i < kAtOnce; ++i) {
        ItemArrageDown();
        ItemArrageUp();
    }
}

float kdsAsyncScrollController::put(Ref<ScrollItem> cell, float at, int index)
{
    cell->setItemIndex(index);
    addCell(cell, at, index);
    updateInView(cell.get());
    return float(cell->getBGContentSize(direction()));
}

// Gives a cell the record at this index, and also the next one if the cell takes two. Returns the number of
// records used; 0 if the cell refuses them.
int kdsAsyncScrollController::bind(ScrollItem* cell, int index) const
{
    Object* first = record(index);
    if (takesAlone(cell, first)) return 1;
    // The bool serves as the count: 1 if the cell accepts the partner alone, 0 if it refuses.
    if (!isVertical() && isPartner(first)) return takesTwo(cell, first, nullptr);
    return takesTwo(cell, first, record(index + 1)) ? 2 : 0;
}

// Like bind(), but with the previous record, so that the same records are paired as in a list that is built
// from its start.
int kdsAsyncScrollController::bindBackward(ScrollItem* cell, int index) const
{
    Object* last = record(index);
    if (takesAlone(cell, last)) return 1;
    // Pairs start at even indices, such as (0, 1) and (2, 3). An even index therefore goes alone,
    // which also keeps index - 1 from falling below 0.
    if (index % 2 == 0) return takesTwo(cell, last, nullptr);
    return takesTwo(cell, record(index - 1), last) ? 2 : 0;
}

void kdsAsyncScrollController::ItemArrage()
{
    if (nextIndex_ < count()) {
        auto cell = CreateItem(kind_);
        // A refused record still counts as one and its cell is still placed, so the index moves on
        // in every call.
        int last = nextIndex_ + std::max(bind(cell.get(), nextIndex_), 1) - 1;
        nextPosition_ -= put(cell, nextPosition_, last);
        nextIndex_ = last + 1;
        if (nextIndex_ < count()) return;
        DoInitScrollPosition();
    }
    unschedule(&kdsAsyncScrollController::ItemArrage);
}

void kdsAsyncScrollController::ItemArrageUp()
{
    // MakeItem calls this directly several times, possibly after the last record; the flag keeps
    // the closing steps from running again.
    if (upDone_) return;
    if (upIndex_ < count()) {
        auto cell = CreateItem(kind_);
        int taken = bind(cell.get(), upIndex_);
        if (taken > 0) upPosition_ += put(cell, upPosition_, upIndex_ + taken - 1);
        // A refused record takes no space but is passed over; otherwise the builder would try it
        // forever.
        upIndex_ += std::max(taken, 1);
        return;
    }
    // Set before DoInitScrollPosition(), so that isWhole() already counts this direction as
    // finished.
    upDone_ = true;
    unschedule(&kdsAsyncScrollController::ItemArrageUp);
    // The partner's cell holds one record instead of two, so the list can be longer than measured.
    setContentLength(std::max(getContentLength(), upPosition_ + kAfterLast));
    DoInitScrollPosition();
}

void kdsAsyncScrollController::ItemArrageDown()
{
    if (downDone_) return;
    if (downIndex_ >= 0) {
        auto cell = CreateItem(kind_);
        int taken = bindBackward(cell.get(), downIndex_);
        // Two records taken at index 13 give first = 12, and building goes on at 11.
        int first = downIndex_ - std::max(taken, 1) + 1;
        if (taken > 0) downPosition_ -= put(cell, downPosition_, first);
        downIndex_ = first - 1;
        return;
    }
    downDone_ = true;
    unschedule(&kdsAsyncScrollController::ItemArrageDown);
    DoInitScrollPosition();
}
