/*
 * Fills the cells of the friends lists and the strip of visitors. A column builds a tile for each
 * of its players and passes its list type on to them; the same type picks the download queue for
 * their pictures.
 */
#include "social/friends/FriendCells.h"

#include "data/store/DataManager.h"
#include "data/store/SocialManager.h"
#include "net/downloads/IThumbnailLoad.h"
#include "social/friends/FriendTile.h"
#include "ui/parts/Avatar.h"

bool SocialFriendsItem::setIteminfo(FriendItem* upper, FriendItem* lower)
{
    // The upper player is required. A missing lower one leaves that half empty, as with the last
    // of an odd number of friends.
    if (!upper) return false;
    setHalf(kFirst, make<FriendTile>(upper, list_, kFirst), {0, 228});
    if (lower) setHalf(kSecond, make<FriendTile>(lower, list_, kSecond), {0, 66});
    setContentSize(half(kFirst)->tapArea()->getContentSize());
    return true;
}

void SocialFriendsItem::setEditMode(bool on)
{
    for (Side side : {kFirst, kSecond}) {
        // The lower half may have no tile.
        if (auto* tile = half<FriendTile>(side)) tile->showDeleteButton(on);
    }
}

void SocialFriendsItem::loadAvatar(Side side)
{
    // Favourites share the queue of friends.
    const int queue = list_ == FriendList::Strangers ? PictureQueue::kFollowers : PictureQueue::kFriends;
    if (auto* tile = half<FriendTile>(side)) tile->loadPictureThrough(queue);
}

bool SocialFriendProfileItem::setIteminfo(Dictionary* visitor)
{
    removeAllChildren();
    userId_ = visitor->text("fuid");
    auto* face = addThumbnail(this, {110, 106}, "myProfile_item_upUserThumb@2x.png", {0, 30});
    face->load(visitor->text("fpic"));
    background_ = face;
    initBG();
    return true;
}

void SocialFriendProfileItem::tapped()
{
    click();
    // The player's own picture clicks but opens no card.
    if (userId_ != dataManager()->getUserID()) socialManager()->getFriendMiniProfile(userId_);
}
