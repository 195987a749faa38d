#pragma once

#include "net/replies/social/FriendListReceiver.h"

class SocialFriendsInviteItem;

// The player has asked an inactive friend to return. The reward is the same as for other invitations.
class AwakeSleepUserReceiver : public FriendListReceiver {
public:
    AwakeSleepUserReceiver(const std::string& act, const std::string& requestId, bool userUpdate);
    ~AwakeSleepUserReceiver() override;
    // The friend's list cell and platform id.
    void setInviteItem(SocialFriendsInviteItem* cell, const std::string& platformId);
    void setResult(const Dictionary* reply) override;

private:
    Ref<SocialFriendsInviteItem> cell_;
    std::string platformId_;
};
