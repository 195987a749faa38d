#pragma once

#include "ui/lists/ScrollItem.h"

// A listing that was found.
class MarketSearchItem : public ScrollItem {
public:
    void SetState(int /*state*/) { NOT_BUILT(); }  // 0: gone
};
