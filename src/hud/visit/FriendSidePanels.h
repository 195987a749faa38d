#pragma once

#include "hud/bars/MenuObj.h"
#include "hud/bars/TipSlot.h"

// A button in the column at the right of a friend's town. The neighbour's town has none.
class FriendSidePanel : public MenuObj {
public:
    void showMenu() override { showRightMenu(); }
    void hideMenu() override { hideRightMenu(); }

protected:
    FriendSidePanel();
};

// How many farm stays the player has left today, and how many coupons for more.
class FriendFarmStayPanel : public FriendSidePanel {
public:
    FriendFarmStayPanel();
    void setBadge(int stays);
    void setCouponBadge(int coupons);
    void hideMenu() override;
    void doCloseInfoView() override { tooltip_.close({28, 0}, 0.5f, 0.4f); }

private:
    void onSelected();
    void fillTooltip(Node* tooltip);
    void ShowCouponShop();
    void ShowCouponAdd();

    Node* button_ = nullptr;
    Weak<Node> stayBadge_, couponBadge_;
    int stays_ = 0;
    TipSlot tooltip_;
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
