#pragma once

#include "shop/cells/ShopItem.h"

// A seed, or the crop field itself.
class ShopCropItem : public ShopItem {
protected:
    struct Layout {
        int houseSlot, priceSlot;  // growth time and sale value follow the price
        const char* frame;         // around what it yields
        float frameTop, stockTop, productTop, experienceTop;
        float nextLevelWidth;
        bool plainLock;
    };
    virtual const Layout& layout() const;
    void DoInitial() override;
    void addYield();

private:
    void addFieldCount();
};

// The same on the taller card of the tutorial
class ShopTutorialCropItem : public ShopCropItem {
protected:
    const Layout& layout() const override;
};
