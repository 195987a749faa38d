#pragma once

#include "ui/lists/ListView.h"
#include "ui/lists/kdsAsyncScrollController.h"

// Where a list stands when nobody remembers: at its beginning.
inline constexpr Point kListStart{0, 28};

// A list that builds its cells from records. A controller of the screen's own may make other cells.
class kdsAsyncScrollView : public ListView {
public:
    void initWithLayers(Ref<Array> records, int kind, E_SCROLL_DIR direction, bool bar, int priority,
                        Point start = kListStart, Ref<kdsAsyncScrollController> custom = nullptr);
    kdsAsyncScrollController* getScrollView() const { return as<kdsAsyncScrollController>(list()); }
};
