#pragma once

#include "town/effects/ObjectTakeHeartShowInfo.h"

// Gold that flies to its panel.
class ObjectTakeGoldShowInfo : public ObjectTakeHeartShowInfo {};
