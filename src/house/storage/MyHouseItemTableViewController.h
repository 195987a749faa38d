#pragma once

#include "ui/lists/CardList.h"

// The row of stored objects and vaults, filtered and ordered as the player has chosen. Each filter remembers
// its own place.
class MyHouseItemTableViewController : public CardList {
public:
    void setTabelView(Node* page, MYHOUSE_SUBTAB_TYPE filter);
    static void forgetPlace(MYHOUSE_SUBTAB_TYPE filter);
};
