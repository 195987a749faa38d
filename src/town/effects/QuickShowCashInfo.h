#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"

// What finishing at once costs.
class QuickShowCashInfo : public Node {
public:
    void initWithValue(int /*amount*/, PRODUCT_TYPE /*currency*/) { NOT_BUILT(); }
};
