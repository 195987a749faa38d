#pragma once

#include "ui/kit/Kit.h"

// How the player narrows the crops or the buildings; the screen manager keeps one for each.
struct ShopFilter {
    RANDOMBOX_SHOP_TAB_TYPE currency;
    int levelBand;
    SHOPSORT_ENUM sort;

    static ShopFilter of(SHOP_TAB_TYPE tab);
    void keepFor(SHOP_TAB_TYPE tab) const;
    static void clear(SHOP_TAB_TYPE tab);     // for a link: a filter that was left on could hide its object
    int scrollSlot(SHOP_TAB_TYPE tab) const;  // where the place of the list is remembered
};

// The row above the crops and the buildings: sub-tabs by currency, the level band and the order. It stores a
// choice and calls `changed`, which builds the list and the bar anew.
//
//     Node* page = newPage();
//     ShopItemTableViewController::add(page, ShopTab::kCrops);
//     ShopFilterBar::add(page, ShopTab::kCrops, {this, [this] { DoInitTableView(ShopTab::kCrops); }});
class ShopFilterBar : public Node {
public:
    static ShopFilterBar* add(Node* page, SHOP_TAB_TYPE tab, Call<> changed);

private:
    void MakeSubTabshed();
    void DoOnSelectedSubTabButton(Node* tab);
    void showObjectTypeView();
    void showObjectSortView();
    void narrow(int ShopFilter::*setting, int value);

    SHOP_TAB_TYPE tab_ = 0;
    Call<> changed_;
};
