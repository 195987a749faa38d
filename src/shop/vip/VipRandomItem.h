#pragma once

#include "data/records/MapObj.h"
#include "shop/boxes/RandomBoxItem_new.h"

// The card of a random box in the members' shop.
class VipRandomItem : public RandomBoxItem_new {
public:
    VipRandomItem() { order_.forMembers = true; }

private:
    const Look& look() const override;
    void buyRandomBoxPress() override;
    void showRewards(Point arrow) override;
};
