#pragma once

// What most of the game uses of the engine. It is precompiled, see cmake/Settings.cmake.
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/input/Menu.h"
#include "engine/input/TextField.h"
#include "engine/io/Audio.h"
#include "engine/io/Files.h"
#include "engine/scene/Animation.h"
#include "engine/scene/Director.h"
#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"
