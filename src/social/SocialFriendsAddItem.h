#pragma once

#include "ui/ScrollItem.h"

// The place of a friend still to be found.
class SocialFriendsAddItem : public ScrollItem {};
