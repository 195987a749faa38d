#pragma once

#include "ui/kit/ModalView.h"

// Offers the six bulk actions.
class AtOncePanelView : public ModalView {
public:
    bool init() override;
};

// One of them with its price. It is grey, and says why, when there is nothing to do or hearts are short.
class AtOncePanelItem : public Node {
public:
    void initWithAtOnceType(AtOnce_Do_Type kind);
    void DoOnSelect();

private:
    void addGoButton(int price);

    AtOnce_Do_Type kind_ = 0;
    bool possible_ = false;
};
