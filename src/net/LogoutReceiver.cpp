/*
 * Resets the request queue and all actions before it tells the game of the logout; a failed reply
 * becomes error ER003.
 */
#include "net/LogoutReceiver.h"

#include "game/GameManager.h"
#include "net/Reply.h"

void LogoutReceiver::setResult(const Dictionary* reply)
{
    if (!parseResult(reply)) return setRequestError("ER003", reply::unexplained(), isUserUpdate());
    resetQueue();
    auto* game = GameManager::sharedManager();
    game->resetAllActions();
    game->resultLogout();
}
