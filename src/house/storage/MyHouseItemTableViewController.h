#pragma once

#include "ui/lists/CardList.h"

// The row of cards for stored objects and vaults, with the player's filter and sort order. Each filter has
// its own scroll position.
class MyHouseItemTableViewController : public CardList {
public:
    void setTabelView(Node* page, MYHOUSE_SUBTAB_TYPE filter);
    static void forgetPlace(MYHOUSE_SUBTAB_TYPE filter);
    // The player's last filter, unless it shows nothing now, as the storage would look empty.
    static MYHOUSE_SUBTAB_TYPE filterToOpen();

    // A page is one card wide. The first page is 1.
    void moveToPage(int page);
    void moveToNextPage(float seconds);
    void moveToPreviousPage(float seconds);

private:
    Point turnTo(int page);  // returns the position that the row must move to

    int page_ = 1;
};
