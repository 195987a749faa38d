#pragma once

#include "ui/parts/Card.h"

// A stored object on offer as material for a landmark.
class LandMarkUpgradeItem : public Card {
public:
    using Card::setIteminfo;
    bool setIteminfo(MapObj* material) override;
    void initBG() override;
};
