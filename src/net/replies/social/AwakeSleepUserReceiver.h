#pragma once

#include "net/replies/social/FriendListReceiver.h"

class SocialFriendsInviteItem;

// A friend who had stopped playing was asked to come back. Pays like any other invitation.
class AwakeSleepUserReceiver : public FriendListReceiver {
public:
    AwakeSleepUserReceiver(const std::string& act, const std::string& requestId, bool userUpdate);
    ~AwakeSleepUserReceiver() override;
    void setInviteItem(SocialFriendsInviteItem* cell, const std::string& platformId);  // who asked, for whom
    void setResult(const Dictionary* reply) override;

private:
    Ref<SocialFriendsInviteItem> cell_;
    std::string platformId_;
};
