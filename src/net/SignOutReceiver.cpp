/*
 * Resets the queue and all actions, reports the sign-out to the game and then has the auth view
 * checked; a failed reply becomes error ER003.
 */
#include "net/SignOutReceiver.h"

#include "game/GameManager.h"
#include "net/Reply.h"
#include "ui/UIManager.h"

void SignOutReceiver::setResult(const Dictionary* reply)
{
    if (!parseResult(reply)) return setRequestError("ER003", reply::unexplained(), isUserUpdate());
    resetQueue();
    auto* game = GameManager::sharedManager();
    game->resetAllActions();
    game->resultUnRegister(true);
    UIManager::shareInstance()->authViewCheck();
}
