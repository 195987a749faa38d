#pragma once

#include "ui/ScrollItem.h"

// A favourite friend.
class SocialFriendsFavoriteItem : public ScrollItem {};
