#pragma once

#include "ui/parts/PlayerListView.h"
#include "ui/parts/PlayerRow.h"

// The players whom the player has blocked, each with a button that lets them in again.
class SocialFriendsBlockView : public PlayerListView {
public:
    bool init(Array* blocked);
    void setBlockListView(Array* blocked);  // null: the same records again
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
