#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"

// What a villager throws on the ground while being carried.
class VillagerShadow : public Node {};
