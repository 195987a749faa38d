#include "game/timers/HeartBeat.h"

#include <algorithm>
#include <limits>

#include "engine/core/CallIf.h"
#include "engine/input/Menu.h"
#include "hud/menus/TownMenuLayer.h"
#include "town/layers/TownFieldLayer.h"
#include "town/scenes/TownScene.h"
#include "ui/lists/ScrollingList.h"
#include "ui/screens/UIManager.h"

namespace {

void bringMenuBack()
{
    if (uiManager()->isHideTownMenu()) uiManager()->showTownMenu();
}

}  // namespace

void HeartBeat::startBeat(TownMenuLayer* hud)
{
    if (!hud) return;
    if (getParent() != hud) {
        removeFromParent();
        hud->addChild(this);
    }
    TouchDispatcher::shared().addTargeted(this, std::numeric_limits<int>::min(), false);
    schedule(&HeartBeat::onBeat, 1);
}

void HeartBeat::stopBeat()
{
    unscheduleAll();
    removeFromParent();
}

void HeartBeat::pauseBeat()
{
    unschedule(&HeartBeat::onBeat);
    bringMenuBack();
}

void HeartBeat::resumeBeat()
{
    idleBeats_ = 0;
    schedule(&HeartBeat::onBeat, 1);
}

void HeartBeat::setTouch()
{
    idleBeats_ = 0;
    bringMenuBack();
}

// Sees every touch, as touches on buttons and windows end the idle time, too.
bool HeartBeat::ccTouchBegan(Touch*)
{
    idleBeats_ = 0;
    return false;
}

void HeartBeat::onBeat()
{
    // Time behind a window doesn't count: the HUD would hide as soon as the back key has closed it.
    idleBeats_ = uiManager()->canHideTownMenu() ? std::min(idleBeats_ + 1, kIdleBeats) : 0;
    if (idleBeats_ == kIdleBeats) uiManager()->hideTownMenu();
}

void HeartBeat::startTouchTimer(float seconds)
{
    stopTouchTimer();
    scheduleOnce(&HeartBeat::touchHeld, seconds);
}

void HeartBeat::stopTouchTimer() { unschedule(&HeartBeat::touchHeld); }

void HeartBeat::touchHeld()
{
    // A button under another finger is about to open something.
    for (int finger : {0, 1}) {
        const Node* taker = TouchDispatcher::shared().takerOf(finger);
        if (as<const Menu>(taker) || as<const ScrollingList>(taker)) return;
    }
    auto* ui = uiManager();
    if (ui->isTownTouchable() && !ui->isBgMode())
        callIf(callIf(ui->getTownScene(), &TownScene::getFdLayer), &TownFieldLayer::startEditMode);
}
