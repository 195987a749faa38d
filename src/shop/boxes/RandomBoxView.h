#pragma once

#include "shop/main/ShopPages.h"

// The page of random boxes, with a sub-tab for each kind of sale
class RandomBoxShopView : public ShopPage {
public:
    bool init() override;
    void updateRandomBoxShopView(int tab) { DoSelectedTabButton(tab); }

protected:
    void remember(int tab) override;
    void addList(Node* page, int tab) override;
};

// The page of packages, with a sub-tab for each currency
class MultishopView : public RandomBoxShopView {
public:
    bool init() override;

protected:
    void remember(int tab) override;
    void addList(Node* page, int tab) override;
};

// The shop of random boxes and packages. The screen manager remembers the chosen tabs, so when the records
// change the window is simply opened again.
class RandomBoxView : public FullScreenView {
public:
    void DoInitial();
    void DoCloseButton() override;
    void openRandomBoxRewardView(Array* rewards, Point at);
    void closeRandomBoxRewardView();

private:
    void DoSelectedTabButton(int tab);
    void DoInitTableView(int tab);

    Weak<Node> rewards_;
};
