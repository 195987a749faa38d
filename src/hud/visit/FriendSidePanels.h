#pragma once

#include "hud/bars/MenuObj.h"

// A button in the column at the right of a friend's town. The neighbour's town has none.
class FriendSidePanel : public MenuObj {
public:
    void showMenu() override { showRightMenu(); }
    void hideMenu() override { hideRightMenu(); }

protected:
    static constexpr float kBeforeEdge = 11;

    FriendSidePanel();
};

// The owner's guest book, and beside it the way to becoming a couple.
class FriendGuestBookPanel : public FriendSidePanel {
public:
    FriendGuestBookPanel();

private:
    void onCoupleTown();
};

class FriendGiftShopPanel : public FriendSidePanel {
public:
    FriendGiftShopPanel();

private:
    void onSelected();
};
