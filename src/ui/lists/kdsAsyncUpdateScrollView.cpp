/*
 * Shows a new controller, fills it with the records, and only then registers this view as its
 * update delegate.
 */
#include "ui/lists/kdsAsyncUpdateScrollView.h"

void kdsAsyncUpdateScrollView::initWithLayers(Ref<Array> records, int kind, E_SCROLL_DIR direction, bool bar,
                                              int priority, Point start)
{
    auto list = make<kdsAsyncUpdateScrollController>();
    show(list);
    list->initWithScrollLayers(std::move(records), this, kind, direction, bar, priority, start);
    list->setUpdateDelegate(this);
}
