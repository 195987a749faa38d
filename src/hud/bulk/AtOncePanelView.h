#pragma once

#include "ui/kit/ModalView.h"

// The window that offers the six bulk actions.
class AtOncePanelView : public ModalView {
public:
    bool init() override;
};

// One bulk action with its price. The item is grey, and says why, when the action has nothing to do or the
// player has too few hearts.
class AtOncePanelItem : public Node {
public:
    void initWithAtOnceType(AtOnce_Do_Type kind);
    void DoOnSelect();

private:
    void followTown();
    void addGoButton(int price);

    AtOnce_Do_Type kind_ = 0;
    bool hasWork_ = false, possible_ = false;
};
