#include "hud/bulk/AtOnceSelectCropView.h"

#include "shop/filters/ShopFilterBar.h"
#include "shop/main/ShopItemTableViewController.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"

void AtOnceSelectCropView::DoInitial()
{
    if (auto* shade = place(this, "Screen_Hide_Bg.png", {0, 0}, Anchor::kBottomLeft, -2)) {
        // Only a picture: a dimmer would take the touches of the card row.
        Size screen = UINode::getRealWinsize(), size = shade->getContentSize();
        shade->setScale(screen.width / size.width, screen.height / size.height);
    }
    build({.wall = "plant_bg@2x.png", .title = "plant_title@2x.png", .titleLift = 15, .purse = false});
    closeSpinnerSoon();
    DoInitTableView(uiManager()->getSelectedShopTabType());
}

void AtOnceSelectCropView::DoInitTableView(SHOP_TAB_TYPE tab)
{
    Node* crops = newPage();
    ShopItemTableViewController::add(crops, tab);
    ShopFilterBar::add(crops, tab, {this, [this, tab] { DoInitTableView(tab); }});
}

void AtOnceSelectCropView::DoCloseButton() { uiManager()->closeAtOnceSelectCropView(); }
