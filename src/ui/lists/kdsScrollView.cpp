#include "ui/lists/kdsScrollView.h"

void kdsScrollView::initWithLayers(Ref<Array> cells, int, E_SCROLL_DIR direction, bool bar, Point barOrigin)
{
    constexpr int kPriority = -128;
    auto list = make<kdsScrollController>();
    list->setScrollPoz(barOrigin);
    show(list);
    list->initWithScrollLayers(std::move(cells), this, direction, bar, kPriority);
}

void kdsScrollView::ReLoadData()
{
    if (auto* list = getScrollView()) list->ReLoadData();
}
