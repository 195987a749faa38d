#pragma once

#include "ui/parts/PlayerRow.h"

// Two friends of the messenger: each can be added, invited or woken, or has been already.
class SocialFriendsInviteItem : public PlayerRow {
public:
    SocialFriendsInviteItem() : PlayerRow("uName", "uAvatarURL") {}
    void setInviteOk(const std::string& platformId);  // the invitation or wake-up call to them went out

    // The server refused to add the left or the right player, who can be added again, or only be invited.
    void setKakaoBlockAddFailUp() { showAddButton(kFirst); }
    void setKakaoBlockAddFailDn() { showAddButton(kSecond); }
    void setKakaoAddFailUp() { showInviteButton(kFirst); }
    void setKakaoAddFailDn() { showInviteButton(kSecond); }

    // Whether the item is in the menu with this tag on the node.
    static bool FindSelectedItem(Node* node, Node* item, int tag);
    static bool FindRemoveSelectedItem(Node* node, Node* item, int tag);  // and removes that menu

private:
    void showControl(Side side) override;
    void showAddButton(Side side);
    void showInviteButton(Side side);
    void AddButton(Side side);
    void askToInvite(Side side, int tag);
};
