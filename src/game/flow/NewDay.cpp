#include "game/flow/NewDay.h"

#include "data/store/DataManager.h"
#include "data/store/UpdateConfig.h"
#include "engine/core/CallIf.h"
#include "engine/core/Clock.h"
#include "engine/input/Touch.h"
#include "engine/scene/Director.h"
#include "game/flow/GameManager.h"
#include "game/platform/InAppPurchaseManager.h"
#include "game/rules/UserStateManager.h"
#include "hud/menus/TownMenuLayer.h"
#include "net/replies/Reply.h"
#include "net/transport/RequestManager.h"
#include "quest/events/AttendEventManager.h"
#include "town/scenes/TownScene.h"
#include "ui/kit/TimeTexts.h"
#include "ui/screens/TouchGate.h"
#include "ui/screens/UIManager.h"

namespace {

int64_t today() { return Clock::day(serverSeconds()); }

// Whether the player is at home and does nothing that the loading of the town would end: no window or alert
// is open, nothing is being placed, held or bought.
bool isFree()
{
    const auto* ui = uiManager();
    const auto& touches = TouchDispatcher::shared();
    const Node* hud = callIf(ui->getTownScene(), &TownScene::getMnLayer);
    return hud && hud->isRunning() && !isBehindWindow(*hud) && ui->isTownTouchable() &&
           ui->getMenuMode() == MenuMode::kTown && dataManager()->isMyTown() && !touches.takerOf(0) &&
           !touches.takerOf(1) && gameManager()->getRequestManager()->isIdle() &&
           !purchaseManager()->isUnderWay();
}

}  // namespace

void NewDay::townArrived()
{
    loaded_ = today();
    Director::shared().scheduler().unschedule(this, {this, &NewDay::awaitStamps});  // this town asks for them
}

void NewDay::await()
{
    // After a new login, which first forgets the player, the town comes anyway.
    if (loaded_ == today() || dataManager()->getUserID().empty()) return;
    if (isFree()) return reply::goHome();
    Director::shared().scheduler().scheduleOnce(this, {this, &NewDay::await}, 0);
}

void NewDay::awaitStamps()
{
    if (!UpdateConfig::getATTEND_EVENT() || !AttendEventManager::shareManager()->isEventTime()) return;
    if (isFree() && dataManager()->isDefaultTown()) return userState()->requestAttendStatus();
    Director::shared().scheduler().scheduleOnce(this, {this, &NewDay::awaitStamps}, 0);
}

bool NewDay::isAwaited()
{
    const auto& scheduler = Director::shared().scheduler();
    return scheduler.isScheduled(this, {this, &NewDay::await}) ||
           scheduler.isScheduled(this, {this, &NewDay::awaitStamps});
}
