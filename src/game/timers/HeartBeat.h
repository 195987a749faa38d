#pragma once

#include "data/Prelude.h"
#include "engine/input/Touch.h"
#include "engine/scene/Node.h"

class TownMenuLayer;

// Hides the town menu after eight seconds without a touch. Also measures how long a finger rests on an
// object. The timers run while the node is a child of the HUD.
class HeartBeat : public Node, public TargetedTouchHandler {
public:
    static HeartBeat* shareManager() { return single<HeartBeat>(); }
    void startBeat(TownMenuLayer* hud);
    void stopBeat();
    void pauseBeat();
    void resumeBeat();
    void setTouch();
    void startTouchTimer(float seconds);
    void stopTouchTimer();

private:
    static constexpr int kIdleBeats = 8;

    bool ccTouchBegan(Touch*) override;
    void onBeat();
    void touchHeld();

    int idleBeats_ = kIdleBeats;  // starts as idle; a town reports a touch when it has loaded
};
