#pragma once

#include "ui/lists/CardList.h"

class MapObj;

// The row of cards of one list of the main shop. It opens at the item that the screen manager names, or where
// the player left it.
class ShopItemTableViewController : public CardList {
public:
    static ShopItemTableViewController* add(Node* page, SHOP_TAB_TYPE tab);

private:
    static int index(SHOP_TAB_TYPE tab);  // the slot in which its place is remembered
    static Ref<ScrollItem> getSelectedItem(Object* record);
};

// The pages of objects and backgrounds have the same row; what differs follows from the open tab.
using ShopObjectItemTableViewController = ShopItemTableViewController;
using ShopBgItemTableViewController = ShopItemTableViewController;
