#pragma once

#include "ui/lists/ListView.h"
#include "ui/lists/kdsCarendarScroll.h"

// The visible area of a date picker's wheel.
class kdsCarendarView : public ListView {
public:
    void initWithLayers(Ref<Array> cells, int cellExtent, E_SCROLL_DIR direction, bool bar, int priority);
    void SetDiable(bool on);  // false: the wheel can't be turned, and no row is chosen
    void ReLoadData();
    kdsCarendarScroll* getScrollView() const { return as<kdsCarendarScroll>(list()); }
};
