#pragma once

#include "restaurant/windows/DishCard.h"

class ReceiptItem;

// The card of a dish that is being cooked, or of the empty place that leads to the recipes.
class CookItem : public DishCard {
public:
    CookItem();
    ~CookItem() override;
    using DishCard::setIteminfo;
    bool setIteminfo(MapObj* cook) override;
    void initBG() override;

private:
    void initGoCooking();
    void showCooking();
    void showDone();
    void UpdateRemainTime();
    ReceiptItem* recipe() const;

    void tapped() override;
    void DoCooking();
    void DoinstantCook();
    void DoCompletedCook();

    Ref<CookingItem> cook_;
    Weak<Label> remaining_;
};
