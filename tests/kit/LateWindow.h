#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "ui/screens/OpenWindows.h"

namespace testkit {

// Watches for windows that a late reply opens over a window to which the player has gone on meanwhile.
class LateWindow {
public:
    // Called once a frame. `asked` is the frame in which the game asked for the reply that comes now, or 0.
    // Returns what the last reply has opened over what, or "".
    std::string look(long asked);
    void playerActs() { framesOfTap_ = kFramesToOpen; }  // what opens now may be the player's doing

private:
    std::map<Window, long> openedAt_;  // frames, as the player's clock may be corrected
    long lastLook_ = 0, asked_ = 0;
    static constexpr int kFramesToOpen = 4;
    int framesOfReply_ = 0, framesOfTap_ = 0;  // in which the last one may still open a window
};

}  // namespace testkit
