#pragma once

#include "ui/lists/ScrollItem.h"

// The place of a friend still to be found.
class SocialFriendsAddItem : public ScrollItem {};
