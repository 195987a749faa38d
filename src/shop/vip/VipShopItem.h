#pragma once

#include "shop/cells/ShopCropItem.h"

// An article of the members' shop. One list holds all kinds, so this one card can show the lines of each.
class VipShopItem : public ShopCropItem {
public:
    bool setIteminfo(MapObj* item) override { return init(item); }
    using ShopCropItem::setIteminfo;
    void actionItem() override;

private:
    void DoInitial() override;
    void DoInitItemBg() override;
    void DoInitItemIcon() override;
    void tapped() override;
    void checkRequirements();
    void addLines();
    void addMarks();  // level, limit and lock
    void buy();
};
