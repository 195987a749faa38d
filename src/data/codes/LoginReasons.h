#pragma once

#include "data/codes/Kinds.h"

// The reason for a login. It decides which message the login window shows, and whether the window waits for
// the player to press a button.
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
