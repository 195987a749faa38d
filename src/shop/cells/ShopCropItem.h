#pragma once

#include "shop/cells/ShopItem.h"

// The card of a seed, or of the empty crop field.
class ShopCropItem : public ShopItem {
protected:
    struct Layout {
        int houseSlot, priceSlot;  // the growth time and the sale value follow below the price
        const char* frame;         // picture of the frame around the yield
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

// The card of a seed during the tutorial, which is taller
class ShopTutorialCropItem : public ShopCropItem {
protected:
    const Layout& layout() const override;
};
