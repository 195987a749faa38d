#pragma once

#include "ui/lists/ScrollItem.h"

// A favourite friend.
class SocialFriendsFavoriteItem : public ScrollItem {};
