#pragma once

#include "town/icons/AnimationIcon.h"

class WaterWaitIcon : public AnimationIcon {};
class WaitingIcon : public AnimationIcon {};
class RotIcon : public AnimationIcon {};
