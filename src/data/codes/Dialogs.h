#pragma once

#include "data/codes/Kinds.h"

namespace AlertType {
inline constexpr THAlertView_Type kOk = 1, kOkCancel = 2;
}

namespace AlertIcon {
inline constexpr THAlertView_ICon_Type kNotice = 1, kQuestion = 2, kWarningCentred = 3;
}

namespace AlertButton {
inline constexpr THAlertView_ButtonType kOk = 0, kCancel = 1;
}

// Who speaks in a dialogue, and the button under the speech.
namespace Npc {
inline constexpr NPC_TYPE kGuide = 1, kSecondGuide = 2;
}

namespace NpcButton {
inline constexpr NPC_BTN_TYPE kNone = 0, kGo = 1, kOk = 2, kUpgrade = 3, kNext = 4;
}
