#pragma once

#include "ui/parts/PairCell.h"

class Avatar;

// What a list of the friends window lets the player do with the people in it.
enum class FriendList {
    Friends,    // visit, or delete
    Favorites,  // the same, without delete buttons
    Strangers,  // followers and visitors: open their card
};

// A column of the friends window: two players, one above the other.
class SocialFriendsItem : public PairCell {
public:
    explicit SocialFriendsItem(FriendList list = FriendList::Friends) : list_(list) {}
    using ScrollItem::setIteminfo;
    bool setIteminfo(FriendItem* upper, FriendItem* lower) override;
    int getBGContentSize(E_SCROLL_DIR) override { return 140; }
    void setEditMode(bool on);  // shows the delete buttons
    // Load the picture of the upper or the lower player through the queue of friends or followers.
    void avatarUpImage() { loadAvatar(kFirst); }
    void avatarDnImage() { loadAvatar(kSecond); }

private:
    void loadAvatar(Side side);
    FriendList list_;
};

class SocialFriendsFavoriteItem : public SocialFriendsItem {
public:
    SocialFriendsFavoriteItem() : SocialFriendsItem(FriendList::Favorites) {}
};

// Followers
class SocialFriendsAddItem : public SocialFriendsItem {
public:
    SocialFriendsAddItem() : SocialFriendsItem(FriendList::Strangers) {}
};
class SocialFriendsToday : public SocialFriendsAddItem {};

// A face in the strip of visitors on a profile page.
class SocialFriendProfileItem : public ScrollItem {
public:
    using ScrollItem::setIteminfo;
    bool setIteminfo(Dictionary* visitor) override;

private:
    void tapped() override;
    std::string userId_;
};
