#pragma once

#include "ui/parts/Card.h"

// A look of the house: on sale, owned, or in use. Choosing it tries it on the house in the town, where the
// player confirms.
class MyhouseSkinItem : public Card {
public:
    using Card::setIteminfo;
    bool setIteminfo(MapObj* skin) override;

private:
    void addFacts(const MapObj& look);
    void initBuySkin(const MapObj& look);
    void addUseButton();
    void tapped() override;
    void tryOn(MapObj* toBuy);  // null: the player owns it

    bool owned_ = false, applied_ = false, affordable_ = true;
};
