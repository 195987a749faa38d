#pragma once

#include "shop/main/ShopPages.h"

// The boxes, by their kind of sale
class RandomBoxShopView : public ShopPage {
public:
    bool init() override;
    void updateRandomBoxShopView(int tab) { DoSelectedTabButton(tab); }

protected:
    void remember(int tab) override;
    void addList(Node* page, int tab) override;
};

// The packages, by their currency
class MultishopView : public RandomBoxShopView {
public:
    bool init() override;

protected:
    void remember(int tab) override;
    void addList(Node* page, int tab) override;
};

// The shop of random boxes and packages. The screen manager keeps its tabs, so it is simply opened again
// whenever its records have changed.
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
