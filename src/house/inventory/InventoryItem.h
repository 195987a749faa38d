#pragma once

#include "house/inventory/GoodsCell.h"
#include "ui/lists/kdsAsyncScrollController.h"

// A column of the inventory with two stacks of goods. A tap on a stack opens the sell panel.
class InventoryItem : public GoodsCell {
private:
    void fill(Node* square, const MapObj& goods) override;
    void goodsTapped(MapObj* goods, bool lower) override;
};

// The inventory's row of goods. It stores its scroll position when it is removed.
class InventoryScrollController : public kdsAsyncScrollController {
public:
    Ref<ScrollItem> CreateItem(int) override { return make<InventoryItem>(); }
    void onExit() override;

    static float rememberedX();
    static void rememberX(float x);
};
