#pragma once

#include "data/Field.h"
#include "data/MapObj.h"

// A recipe, as far as the player has come with it.
class ReceiptItem : public MapObj {
    FIELD(bool, IsOpen, false);
    FIELD(int, CookCount, 0);  // how often it was cooked

public:
    int getID() const { return getObjID(); }
    void setUpgradeStep(int step) { setUserUpgradeStep(step); }
};
