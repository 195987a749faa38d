#pragma once

// What nearly every header of the game starts from. The game's classes keep their own names, globally, and
// speak of the engine's without its prefix.
#include "data/Kinds.h"
#include "engine/Containers.h"
#include "engine/Geometry.h"
#include "engine/Log.h"
#include "engine/Single.h"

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
