#pragma once

#include "ui/lists/ScrollItem.h"

// A blocked player.
class SocialFriendsBlockItem : public ScrollItem {};
