#pragma once

#include "data/MapObj.h"

// A recipe.
class ReceiptItem : public MapObj {
public:
    void setCookCount(int /*count*/) { NOT_BUILT(); }
};
