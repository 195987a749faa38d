#pragma once

#include "ui/lists/CardList.h"

// The row of cards of one tab of the gift shop.
class GiftShopTableViewController : public CardList {
public:
    static GiftShopTableViewController* add(Node* page, SHOP_TAB_TYPE tab);
};
