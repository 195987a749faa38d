#pragma once

#include "ui/screens/UnbuiltWindow.h"

class SocialFriendsInviteView : public UnbuiltWindow {
public:
    SocialFriendsInviteView() : UnbuiltWindow("Invite friends", &UIManager::closeFriendInviteView)
    {
        NOT_BUILT();
    }
    void updateInviteView() { NOT_BUILT(); }
    void updateKakaoView() { NOT_BUILT(); }
    void updateKakaoAddFail(const std::string& /*id*/) { NOT_BUILT(); }
    void updateKakaoBlockAddFail(const std::string& /*id*/) { NOT_BUILT(); }
    void setSearchFriend(const std::string& /*name*/) { NOT_BUILT(); }
    void rewardViewSetting() { NOT_BUILT(); }
};
