#pragma once

#include "data/Prelude.h"

// One listing of the market, as the server sent it.
class MarketItemdata : public Dictionary {
public:
    void setState(int /*state*/) { NOT_BUILT(); }  // 2: gone
};
