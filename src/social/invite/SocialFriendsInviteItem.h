#pragma once

#include "ui/parts/PlayerRow.h"

// Two friends of the messenger: each can be added, invited or woken, or has been already.
class SocialFriendsInviteItem : public PlayerRow {
public:
    SocialFriendsInviteItem() : PlayerRow("uName", "uAvatarURL") {}
    // Both do nothing for somebody who isn't in this row.
    void setInviteOk(const std::string& platformId);           // the invitation or wake-up call went out
    void setKakaoBlockAddFail(const std::string& platformId);  // the server refused to add them

private:
    void showControl(Side side) override;
    void showAddButton(Side side);
    void AddButton(Side side);
    void askToInvite(Side side, int tag);
};
