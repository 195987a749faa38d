/*
 * Creates a controller, or takes the caller's own, and shows it before filling it with this view
 * as host.
 */
#include "ui/lists/kdsAsyncScrollView.h"

void kdsAsyncScrollView::initWithLayers(Ref<Array> records, int kind, E_SCROLL_DIR direction, bool bar,
                                        int priority, Point start, Ref<kdsAsyncScrollController> custom)
{
    auto list = custom ? custom : make<kdsAsyncScrollController>();
    show(list);
    list->initWithScrollLayers(std::move(records), this, kind, direction, bar, priority, start);
}
