#pragma once

#include "ui/lists/ListView.h"
#include "ui/lists/kdsAsyncScrollController.h"

// Start position for a list without a stored scroll position: its beginning.
inline constexpr Point kListStart{0, 28};

// A list that makes its cells from records. A subclass may use a controller with other cells.
class kdsAsyncScrollView : public ListView {
public:
    void initWithLayers(Ref<Array> records, int kind, E_SCROLL_DIR direction, bool bar, int priority,
                        Point start = kListStart, Ref<kdsAsyncScrollController> custom = nullptr);
    kdsAsyncScrollController* getScrollView() const { return as<kdsAsyncScrollController>(list()); }
};
