#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"

// The gifts that the player has sent: cash packs or objects, the newest first, a page at a time.
class MyHouseGiftOrderView : public Node {
public:
    static void requestFirstPage(MYHOUSE_GIFTORDER_SUBTAB_TYPE tab);

    bool init() override;
    void setViewData(MYHOUSE_GIFTORDER_SUBTAB_TYPE tab);  // a page has come

private:
    void selectSubTab(int tab);

    Weak<Node> page_;
    float shownLength_ = 0;  // of the rows before the last page came
};
