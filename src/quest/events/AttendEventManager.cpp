/*
 * Leads the player from the stamp board to the reward and on to the notices. setEventStatus()
 * opens the board, and its button calls requestReward(). setReward() then replaces the board with
 * the reward, and rewardClosed() goes on to showNoticeEvent(), which a failed status reaches at
 * once.
 */
#include "quest/events/AttendEventManager.h"

#include "data/codes/RewardLetters.h"
#include "data/store/UpdateConfig.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "hud/rewards/Reward.h"
#include "ui/screens/UIManager.h"

void AttendEventManager::setShowEvent(bool running, int event)
{
    running_ = running;
    event_ = event;
}

void AttendEventManager::setEventStatus(const std::string& steps, int day)
{
    auto stamps = make<Array>();
    // The steps "120" become the three texts "1", "2" and "0".
    for (char stamp : steps) stamps->add(std::string(1, stamp));
    auto board = make<Dictionary>();
    board->set("num", std::to_string(day));
    board->set("steps", stamps);
    uiManager()->openAttendEventView(board);
}

void AttendEventManager::setEventStatusFail()
{
    uiManager()->closeAttendEventView();
    gameManager()->showNoticeEvent();
}

void AttendEventManager::requestReward()
{
    if (UpdateConfig::getATTEND_EVENT()) userState()->requestAttendReward();
}

void AttendEventManager::setReward(const std::string& objectId, const std::string& type, int count)
{
    running_ = false;  // today's stamp is taken, so returning from a friend's town must not request it again
    uiManager()->closeAttendEventView();
    announceReward(type == RewardLetter::kObject ? RewardKind::kObject : type, objectId,
                   std::to_string(count));
    rewardShown_ = true;
}

void AttendEventManager::rewardClosed()
{
    // Reading the flag also clears it, so a later reward pop-up doesn't open the notices again.
    if (std::exchange(rewardShown_, false)) gameManager()->showNoticeEvent();
}
