#pragma once

#include "game/bridge/tovakNative.h"
#include "host/phone/DesktopPlatform.h"

// phone.DELIVER(nativeInviteResult, true) calls tovakNative::nativeInviteResult(true) at the start of the
// next frame, and records the call by its name.
#define DELIVER(entry, ...) deliver(#entry, tovakNative::entry __VA_OPT__(, ) __VA_ARGS__)
