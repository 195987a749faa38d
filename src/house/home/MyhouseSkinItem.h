#pragma once

#include "ui/parts/Card.h"

// The card of a house skin that is on sale, owned or worn. A tap shows the skin on the house in the town,
// where the player confirms it.
class MyhouseSkinItem : public Card {
public:
    using Card::setIteminfo;
    bool setIteminfo(MapObj* skin) override;

private:
    void addFacts(const MapObj& look);
    void initBuySkin(const MapObj& look);
    void addUseButton();
    void tapped() override;
    void tryOn(MapObj* toBuy);  // `toBuy` is null when the player already owns the skin

    bool owned_ = false, applied_ = false, affordable_ = true;
};
