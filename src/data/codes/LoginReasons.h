#pragma once

#include "data/codes/Kinds.h"

// Why a login begins. It decides what the login window says, and whether it waits for the player.
namespace LoginReason {
enum : KD_LOGIN_TYPE {
    kStart = 1,
    kOtherDevice = 2,
    kAfterFailedLogin = 3,
    kAfterError = 4,
    kAfterLogout = 6,
    kAfterUnregister = 7,
    kWithoutNotice = 8,
    kAfterLoginError = 10,
    kAfterLimit = 11,
    kLogInAgain = 12,
    kChooseProvider = 13
};
}
