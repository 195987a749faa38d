#pragma once

#include "game/bridge/tovakNative.h"
#include "host/phone/DesktopPlatform.h"

// phone.DELIVER(nativeInviteResult, true): an entry of the game by its name, which the record of answers
// shows.
#define DELIVER(entry, ...) deliver(#entry, tovakNative::entry __VA_OPT__(, ) __VA_ARGS__)
