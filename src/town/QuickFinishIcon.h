#pragma once

#include "town/AnimationIcon.h"

// An object is finished at once.
class QuickFinishIcon : public AnimationIcon {};
