#pragma once

#include "ui/parts/Card.h"

// An offer of the trade shop.
class TradeItem : public Card {
public:
    bool setIteminfo(Dictionary* offer) override;
    using Card::setIteminfo;
    void initBG() override;
    void DoShowNewIcon() override;

private:
    void addCost();
    void openrecycleItem();

    Ref<Dictionary> offer_;
};
