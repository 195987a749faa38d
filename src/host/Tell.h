#pragma once

#include "game/tovakNative.h"
#include "host/DesktopPlatform.h"

// phone.TELL(nativeInviteResult, true): an entry of the game by its name, which the record of answers shows.
#define TELL(entry, ...) tell(#entry, tovakNative::entry __VA_OPT__(, ) __VA_ARGS__)
