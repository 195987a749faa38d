#pragma once

#include "town/effects/ObjectTakeHeartShowInfo.h"

// Experience that flies to its panel.
class ObjectTakeExpShowInfo : public ObjectTakeHeartShowInfo {};
