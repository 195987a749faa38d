/*
 * Builds the crop window and refills its page when the choice of cards may have changed. DoInitial
 * sets up the frame; DoInitTableView then makes a page with the card row and the filter bar, and
 * runs again from the bar's callback and after a level change.
 */
#include "hud/bulk/AtOnceSelectCropView.h"

#include "shop/filters/ShopFilterBar.h"
#include "shop/main/ShopItemTableViewController.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"

void AtOnceSelectCropView::DoInitial()
{
    // This is only a picture, because a dimming layer would take the touches of the card row.
    stretchTo(place(this, "Screen_Hide_Bg.png", {0, 0}, Anchor::kBottomLeft, -2), UINode::getRealWinsize());
    build({.wall = "plant_bg@2x.png", .title = "plant_title@2x.png", .titleLift = 15, .purse = false});
    closeSpinnerSoon();
    DoInitTableView(uiManager()->getSelectedShopTabType());
}

void AtOnceSelectCropView::DoInitTableView(SHOP_TAB_TYPE tab)
{
    Node* crops = newPage();
    ShopItemTableViewController::add(crops, tab);
    // The callback keeps `tab`, so it rebuilds the page for the same tab.
    ShopFilterBar::add(crops, tab, {this, [this, tab] { DoInitTableView(tab); }});
}

void AtOnceSelectCropView::levelChanged() { DoInitTableView(uiManager()->getSelectedShopTabType()); }
void AtOnceSelectCropView::DoCloseButton() { uiManager()->closeAtOnceSelectCropView(); }
