#pragma once

#include "ui/kit/TabBar.h"
#include "ui/parts/FullScreenView.h"

// A page of a shop that has sub-tabs above its list. The screen manager remembers the chosen sub-tab.
class ShopPage : public Node {
public:
    void DoSelectedTabButton(SHOP_TAB_TYPE tab);  // remembers the sub-tab and shows its list

protected:
    static constexpr auto subTab = FullScreenView::subTab;

    void build(std::span<const Tab> tabs, SHOP_TAB_TYPE chosen);
    virtual void remember(SHOP_TAB_TYPE tab) = 0;
    virtual void DoSelectTab(SHOP_TAB_TYPE tab) { tabs_->choose(tab); }
    virtual SHOP_TAB_TYPE listOf(SHOP_TAB_TYPE pressedTab) const { return pressedTab; }
    virtual void addList(Node* page, SHOP_TAB_TYPE tab);  // by default a list of the main shop
    void DoInitTableView(SHOP_TAB_TYPE tab);

private:
    void DoOnSelectedTabButton(Node* tab);

    Weak<TabBar> tabs_;
    Weak<Node> list_;
};

// The page of cash, tickets, restaurant and vaults, coupons and theme parks
class CashShopView : public ShopPage {
public:
    bool init() override;
    void updateCashShopView(SHOP_TAB_TYPE tab);  // called after a purchase

protected:
    void remember(SHOP_TAB_TYPE tab) override;
};

// The page of backgrounds, floor tiles and grounds
class BgShopView : public ShopPage {
public:
    bool init() override;

protected:
    void remember(SHOP_TAB_TYPE tab) override;
};

// The page of themes, new objects, and all objects or those of one type
class ObjectShopView : public ShopPage {
public:
    bool init() override;
    void showTheme(int theme);

protected:
    void remember(SHOP_TAB_TYPE tab) override;
    void DoSelectTab(SHOP_TAB_TYPE tab) override;
    SHOP_TAB_TYPE listOf(SHOP_TAB_TYPE pressedTab) const override;

private:
    void showObjectTypeView();
    void showObjectSortView();
    void chooseType(SHOP_TAB_TYPE type);
    void chooseSort(SHOPSORT_ENUM sort);
    void setObjectTabTypeButtonImage(SHOP_TAB_TYPE type);

    Weak<Node> typeBadge_, sortButton_;
};
