#pragma once

#include "ui/parts/FullScreenView.h"

// Gifts for the owner of the town on screen: cash, sheds and factories, decorations.
class GiftShopView : public FullScreenView {
public:
    void DoInitial();
    void DoCloseButton() override;
    void DoInitTableView(SHOP_TAB_TYPE tab);
    void updateGoldLabel();
    void updateCashLabel();

private:
    void addTopTabs(SHOP_TAB_TYPE chosen);
    void addPurse();
    void DoOnSelectedTabButton(Node* tab);

    Weak<Label> gold_, cash_;
};
