#pragma once

#include "town/ObjectTakeHeartShowInfo.h"

// Gold that flies to its panel.
class ObjectTakeGoldShowInfo : public ObjectTakeHeartShowInfo {};
