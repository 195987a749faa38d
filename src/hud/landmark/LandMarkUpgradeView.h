#pragma once

#include "ui/kit/ModalView.h"

class CardList;

// The stored objects that can be mixed into a landmark, one tab for each type.
class LandMarkUpgradeView : public ModalView {
public:
    bool init() override;
    void SaveCurrentPoz();  // the tab's list opens there again

private:
    void DoSelectedTabButton(int type);
    void DoInitTableView(OBJECT_TYPE type);

    Weak<CardList> cards_;
};
