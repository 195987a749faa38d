#pragma once

// All of the engine, for code that uses much of it.
#include "engine/Animation.h"
#include "engine/Audio.h"
#include "engine/Clock.h"
#include "engine/Director.h"
#include "engine/Files.h"
#include "engine/Label.h"
#include "engine/Log.h"
#include "engine/Menu.h"
#include "engine/Sprite.h"
#include "engine/TextField.h"
