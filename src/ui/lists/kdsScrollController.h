#pragma once

#include "ui/lists/ScrollingList.h"

// A list of cells that the caller has made. The first cell is at the bottom of a vertical list, or at the
// left end of a horizontal one.
class kdsScrollController : public ScrollingList {
public:
    // Makes a horizontal list with a scroll bar.
    virtual kdsScrollController* layerWithLayers(Ref<Array> cells, Node* host);
    virtual bool initWithScrollLayers(Ref<Array> cells, Node* host, E_SCROLL_DIR direction, bool bar,
                                      int priority);
    void ReLoadData();  // positions the same cells again after their sizes have changed
    virtual void SetDiable(bool marksMiddle);

protected:
    void countCells() override;

private:
    Ref<Array> given_;
};
