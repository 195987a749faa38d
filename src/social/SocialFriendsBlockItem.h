#pragma once

#include "ui/ScrollItem.h"

// A blocked player.
class SocialFriendsBlockItem : public ScrollItem {};
