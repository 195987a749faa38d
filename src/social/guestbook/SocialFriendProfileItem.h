/*
 * A scroll row that adds nothing but a constructor, which ignores its bool.
 */
#pragma once

#include "ui/lists/ScrollItem.h"

// A recommended player.
class SocialFriendProfileItem : public ScrollItem {
public:
    explicit SocialFriendProfileItem(bool) {}
};
