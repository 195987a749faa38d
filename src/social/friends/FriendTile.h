/*
 * Declares a list tile whose kind, fixed when it is made, steers both its look and its taps. Call
 * init() before loading a picture, as it creates the picture node.
 */
#pragma once

#include "social/friends/FriendCells.h"

// One player in a column of the friends window, with picture, frame, name plate and marks.
class FriendTile : public CellHalf {
public:
    FriendTile(FriendItem* player, FriendList list, PairCell::Side side);
    ~FriendTile() override;
    bool init() override;
    void showDeleteButton(bool shown);

    void loadPicture() override;
    void loadPictureThrough(THUM_IMAGE_TYPE queue);
    Node* tapArea() const override;
    void showPressed(bool pressed) override;
    void tapped() override;

private:
    enum class Kind { Neighbour, Invite, NoRecommendation, RecommendedFriend, Recommended, Player };
    Kind kindOfPlayer() const;

    void addPicture();
    void addNamePlate();
    void addFriendMarks();
    void addBadges();
    void addDeleteButton();

    void showCard();
    void askToDelete();
    void visitTown();

    // Must stay declared before kind_, whose initial value is worked out from this record.
    Ref<FriendItem> player_;
    FriendList list_;
    bool upper_;
    Kind kind_;
    Ref<Avatar> picture_;
    Ref<Node> frame_;
    // Empty unless the tile is an ordinary player in the friends list.
    Weak<Node> deleteButton_;
};
