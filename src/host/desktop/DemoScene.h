#pragma once

#include "engine/scene/Layer.h"

// A small scene that shows what the engine draws, moves and hears, for those who work on it: `tillhaven
// --demo`.
engine::Ref<engine::Scene> makeDemoScene();
