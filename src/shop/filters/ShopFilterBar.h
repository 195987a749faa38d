#pragma once

#include "ui/kit/Kit.h"

// The filter and sort order for the crops or the buildings. The screen manager stores one ShopFilter for
// each.
struct ShopFilter {
    RANDOMBOX_SHOP_TAB_TYPE currency;
    int levelBand;
    SHOPSORT_ENUM sort;

    static ShopFilter of(SHOP_TAB_TYPE tab);
    void keepFor(SHOP_TAB_TYPE tab) const;
    static void clear(SHOP_TAB_TYPE tab);     // a link calls this, as a filter could hide the linked object
    int scrollSlot(SHOP_TAB_TYPE tab) const;  // the slot that stores the list's scroll position
};

// The row of controls above the crops and the buildings: sub-tabs by currency, the level band and the sort
// order. It stores the player's choice and calls `changed`, which rebuilds the list and the bar.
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
