#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"

class TownMenuLayer;

// Counts the seconds since the player last did something, and hides the town menu after eight.
class HeartBeat : public Node {
public:
    static HeartBeat* shareManager() { return single<HeartBeat>(); }
    void startBeat(TownMenuLayer* /*hud*/) { NOT_BUILT(); }
    void stopBeat() { NOT_BUILT(); }
    void pauseBeat() { NOT_BUILT(); }
    void resumeBeat() { NOT_BUILT(); }
    void setTouch() { NOT_BUILT(); }
    void startTouchTimer(float /*seconds*/) { NOT_BUILT(); }
    void stopTouchTimer() { NOT_BUILT(); }
};
