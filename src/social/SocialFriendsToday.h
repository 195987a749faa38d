#pragma once

#include "ui/ScrollItem.h"

// Who visited today.
class SocialFriendsToday : public ScrollItem {};
