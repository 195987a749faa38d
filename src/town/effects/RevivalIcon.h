#pragma once

#include "town/icons/AnimationIcon.h"

// A withered crop comes back to life.
class RevivalIcon : public AnimationIcon {};
