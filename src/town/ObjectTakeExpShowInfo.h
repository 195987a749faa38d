#pragma once

#include "town/ObjectTakeHeartShowInfo.h"

// Experience that flies to its panel.
class ObjectTakeExpShowInfo : public ObjectTakeHeartShowInfo {};
