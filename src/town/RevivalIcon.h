#pragma once

#include "town/AnimationIcon.h"

// A withered crop comes back to life.
class RevivalIcon : public AnimationIcon {};
