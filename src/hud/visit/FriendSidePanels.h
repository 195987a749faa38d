#pragma once

#include "hud/bars/MenuObj.h"

// A button in the column at the right of a friend's town. The town of the game's own neighbour has none.
class FriendSidePanel : public MenuObj {
public:
    void showMenu() override { showRightMenu(); }
    void hideMenu() override { hideRightMenu(); }

protected:
    static constexpr float kBeforeEdge = 11;

    FriendSidePanel();
};

// The buttons that open the owner's guest book and lead to becoming a couple.
class FriendGuestBookPanel : public FriendSidePanel {
public:
    FriendGuestBookPanel();

private:
    void onCoupleTown();
};

// The button that opens the gift shop for the owner.
class FriendGiftShopPanel : public FriendSidePanel {
public:
    FriendGiftShopPanel();

private:
    void onSelected();
};
