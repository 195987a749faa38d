#pragma once

#include "shop/boxes/RandomBoxItem.h"

// A package: what it holds is certain, so it is handed over without an opening.
class MultiShopItem : public RandomBoxItem {
protected:
    void DoInitial() override;
    void buyRandomBoxPress() override;

private:
    bool checkStorage() const;
    void buyRandomBox();

    bool awaitsReply_ = false;
};
