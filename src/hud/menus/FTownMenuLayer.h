#pragma once

#include "hud/menus/TownMenuLayer.h"

// The bars and menus of a friend's town.
class FTownMenuLayer : public TownMenuLayer {};
