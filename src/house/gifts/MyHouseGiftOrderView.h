#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"

// The page of gifts that the player has sent, cash packs or objects. The newest come first, and more are
// loaded page by page.
class MyHouseGiftOrderView : public Node {
public:
    static void requestFirstPage(MYHOUSE_GIFTORDER_SUBTAB_TYPE tab);

    bool init() override;
    void setViewData(MYHOUSE_GIFTORDER_SUBTAB_TYPE tab);  // called when a page has arrived

private:
    void selectSubTab(int tab);

    Weak<Node> page_;
    float shownLength_ = 0;  // length of all rows before the last page arrived
};
