#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

// Dims the screen behind the villager info.
class VillagerInfoViewBody : public Layer {};
