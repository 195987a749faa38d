#pragma once

#include "ui/lists/ScrollItem.h"

// Who visited today.
class SocialFriendsToday : public ScrollItem {};
