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
    barPosition_ = position;
    if (list() && list()->getScrollBar()) list()->getScrollBar()->setPosition(position);
}
