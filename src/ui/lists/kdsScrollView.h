#pragma once

#include "ui/lists/ListView.h"
#include "ui/lists/kdsScrollController.h"

// A list of cells that the caller has made.
class kdsScrollView : public ListView {
public:
    void initWithLayers(Ref<Array> cells, int cellExtent, E_SCROLL_DIR direction, bool bar, Point barOrigin);
    void ReLoadData();
    kdsScrollController* getScrollView() const { return as<kdsScrollController>(list()); }
};
