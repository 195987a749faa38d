/*
 * Clears the queue and running actions before the game handles the logout. A failed reply only
 * reports an error.
 */
#include "net/replies/account/LogoutReceiver.h"

#include "game/flow/GameManager.h"
#include "net/replies/Reply.h"

void LogoutReceiver::setResult(const Dictionary* reply)
{
    if (!parseResult(reply)) return setRequestError("ER003", reply::unexplained(), isUserUpdate());
    resetQueue();
    auto* game = gameManager();
    game->resetAllActions();
    game->resultLogout();
}
