#pragma once

#include "town/effects/ObjectTakeHeartShowInfo.h"

// Cash that flies to its panel.
class ObjectTakeCashShowInfo : public ObjectTakeHeartShowInfo {};
