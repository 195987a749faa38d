#pragma once

#include "house/inventory/GoodsCell.h"
#include "ui/lists/kdsAsyncScrollController.h"

// Two stacks of the inventory. A tap opens the sell panel.
class InventoryItem : public GoodsCell {
private:
    void fill(Node* square, const MapObj& goods) override;
    void goodsTapped(MapObj* goods, bool lower) override;
};

// The row of stacks, which remembers where it stood when it goes.
class InventoryScrollController : public kdsAsyncScrollController {
public:
    Ref<ScrollItem> CreateItem(int) override { return make<InventoryItem>(); }
    void onExit() override;

    static float rememberedX();
    static void rememberX(float x);
};
