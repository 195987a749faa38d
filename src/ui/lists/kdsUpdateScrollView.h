#pragma once

#include "ui/lists/ListView.h"
#include "ui/lists/LoadMoreList.h"

// A list of ready-made cells that comes in pages. Screens derive from it and answer RequestUpdate.
class kdsUpdateScrollView : public ListView, public IScrollViewDelegate {
public:
    static constexpr int kRowsInPage = 15;

    virtual void initWithLayers(Ref<Array> cells, E_SCROLL_DIR direction, bool bar, int priority);
    // For a vertical list that is made anew with every page: opens it where the list of this length ended, or
    // at its top while it holds one page only. Returns the length that it has used.
    float continueAt(float oldLength, bool hasNextPage);
    void setScrollBarPoz(Point position);
    void RequestUpdate() override {}
    kdsUpdateScrollController* getScrollView() const { return as<kdsUpdateScrollController>(list()); }

private:
    Point barPosition_;
};
