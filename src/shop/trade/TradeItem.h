#pragma once

#include "ui/parts/Card.h"

// The card of one offer in the trade shop.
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
