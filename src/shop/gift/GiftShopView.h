#pragma once

#include "ui/parts/FullScreenView.h"

// The shop for gifts to the friend whose town is shown. It sells cash, sheds and factories, and decorations.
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
