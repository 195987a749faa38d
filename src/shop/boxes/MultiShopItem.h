#pragma once

#include "shop/boxes/RandomBoxItem.h"

// The card of a package. Its contents are fixed, so the player gets them without an opening animation.
class MultiShopItem : public RandomBoxItem {
protected:
    void DoInitial() override;
    void buyRandomBoxPress() override;

private:
    bool checkStorage() const;
    void buyRandomBox();

    bool awaitsReply_ = false;
};
