#pragma once

#include "ui/parts/PlayerListView.h"
#include "ui/parts/PlayerRow.h"

// The window with the players whom the player has blocked. Each row has a button that unblocks the player.
class SocialFriendsBlockView : public PlayerListView {
public:
    bool init(Array* blocked);
    void setBlockListView(Array* blocked);  // null: shows the current records again
    void removeBlockItem(const std::string& userId);

private:
    Ref<Array> blocked_ = make<Array>();
    Weak<Node> list_, emptyPicture_;
};

class SocialFriendsBlockItem : public PlayerRow {
public:
    SocialFriendsBlockItem() : PlayerRow("nick", "pic") {}

private:
    void showControl(Side side) override;
};
