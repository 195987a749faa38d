#pragma once

#include "ui/lists/ListView.h"
#include "ui/lists/LoadMoreList.h"

// A list that makes its cells from records and loads them in pages. Subclasses load the next page in
// RequestUpdate.
class kdsAsyncUpdateScrollView : public ListView, public IScrollViewDelegate {
public:
    void initWithLayers(Ref<Array> records, int kind, E_SCROLL_DIR direction, bool bar, int priority,
                        Point start);
    void RequestUpdate() override {}
    kdsAsyncUpdateScrollController* getScrollView() const
    {
        return as<kdsAsyncUpdateScrollController>(list());
    }
};
