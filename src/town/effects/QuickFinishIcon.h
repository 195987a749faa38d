#pragma once

#include "town/icons/AnimationIcon.h"

// An object is finished at once.
class QuickFinishIcon : public AnimationIcon {};
