#pragma once

#include "ui/lists/ListView.h"
#include "ui/lists/LoadMoreList.h"

// A list of cells that the caller makes, loaded in pages. Subclasses load the next page in RequestUpdate.
class kdsUpdateScrollView : public ListView, public IScrollViewDelegate {
public:
    static constexpr int kRowsInPage = 15;

    virtual void initWithLayers(Ref<Array> cells, E_SCROLL_DIR direction, bool bar, int priority);
    // For a vertical list that is rebuilt for every new page. Scrolls to where the list ended when its length
    // was `oldLength`, or to the top if there is only one page. Returns the length that was used.
    float continueAt(float oldLength, bool hasNextPage);
    void setScrollBarPoz(Point position);
    void RequestUpdate() override {}
    kdsUpdateScrollController* getScrollView() const { return as<kdsUpdateScrollController>(list()); }

private:
    Point barPosition_;
};
