#pragma once

// Nearly every header of the game includes this one. The game's classes are in the global namespace and use
// the engine's classes without the prefix "engine::".
#include "data/codes/Currency.h"
#include "data/codes/Dialogs.h"
#include "data/codes/FieldActions.h"
#include "data/codes/Icons.h"
#include "data/codes/Kinds.h"
#include "data/codes/Modes.h"
#include "data/codes/ShopTabs.h"
#include "engine/core/Call.h"
#include "engine/core/Containers.h"
#include "engine/core/Geometry.h"
#include "engine/core/Log.h"
#include "engine/core/Single.h"

namespace engine {
class Animation;
class ColorLayer;
class Label;
class Layer;
class Menu;
class MenuItem;
class Node;
class Scene;
class Sprite;
class TextField;
class Texture;
class Touch;
}  // namespace engine

using namespace engine;
