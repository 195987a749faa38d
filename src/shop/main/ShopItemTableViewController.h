#pragma once

#include "ui/lists/CardList.h"

class MapObj;

// The row of cards for one list of the main shop. It opens at the item that the screen manager names, or else
// at the scroll position that the player left.
class ShopItemTableViewController : public CardList {
public:
    static ShopItemTableViewController* add(Node* page, SHOP_TAB_TYPE tab);
    static constexpr float kGuideWidth = 240;  // during the tutorial, the guide stands left of the cards

private:
    static int index(SHOP_TAB_TYPE tab);  // the slot that stores the list's scroll position
    static Ref<ScrollItem> getSelectedItem(Object* record);
};

// The pages of objects and backgrounds use the same class, which looks at the open tab for the differences.
using ShopObjectItemTableViewController = ShopItemTableViewController;
using ShopBgItemTableViewController = ShopItemTableViewController;
