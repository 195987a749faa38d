#pragma once

#include "ui/ScrollItem.h"

// A friend.
class SocialFriendsItem : public ScrollItem {};
