#pragma once

#include "house/inventory/GoodsCell.h"
#include "ui/dialogs/ITHAlertView.h"

// Two products that the market can be searched for.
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
