#pragma once

#include "hud/menus/BottomBar.h"

class FriendItem;

// The buttons along the bottom of a friend's town. They lead to other friends, the owner's other towns, the
// owner's market stall, and home.
class FTownMenu : public BottomBar {
public:
    FTownMenu();
    void enable() override;
    bool doCloseInfoView() override { return closeBalloons(); }
    void makeFriendMenu();
    void refreshMarket();
    void invenShakeAniStart() { shake(home_); }

private:
    void addFriendsButton(const char* name);
    void addNeighbour(FriendItem* neighbour, Rect frame, bool isNext);

    Node *home_ = nullptr, *market_ = nullptr;
    MenuItem *friends_ = nullptr, *towns_ = nullptr;
    Weak<Node> saleBadge_;
    std::vector<Ref<Node>> navigation_;  // the nodes that makeFriendMenu replaces
};
