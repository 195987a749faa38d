#pragma once

#include "town/ObjectTakeHeartShowInfo.h"

// Cash that flies to its panel.
class ObjectTakeCashShowInfo : public ObjectTakeHeartShowInfo {};
