#pragma once

#include "ui/kit/Buttons.h"
#include "ui/lists/ScrollItem.h"

// The row of a player found by the nickname search.
class SocialFriendsSearch : public ScrollItem {
public:
    using ScrollItem::setIteminfo;
    bool setIteminfo(Dictionary* player) override;
    void SetItemenable(bool inSight) override;
    void SetItemButtonenable(bool inSight) override { SetItemenable(inSight); }

    // These add parts to a row of another class: a frame for the picture, and a button that adds or invites
    // the player.
    void addsubImage(Node* row);
    void MakeAdd(Node* row)
    {
        addRowButton(row, "inviteKakao_btnAdd", 20, kAddTag, &SocialFriendsSearch::AddButton);
    }
    void MakeInvite(Node* row) { addRowButton(row, "inviteKakao_btnInvite", 20, kInviteTag, {}); }
    // Whether `item` belongs to the menu with this tag on the row. If so, the menu is removed.
    static bool FindSelectedItem(Node* row, Node* item, int tag);

private:
    static constexpr int kInviteTag = 100, kAddTag = 101;
    Menu* addRowButton(Node* row, const char* name, float fromRight, int tag,
                       Handler<SocialFriendsSearch> call);
    void AddButton();

    std::string id_, nick_;
    Weak<Menu> addMenu_;
};
