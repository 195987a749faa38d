#pragma once

#include "ui/parts/PlayerRow.h"

// A row with two friends from the messenger. Each has a button to add, invite or wake the friend, or a mark
// when that is done.
class SocialFriendsInviteItem : public PlayerRow {
public:
    SocialFriendsInviteItem() : PlayerRow("uName", "uAvatarURL") {}
    // Marks the friend to whom the invitation or wake-up call was sent
    void setInviteOk(const std::string& platformId);

    // Called when the server has refused to add the left (Up) or the right (Dn) player. After a
    // "BlockAddFail" the player can be added again, after an "AddFail" only invited.
    void setKakaoBlockAddFailUp() { showAddButton(kFirst); }
    void setKakaoBlockAddFailDn() { showAddButton(kSecond); }
    void setKakaoAddFailUp() { showInviteButton(kFirst); }
    void setKakaoAddFailDn() { showInviteButton(kSecond); }

    // Whether `item` belongs to the menu that has this tag and is a child of `node`.
    static bool FindSelectedItem(Node* node, Node* item, int tag);
    static bool FindRemoveSelectedItem(Node* node, Node* item, int tag);  // also removes that menu

private:
    void showControl(Side side) override;
    void showAddButton(Side side);
    void showInviteButton(Side side);
    void AddButton(Side side);
    void askToInvite(Side side, int tag);
};
