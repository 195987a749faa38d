#pragma once

#include "ui/lists/ScrollItem.h"

// A friend.
class SocialFriendsItem : public ScrollItem {};
