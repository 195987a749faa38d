#pragma once

#include "ui/screens/UnbuiltWindow.h"

class FriendProfileView : public UnbuiltWindow {
public:
    FriendProfileView() : UnbuiltWindow("A friend's profile", &UIManager::closeFriendProfileView)
    {
        NOT_BUILT();
    }
    void initWithData(Dictionary* /*profile*/, const std::string& /*user*/, PROFILE_TAB_TYPE /*tab*/,
                      int /*secrets*/)
    {
        NOT_BUILT();
    }
    void addVisitors(Array* /*visitors*/) { NOT_BUILT(); }
    void addGuestBookList() { NOT_BUILT(); }
    void guestBookTableUpdate() { NOT_BUILT(); }
    void updateSecretWriteBadge(int /*count*/) { NOT_BUILT(); }
    void stopImageDownload() { NOT_BUILT(); }
    void doCloseButton() { close(); }
};
