#pragma once

#include "ui/screens/UnbuiltWindow.h"

class SocialFriendsBlockView : public UnbuiltWindow {
public:
    explicit SocialFriendsBlockView(Array*)
        : UnbuiltWindow("Blocked players", &UIManager::closeFriendBlockView)
    {
        NOT_BUILT();
    }
    void setBlockListView(Array* /*blocked*/) { NOT_BUILT(); }
    void removeBlockItem(const std::string& /*user*/) { NOT_BUILT(); }
};
