#pragma once

#include "ui/lists/ListView.h"
#include "ui/lists/kdsCarendarScroll.h"

// A wheel of a date picker, in its holder.
class kdsCarendarView : public ListView {
public:
    void initWithLayers(Ref<Array> cells, int cellExtent, E_SCROLL_DIR direction, bool bar, int priority);
    void SetDiable(bool on);  // false: stands still and chooses nothing
    void ReLoadData();
    kdsCarendarScroll* getScrollView() const { return as<kdsCarendarScroll>(list()); }
};
