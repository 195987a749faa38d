#pragma once

#include "house/inventory/GoodsCell.h"
#include "ui/dialogs/ITHAlertView.h"

// A column of two products that the player can search the market for.
class MarketSearchingItem : public GoodsCell, public ITHAlertView {
public:
    MarketSearchingItem() : GoodsCell(5) {}
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;

private:
    void fill(Node* square, const MapObj& goods) override;
    void goodsTapped(MapObj* goods, bool lower) override;
    void getMarketSearch();

    int chosen_ = 0;
};
