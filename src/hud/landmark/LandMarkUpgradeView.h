#pragma once

#include "ui/kit/ModalView.h"

class CardList;

// The stored objects that can be mixed into a landmark, one tab for each type.
class LandMarkUpgradeView : public ModalView {
public:
    bool init() override;
    void SaveCurrentPoz();  // saves the scroll position, with which the tab's list opens again

private:
    void DoSelectedTabButton(int type);
    void DoInitTableView(OBJECT_TYPE type);

    Weak<CardList> cards_;
    Weak<Node> notice_;  // says that a tab has no objects
};
