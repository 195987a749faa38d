#pragma once

#include "ui/lists/CardList.h"

// The row of stored objects and vaults, filtered and ordered as the player has chosen. Each filter remembers
// its own place.
class MyHouseItemTableViewController : public CardList {
public:
    void setTabelView(Node* page, MYHOUSE_SUBTAB_TYPE filter);
    static void forgetPlace(MYHOUSE_SUBTAB_TYPE filter);

    // Pages of one card, counted from 1
    void moveToPage(int page);
    void moveToNextPage(float seconds);
    void moveToPreviousPage(float seconds);

private:
    Point turnTo(int page);  // returns where the row must move to

    int page_ = 1;
};
