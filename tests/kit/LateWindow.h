#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "ui/screens/OpenWindows.h"

namespace testkit {

// Watches for windows that a late reply opens over a window to which the player has gone on meanwhile.
class LateWindow {
public:
    // Once a frame. `asked`: when the game asked for the reply that comes in this frame, in ms; 0: none
    // comes. Returns what the last reply has opened over what; "" when it did nothing of the kind.
    std::string look(int64_t asked);
    void playerActs() { framesOfTap_ = kFramesToOpen; }  // what opens now may be the player's doing

private:
    std::map<Window, int64_t> openedAt_;  // in ms
    int64_t lastLook_ = 0, asked_ = 0;
    static constexpr int kFramesToOpen = 4;
    int framesOfReply_ = 0, framesOfTap_ = 0;  // in which the last one may still open a window
};

}  // namespace testkit
