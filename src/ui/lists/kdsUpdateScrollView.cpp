/*
 * Sets up a list that grows by pages, once per view, and restores its scroll position after a
 * rebuild.
 */
#include "ui/lists/kdsUpdateScrollView.h"

#include "ui/kit/UIKitScrollBar.h"

void kdsUpdateScrollView::initWithLayers(Ref<Array> cells, E_SCROLL_DIR direction, bool bar, int priority)
{
    if (list()) return;
    auto list = make<kdsUpdateScrollController>();
    show(list);
    list->initWithScrollLayers(std::move(cells), this, direction, bar, priority);
    list->setUpdateDelegate(this);
    setScrollBarPoz(barPosition_);
}

void kdsUpdateScrollView::setScrollBarPoz(Point position)
{
    // Remembered, so that a position given before the list exists is applied by initWithLayers.
    barPosition_ = position;
    if (list() && list()->getScrollBar()) list()->getScrollBar()->setPosition(position);
}

float kdsUpdateScrollView::continueAt(float oldLength, bool hasNextPage)
{
    constexpr float kAboveFirstRow = 12;
    auto* rows = getScrollView();
    rows->setContentLength(rows->getContentLength() + kAboveFirstRow);
    // With 30 rows, a new length of 1212 and oldLength 600, this gives 600; with 15 rows it gives
    // 0.
    const float length =
        rows->getTotalScreens() > kRowsInPage ? std::min(oldLength, rows->getContentLength()) : 0;
    rows->VerticalInit(length);
    rows->setDoNotNeedUpdate(!hasNextPage);
    return length;
}
