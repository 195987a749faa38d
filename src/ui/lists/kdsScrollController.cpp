/*
 * Lays the caller's cells end to end, starting at 0. countCells places them and sets the totals;
 * it runs after begin(), which receives the direction, and again on ReLoadData.
 */
#include "ui/lists/kdsScrollController.h"

#include "ui/kit/TouchPriority.h"

namespace {
constexpr float kLongestCell = 2000;
}  // namespace

kdsScrollController* kdsScrollController::layerWithLayers(Ref<Array> cells, Node* host)
{
    bool done =
        initWithScrollLayers(std::move(cells), host, E_SCROLL_DIR::Horizontal, true, TouchPriority::kWindow);
    return done ? this : nullptr;
}

bool kdsScrollController::initWithScrollLayers(Ref<Array> cells, Node* host, E_SCROLL_DIR direction, bool bar,
                                               int priority)
{
    given_ = std::move(cells);
    begin(host, direction, bar, priority);
    countCells();
    if (!isVertical()) setContentLength(getContentLength() + kAfterLast);
    DoInitScrollPosition();
    VerticalInit(0);
    return true;
}

void kdsScrollController::countCells()
{
    // The same cells are added again below, so the old entries have to go first.
    removeCells();
    float length = 0;
    for (int i = 0; given_ && i < given_->count(); ++i) {
        auto* cell = given_->at<ScrollItem>(i);
        if (!cell) continue;
        auto extent = float(cell->getBGContentSize(direction()));
        // A width that is already above 0 and at most 2000 is kept, such as the fixed row height
        // of a date wheel.
        if (getScrollWidth() <= 0 || getScrollWidth() > kLongestCell) setScrollWidth(extent);
        addCell(cell, length, i);
        length += extent;
    }
    setContentLength(length);
    setTotalScreens(int(this->cells().size()));
}

void kdsScrollController::ReLoadData()
{
    countCells();
    DoInitScrollPosition();
}

void kdsScrollController::SetDiable(bool marksMiddle)
{
    setMarksMiddle(marksMiddle);
    markMiddle(middleLine(position()));
}
