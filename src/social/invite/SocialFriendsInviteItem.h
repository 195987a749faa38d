#pragma once

#include "ui/lists/ScrollItem.h"

// Someone who can be invited.
class SocialFriendsInviteItem : public ScrollItem {
public:
    void setInviteOk() { NOT_BUILT(); }
};
