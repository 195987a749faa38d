#pragma once

#include "ui/parts/Card.h"

// A stack of the storage, or a vault: it can be sold, or installed in the town.
class StoreHouseItem : public Card {
public:
    using Card::init;
    bool init(const MapObj* entry);  // false for an object that the tables don't know

private:
    void DoInitItemIcon();
    void addMarks(int count);
    void addSize();
    void DoDrawEco();
    void DoUnitSellButton();
    void sell(int price);
    void DoInstallButton();

    std::optional<int> ecoNeeded_;  // none for what only decorates
    bool ecoOk_ = true;
};
