#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

// The quests on the HUD.
class QuestMenuView : public Layer {};
