#pragma once

#include "ui/parts/PairCell.h"

class Avatar;

// What the player can do with the people in a list of the friends window.
enum class FriendList {
    Friends,    // visit or delete them
    Favorites,  // visit them
    Strangers,  // open the card of a follower or visitor
};

// A column of the friends window with two players, one above the other.
class SocialFriendsItem : public PairCell {
public:
    explicit SocialFriendsItem(FriendList list = FriendList::Friends) : list_(list) {}
    using ScrollItem::setIteminfo;
    bool setIteminfo(FriendItem* upper, FriendItem* lower) override;
    int getBGContentSize(E_SCROLL_DIR) override { return 140; }
    void setEditMode(bool on);  // shows the delete buttons
    // Both functions load a player's picture, through the download queue of friends or followers.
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

// A column with two followers
class SocialFriendsAddItem : public SocialFriendsItem {
public:
    SocialFriendsAddItem() : SocialFriendsItem(FriendList::Strangers) {}
};
class SocialFriendsToday : public SocialFriendsAddItem {};

// A visitor's picture in the strip of visitors on a profile page.
class SocialFriendProfileItem : public ScrollItem {
public:
    using ScrollItem::setIteminfo;
    bool setIteminfo(Dictionary* visitor) override;

private:
    void tapped() override;
    std::string userId_;
};
