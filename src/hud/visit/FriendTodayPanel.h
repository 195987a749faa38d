#pragma once

#include "hud/bars/MenuObj.h"
#include "hud/bars/TipSlot.h"

// The owner's greeting. It is shown once on arrival, and again when its button is tapped.
class FriendTodayPanel : public MenuObj {
public:
    FriendTodayPanel();
    void setToday(const std::string& greeting) { greeting_ = greeting; }
    void showMenu() override { moveMenu(0, false); }
    void hideMenu() override { hideLeftMenu(); }
    bool doCloseInfoView() override;
    void stopAnimation();

private:
    void actionDone() override;
    bool showTodayInfoView();

    std::string greeting_;
    Node* button_ = nullptr;
    TipSlot balloon_;
    bool greeted_ = false;
};
