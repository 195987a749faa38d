#pragma once

#include "shop/cells/ShopCropItem.h"

// A card of the members' shop. One list contains all types of object, so this class can show the lines of
// each type.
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
    void addMarks();  // the level, the limit and the lock
    void buy();
};
