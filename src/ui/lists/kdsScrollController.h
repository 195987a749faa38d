#pragma once

#include "ui/lists/ScrollingList.h"

// A list of cells that its screen has made. The first one lies at the bottom of a vertical list, or at the
// left end of a horizontal one.
class kdsScrollController : public ScrollingList {
public:
    // Horizontal, with a bar
    virtual kdsScrollController* layerWithLayers(Ref<Array> cells, Node* host);
    virtual bool initWithScrollLayers(Ref<Array> cells, Node* host, E_SCROLL_DIR direction, bool bar,
                                      int priority);
    void ReLoadData();  // lays out the same cells again, as they are now
    virtual void SetDiable(bool marksMiddle);

protected:
    void countCells() override;

private:
    Ref<Array> given_;
};
