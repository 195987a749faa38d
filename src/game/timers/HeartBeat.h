#pragma once

#include "data/Prelude.h"
#include "engine/input/Touch.h"
#include "engine/scene/Node.h"

class TownMenuLayer;

// Counts the seconds since the player last did something, and hides the town menu after eight. Also times
// the finger that rests on an object. Its timers run while it hangs on the HUD.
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

    int idleBeats_ = kIdleBeats;  // a town that has loaded reports a touch
};
