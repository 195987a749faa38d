#pragma once

#include "data/codes/Kinds.h"

// Why a login begins. It decides what the login window says, and whether it waits for the player.
namespace LoginReason {
enum : KD_LOGIN_TYPE {
    kStart = 1,
    kAfterError = 4,
    kAfterLogout = 6,
    kAfterUnregister = 7,
    kAfterLoginError = 10,
    kAfterLimit = 11,
    kChooseProvider = 13
};
}
