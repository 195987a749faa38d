/*
 * Creates the date wheel once and passes later calls on to it. A second initWithLayers changes
 * nothing, and the other calls do nothing without a wheel.
 */
#include "ui/lists/kdsCarendarView.h"

void kdsCarendarView::initWithLayers(Ref<Array> cells, int, E_SCROLL_DIR direction, bool bar, int priority)
{
    if (list()) return;
    auto wheel = make<kdsCarendarScroll>();
    show(wheel);
    wheel->initWithScrollLayers(std::move(cells), this, direction, bar, priority);
}

void kdsCarendarView::SetDiable(bool on)
{
    if (!list()) return;
    getScrollView()->SetDiable(on);
    getScrollView()->setTouchEnabled(on);
}

void kdsCarendarView::ReLoadData()
{
    if (auto* wheel = getScrollView()) wheel->ReLoadData();
}
