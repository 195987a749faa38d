#pragma once

#include "ui/parts/Card.h"

// The card of a stack in the storage, or of a vault. The player can sell it or place it in the town.
class StoreHouseItem : public Card {
public:
    using Card::init;
    bool init(const MapObj* entry);  // false when the tables don't contain the object

private:
    void DoInitItemIcon();
    void addMarks(int count);
    void addSize();
    void DoDrawEco();
    void DoUnitSellButton();
    void sell(int price);
    void DoInstallButton();

    std::optional<int> ecoNeeded_;  // empty for objects that only decorate
    bool ecoOk_ = true;
};
