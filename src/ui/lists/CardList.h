#pragma once

#include "data/tables/GameDataLoader.h"
#include "ui/lists/kdsAsyncScrollController.h"

// A row of cards, as the shops have it: it stays under the finger and opens where the player left it, or at a
// certain card. Who fills it says which cell shows a record (CreateItem).
//
//     addList<kdsAsyncScrollView>(this, band, 2, items, 0, E_SCROLL_DIR::Horizontal, true, -5, Point(),
//     cards);
class CardList : public kdsAsyncScrollController {
public:
    // Its place is remembered under a kind of list and the tab that it shows.
    CardList(SCROLLBAR_POSITION_TYPE kind, int tab, int firstCard = -1);
    void draw() override;

protected:
    Point opening(Point start) const override;
    float barLength() const override;

private:
    SCROLLBAR_POSITION_TYPE remembered_;
    int tab_, firstCard_;
};
