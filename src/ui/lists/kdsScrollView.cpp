/*
 * Shows a new controller, then fills it with the caller's cells. The bar's origin is set before
 * that; reloading without a list does nothing.
 */
#include "ui/lists/kdsScrollView.h"

#include "ui/kit/TouchPriority.h"

void kdsScrollView::initWithLayers(Ref<Array> cells, int, E_SCROLL_DIR direction, bool bar, Point barOrigin)
{
    auto list = make<kdsScrollController>();
    list->setScrollPoz(barOrigin);
    show(list);
    list->initWithScrollLayers(std::move(cells), this, direction, bar, TouchPriority::kWindow);
}

void kdsScrollView::ReLoadData()
{
    if (auto* list = getScrollView()) list->ReLoadData();
}
