/*
 * A list item whose constructor takes a flag and ignores it.
 */
#pragma once

#include "ui/ScrollItem.h"

// A recommended player.
class SocialFriendProfileItem : public ScrollItem {
public:
    explicit SocialFriendProfileItem(bool) {}
};
